import { nice } from '../shell/calendar/dates';
import { type Html, html } from '../shell/markup';
import { followForecast, knownForecast } from '../town/conditions/weather';
import { WINDY } from '../town/conditions/windy';

/** Boat trips of planned days, and the days that are too rough for them. */

export interface PlanSlot {
  /** HH:MM */
  t: string;
  /** "Morning", "Out on the water" … */
  l: string;
}

interface WeatherDay {
  wind: number;
  rain: number;
}

export interface PlanDay {
  date: string;
  slots: PlanSlot[];
  wx?: WeatherDay;
  /** Too rough for the boat trip that it has. */
  bad?: boolean;
  /** The day whose boat trips it took over. */
  moved?: string;
}

const isWater = ({ l }: PlanSlot): boolean => /water|sunset sail/i.test(l);

const WET = 70;
const isRough = ({ wind, rain }: WeatherDay): boolean => wind >= WINDY || rain >= WET;

/**
 * Marks the days that are too rough for their boat trips, and carries out the moves from day to day. No plan waits for
 * the weather: `redraw` is called when it comes, however late.
 */
export function wxApply(
  { days }: { days: PlanDay[] },
  moves: Record<number, number> = {},
  redraw = () => {},
): void {
  followForecast(redraw);
  const weather = knownForecast();
  for (const day of days) {
    const its = weather?.get(day.date);
    day.wx = its && { wind: Math.round(its.wind), rain: its.rain };
    day.bad = Boolean(day.wx && isRough(day.wx) && day.slots.some(isWater));
  }
  for (const [from, to] of Object.entries(moves)) calmDown(days[Number(from)], days[to]);
}

/**
 * The boat trips of a rough day go to a calm one. What stands on land in their place there comes back for them; another
 * boat trip makes way, since nothing may go out into the rough day.
 */
function calmDown(day?: PlanDay, calm?: PlanDay): void {
  if (!day || !calm) return;
  const sorted = (slots: PlanSlot[]): PlanSlot[] => slots.sort((a, b) => a.t.localeCompare(b.t));
  const boats = day.slots.filter(isWater);
  const inPlace = calm.slots.filter(slot => boats.some(({ t, l }) => t === slot.t || l === slot.l));
  const onLand = inPlace.filter(slot => !isWater(slot));
  day.slots = sorted([...day.slots.filter(slot => !boats.includes(slot)), ...onLand]);
  calm.slots = sorted([...calm.slots.filter(slot => !inPlace.includes(slot)), ...boats]);
  Object.assign(day, { bad: false, moved: calm.date });
}

/** The calmest of the other days that are not too rough themselves; −1 for none. */
export function calmest({ days }: { days: PlanDay[] }, but: number): number {
  const cost = ({ wx }: PlanDay): number => (wx ? wx.wind + wx.rain / 5 : 99);
  return days.reduce(
    (best, day, i) => (i === but || day.bad || (best >= 0 && cost(days[best]!) <= cost(day)) ? best : i),
    -1,
  );
}

/** What the weather means for a day; `move` gives the button that moves its boat trips. */
export function wxLine(
  { bad, wx, moved }: PlanDay,
  index: number,
  move: (index: number) => Html,
): Html | false {
  if (bad && wx)
    return html`<p class="few"><span>💨 ${wx.wind} km/h · ${wx.rain}% rain</span> — ${move(index)}</p>`;
  return (
    moved !== undefined && html`<p class="good">Boat trips moved to ${nice(moved)} for calmer weather</p>`
  );
}
