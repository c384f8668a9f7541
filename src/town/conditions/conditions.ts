import './conditions.css';
import { townDay, townHours } from '../../shell/calendar/dates';
import { now, phone } from '../../shell/clock';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { hhmm } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';
import type { Word } from '../../words';
import { SHORE_DRY } from './shore';
import { funSunTimes } from './sun';
import { FUN, funTides, tideChange, tideM } from './tides';

/** What the sea, the shore path and the sky are doing at a moment. */
export interface Conditions {
  /** Tide height from −1 to 1. */
  level: number;
  rising: boolean;
  /** Metres; null without tide data. */
  m: number | null;
  tideTxt: string;
  season: Word;
  wind: Word;
  sunrise: string;
  sunset: string;
  /** The shore path stays above water for as long as the walk takes; null without tide data. */
  walkable: boolean | null;
  advice: Word;
}

/** What the season usually brings; what a day really brings stands in the forecast. */
const KUSI: { season: Word; wind: Word } = {
  season: 'Kusi (SE monsoon)',
  wind: 'usually SE 15-20kn, choppier PM',
};
const KASKAZI: typeof KUSI = {
  season: 'Kaskazi (NE monsoon)',
  wind: 'usually NE 8-14kn, calm mornings',
};

const MINUTE = 60_000;

/** Along the shore from the town to the village, minutes. */
const BEACH_WALK = 46;

/** Whether the shore path is above a sea of that height. */
const isDry = (metres: number): boolean => metres <= (FUN.tides?.walk_max ?? SHORE_DRY);

function sea(at: number): Omit<Conditions, 'season' | 'wind' | 'sunrise' | 'sunset'> {
  const m = tideM(at);
  if (m === null)
    return {
      level: 0,
      rising: true,
      m,
      tideTxt: k29T('Tide:'),
      walkable: null,
      advice: phone.knowsTime
        ? 'No tide data — ask at the jetty'
        : 'Your phone’s clock is wrong — ask at the jetty',
    };
  const later = tideM(at + 20 * MINUTE);
  const rising = later === null || later > m;
  const walkable = dryFor(BEACH_WALK, at);
  return {
    level: Math.max(-1, Math.min(1, m / 2.4)),
    rising,
    m,
    tideTxt: `${k29T(m > 0.6 ? 'High' : m < -0.6 ? 'Low' : 'Mid')} ${rising ? '↑' : '↓'}`,
    walkable,
    advice: walkable
      ? 'Shore path walkable'
      : isDry(m)
        ? 'Shore path floods soon — take a boat'
        : 'Shore path flooded — take a boat',
  };
}

export function getConditions(when = new Date(now())): Conditions {
  const day = townDay(0, when.getTime());
  const month = Number(day.slice(5, 7));
  const { sunrise, sunset } = funSunTimes(day);
  void funTides();
  return {
    ...sea(when.getTime()),
    ...(month >= 4 && month <= 9 ? KUSI : KASKAZI),
    sunrise: hhmm(sunrise),
    sunset: hhmm(sunset),
  };
}

/** Whether the shore path is dry at a moment, and until or from which minute; null without tide data. */
export function funWalk(at = now()): { now: boolean; change: Date | null } | null {
  const height = tideM(at);
  if (height === null) return null;
  const dry = isDry(height);
  const change = tideChange(at, isDry);
  // It is dry until the last minute before the sea covers it.
  return { now: dry, change: change === null ? null : new Date(change - (dry ? MINUTE : 0)) };
}

/** Whether the shore path stays dry for a walk of so many minutes; null without tide data. */
export function dryFor(minutes: number, at = now()): boolean | null {
  // Whoever wants to walk there is warned.
  if (!phone.knowsTime) return false;
  const walk = funWalk(at);
  if (!walk) return null;
  return walk.now && (!walk.change || walk.change.getTime() >= at + minutes * MINUTE);
}

/** Whether one can walk along the beach to the village now, and until when; opens the tides, unless it stands there. */
export function funWalkCard(opens = true): Html | false {
  const walk = funWalk();
  if (!walk) return false;
  const at = walk.change && clockTime(walk.change);
  const long = dryFor(BEACH_WALK);
  const answer = long ? html`Beach walk Zandrel ⇄ Shela: YES` : html`Beach walk Zandrel ⇄ Shela: NO`;
  const words = html`<span>🚶</span><span><b>${answer}</b><small>${
    at &&
    (long
      ? html`Walkable until ${at} · `
      : walk.now
        ? html`Dry until ${at}, too short for the walk · `
        : html`Next from ${at} · `)
  }${html`tide forecast — check at the jetty`}</small></span>`;
  const look = html`class="x-aside shore ${long ? 'yes' : 'no'}"`;
  return opens
    ? html`<button ${look} ${tap('openTide')}>${words}<span aria-hidden="true">›</span></button>`
    : html`<div ${look}>${words}</div>`;
}

const clockTime = (moment: Date): string => hhmm(townHours(moment.getTime()));
