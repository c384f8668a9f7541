import { settings } from '../../server/link/settings';
import { SV } from '../../server/state';

/** What a day of the forecast is like: warmest degrees, chance of rain in percent, strongest wind in km/h. */
interface Weather {
  warmest: number;
  rain: number;
  wind: number;
}

/** From this wind on boats may stay in, km/h. */
export const WINDY = 30;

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

let kept: Forecast | undefined;

/** The forecast as far as it has been read. */
export const knownForecast = (): Forecast | undefined => kept;

/** The weather of the coming days, by day; none when it cannot be had now. It is read once. */
export async function forecast(): Promise<Forecast | undefined> {
  const base = settings.forecast || SV.base;
  if (kept || !base) return kept;
  const answer = await fetch(`${base}/v1/forecast?${ASKED}`)
    .then(got => (got.ok ? (got.json() as Promise<{ daily?: Daily }>) : undefined))
    .catch(() => undefined);
  if (answer?.daily) kept = byDay(answer.daily);
  return kept;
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
