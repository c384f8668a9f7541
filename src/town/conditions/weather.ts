import { settings } from '../../server/link/settings';
import { inTime } from '../../server/requests/answer';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';

/** What a day of the forecast is like: warmest degrees, chance of rain in percent, strongest wind in km/h. */
interface Weather {
  warmest: number;
  rain: number;
  wind: number;
}

/** The lists of the daily forecast, an entry for each day. */
interface Daily {
  time: string[];
  temperature_2m_max: number[];
  precipitation_probability_max: number[];
  wind_speed_10m_max: number[];
}

const ASKED = new URLSearchParams({
  latitude: '-2.27',
  longitude: '40.9',
  daily: 'temperature_2m_max,precipitation_probability_max,wind_speed_10m_max',
  timezone: 'Africa/Nairobi',
  forecast_days: '16',
});

type Forecast = Map<string, Weather>;

const HOUR = 3_600_000;
/** A forecast is read anew after so long, and after that it says nothing any more. */
const FRESH = HOUR / 2;
const OLD = 12 * HOUR;
/** A screen that is drawn again asks no sooner for what did not come. */
const AGAIN = HOUR / 120;

let kept: Forecast | undefined;
let readAt = 0;
let triedAt = 0;
let asking: Promise<void> | undefined;

/** The forecast as far as it has been read, unless that was too long ago. */
export const knownForecast = (): Forecast | undefined => (now() - readAt < OLD ? kept : undefined);

/** The weather of the coming days, by day; none when it cannot be had now. */
export async function forecast(): Promise<Forecast | undefined> {
  if (!kept || now() - readAt >= FRESH) {
    asking ??= read().finally(() => {
      asking = undefined;
    });
    await asking;
  }
  return knownForecast();
}

/** Whether a newer one is under way, or about to be asked for. */
const isComing = (): boolean => !!asking || (now() - readAt >= FRESH && now() - triedAt >= AGAIN);

/** Nobody knows yet whether there is a forecast. */
export const mayStillCome = (): boolean => !knownForecast() && isComing();

/** What is drawn again with the next answer. */
const follows = new Set<() => void>();

/** For a screen: asks when a newer forecast is due, and calls `redraw` once there is an answer, or none. */
export function followForecast(redraw: () => void): void {
  if (!isComing()) return;
  follows.add(redraw);
  void forecast().then(() => follows.delete(redraw) && redraw());
}

async function read(): Promise<void> {
  triedAt = now();
  const base = settings.forecast || SV.base;
  if (!base) return;
  const answer = await fetch(`${base}/v1/forecast?${ASKED}`, inTime())
    .then(got => (got.ok ? (got.json() as Promise<{ daily?: Daily }>) : undefined))
    .catch(() => undefined);
  if (!answer?.daily) return;
  kept = byDay(answer.daily);
  readAt = now();
}

const byDay = (daily: Daily): Forecast =>
  new Map(
    daily.time.map((day, i) => [
      day,
      {
        warmest: daily.temperature_2m_max[i]!,
        rain: daily.precipitation_probability_max[i]!,
        wind: daily.wind_speed_10m_max[i]!,
      },
    ]),
  );
