import './conditions.css';
import { hourOf, townClock, townDay } from '../../shell/calendar/dates';
import { now, phone } from '../../shell/clock';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { hhmm } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';
import type { Word } from '../../words';
import { isLow } from './shore';
import { BEACH_WALK, nextShoreTime, type ShoreClosed, shoreClosed } from './shore-walk';
import { funSunTimes } from './sun';
import { FUN, funTides, tideM } from './tides';

const MINUTE = 60_000;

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
  /** The shore path stays dry and light for as long as the walk takes; null without tide data. */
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

/** Why nobody should set out now; the sea may cover the path only while they are on it. */
type Reason = ShoreClosed | 'soon';
const reason = (closed: ShoreClosed, at: number): Reason =>
  closed === 'sea' && shoreClosed(0, at) !== 'sea' ? 'soon' : closed;

/** What the shore path says to whoever wants to walk there and back now. */
const ADVICE: Record<Reason, Word> = {
  sea: 'Shore path flooded — take a boat',
  soon: 'Shore path floods soon — take a boat',
  dark: 'Shore path dark — take a boat',
  unknown: 'No tide data — ask at the jetty',
};

const IN_SHORT: Partial<Record<Reason, Word>> = {
  sea: 'Shore path flooded',
  soon: 'Shore path floods soon',
  dark: 'Shore path dark',
};

/** What the shore path says now, for a place beside the sign of the tide; nothing when nobody knows. */
export function shoreInShort(): Word | undefined {
  const closed = shoreClosed();
  return closed ? IN_SHORT[reason(closed, now())] : 'Shore path walkable';
}

function advise(closed: ShoreClosed | undefined, at: number): Word {
  if (!phone.knowsTime) return 'Your phone’s clock is wrong — ask at the jetty';
  if (!closed) return 'Shore path walkable';
  return ADVICE[reason(closed, at)];
}

/** The height of the sea from −1 to 1. */
export const seaLevelAt = (at: number): number => Math.max(-1, Math.min(1, (tideM(at) ?? 0) / 2.4));

function sea(at: number): Omit<Conditions, 'season' | 'wind' | 'sunrise' | 'sunset'> {
  const m = tideM(at);
  const closed = shoreClosed(BEACH_WALK, at);
  const walk = { walkable: closed === 'unknown' ? null : !closed, advice: advise(closed, at) };
  if (m === null) return { level: 0, rising: true, m, tideTxt: k29T('Tide:'), ...walk };
  const later = tideM(at + 20 * MINUTE);
  const rising = later === null || later > m;
  const tideTxt = `${k29T(isLow(m, FUN.tides) ? 'Low' : m > 0.6 ? 'High' : 'Mid')} ${rising ? '↑' : '↓'}`;
  return { level: seaLevelAt(at), rising, m, tideTxt, ...walk };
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

/** Whether one can walk along the beach to the village now, and when to set out; opens the tides, unless it stands there. */
export function funWalkCard(opens = true): Html | false {
  const closed = shoreClosed();
  if (closed === 'unknown') return false;
  const answer = closed ? html`Beach walk Zandrel ⇄ Shela: NO` : html`Beach walk Zandrel ⇄ Shela: YES`;
  const words = html`<span>🚶</span><span><b>${answer}</b><small>${shoreHours(closed)} ${html`Tide forecast: check at the jetty.`}</small></span>`;
  const look = html`class="x-aside shore ${closed ? 'no' : 'yes'}"`;
  return opens
    ? html`<button ${look} ${tap('openTide')}>${words}<span aria-hidden="true">›</span></button>`
    : html`<div ${look}>${words}</div>`;
}

const WHY: Record<Reason, Word> = {
  sea: 'The sea covers the path.',
  soon: 'The sea soon covers the path.',
  dark: 'It is dark there.',
  unknown: 'The tide is not known.',
};

/** What keeps people off the shore path now, and when they can set out. */
export const shoreHours = (closed = shoreClosed()): string =>
  `${closed ? k29T(WHY[reason(closed, now())]) : ''} ${setOut()}`.trim();

/** When somebody can set out along the shore, from a moment on: one way, and to be back dry and in daylight. */
export function setOut(at = now()): string {
  const next = nextShoreTime(at);
  if (!next) return '';
  if (next.from > at) return k29T('You can walk from {1}.', hourOf(next.from));
  const back = nextShoreTime(at, 2 * BEACH_WALK);
  const both =
    back && back.from <= at
      ? k29T('There and back: by {1}.', townClock(back.until))
      : k29T('There is no time to walk back.');
  return `${k29T('Set out by {1}.', townClock(next.until))} ${both}`;
}
