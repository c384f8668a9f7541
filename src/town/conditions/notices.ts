/*
 * Turns chosen days into short notices about fasting and feasts, festivals and events, weather and
 * wind, and low tides, and draws them as one block. Days are YYYY-MM-DD strings throughout, so
 * sorting and comparing them as text follows the calendar. Four sources get the same sorted list
 * and work side by side, each giving an empty list when it has nothing to tell. Festivals and
 * events, once read, are shared between calls through a map in the module.
 */
import './notices.css';
import { isOver, isToday } from '../../map/overview/event-hours';
import { api } from '../../server/requests/api';
import type { EventRecord } from '../../server/types';
import { momentOf, nice, townDay } from '../../shell/calendar/dates';
import { hijri } from '../../shell/calendar/hijri';
import { now } from '../../shell/clock';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { hhmm } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';
import { turnsOf } from './shore';
import { shoreHoursOn } from './shore-walk';
import { prayerTimes } from './sun';
import { FUN, funTides } from './tides';
import { forecast } from './weather';
import { WINDY } from './windy';

/** What is good to know about the days that somebody has chosen. */
interface TripNotice {
  k: 'ramadan' | 'eid' | 'fest' | 'event' | 'weather' | 'wind' | 'tide';
  t: string;
}

/** The notices for days, in the order of their kinds; what cannot be found out is left out. */
export async function notices(days: readonly string[]): Promise<TripNotice[]> {
  // The sources rely on a sorted list with no blanks: they take its first entry as the start of
  // the stay and cut it after the earliest days.
  const dates = days.filter(Boolean).sort();
  if (!dates.length) return [];
  // All four start before any is awaited. Being async, each turns even an early throw into a
  // rejection, so one failure costs only its own notices.
  const found = [fasting(dates), happenings(dates), weather(dates), tides(dates)];
  return (await Promise.all(found.map(kind => kind.catch(() => [])))).flat();
}

const ICON: Record<TripNotice['k'], string> = {
  ramadan: 'moon',
  eid: 'bunting',
  fest: 'bunting',
  event: 'calendar',
  weather: 'sun',
  wind: 'wind',
  tide: 'tide',
};

export const noticesHTML = (all: TripNotice[]): Html | false =>
  all.length > 0 &&
  html`<div class="x-rx notes">${all.map(({ k, t }) => html`<p data-k="${k}">${ki(ICON[k])}<span>${t}</span></p>`)}</div>`;

// ---- the Islamic year ----

const RAMADAN = 9;
const isEid = ({ m, d }: { m: number; d: number }): boolean =>
  (m === 10 && d <= 3) || (m === 12 && d >= 10 && d <= 13);

/**
 * Row 4 is Maghrib; prayerTimes keeps its rows in a fixed order, and this index depends on it.
 */
const sunset = (day: string): string => hhmm(prayerTimes(day)[4]![1]);

async function fasting(dates: string[]): Promise<TripNotice[]> {
  // The dates are sorted, so fast[0] is the earliest fasting day, and its sunset stands for all of
  // them.
  const fast = dates.filter(day => hijri(day).m === RAMADAN);
  const eid = dates.find(day => isEid(hijri(day)));
  const all: TripNotice[] = [];
  if (fast.length)
    all.push({
      k: 'ramadan',
      t:
        fast.length === dates.length
          ? k29T(
              "Ramadan on all your dates — many places open after iftar (about {1}); please don't eat or drink in the street by day.",
              sunset(fast[0]!),
            )
          : k29T(
              "Ramadan on {1} of your days — many places open after iftar (about {2}); please don't eat or drink in the street by day.",
              fast.length,
              sunset(fast[0]!),
            ),
    });
  if (eid)
    all.push({
      k: 'eid',
      t: k29T(
        'Eid on {1} — a festive time in Zandrel; boats and restaurants get busy, book early.',
        nice(eid),
      ),
    });
  return all;
}

// ---- what is on ----

interface Festival {
  name: string;
  from: string;
  to: string;
  line?: string;
}

const kept = new Map<string, unknown>();

const ANONYMOUS = { headers: { 'X-QZ-Token': '', 'X-Forwarded-Proto': 'https' } };

/** Reads what is the same for everybody, without saying who asks; a good answer is kept. */
async function read<T>(path: string): Promise<T | undefined> {
  if (!kept.has(path)) {
    const answer = await api<T>('GET', path, undefined, ANONYMOUS).catch(() => null);
    // A failed call leaves no entry, so the next one tries again; a kept answer is not asked for
    // again while the module lives.
    if (answer) kept.set(path, answer);
  }
  return kept.get(path) as T | undefined;
}

const EVENTS = 3;

/** The first day on which something of an event is still to come. */
const comesOn = (event: EventRecord): string =>
  event.starts <= townDay() && !isToday(event) ? townDay(1) : event.starts;

async function happenings(dates: string[]): Promise<TripNotice[]> {
  const [first = '', last = ''] = [dates[0], dates.at(-1)];
  // Both ends count, and the stay is one span: with the 1st and the 10th chosen, an event on the
  // 5th meets it too.
  const meets = (from: string, to: string): boolean => from <= last && to >= first;
  const [sea, answer] = await Promise.all([
    read<{ festivals?: Festival[] }>('sea'),
    read<EventRecord[] | { events?: EventRecord[] }>('events'),
  ]);
  const festivals = (sea?.festivals ?? []).filter(({ from, to }) => meets(from, to));
  const events = (Array.isArray(answer) ? answer : (answer?.events ?? [])).filter(event => {
    const { title, starts, ends } = event;
    // Dates alone do not suffice: an event of today that isToday denies comes on tomorrow but ends
    // today, which still meets a stay of today and tomorrow, so isOver has to drop it. One titled
    // like a festival shown above it would be told twice.
    return (
      meets(comesOn(event), ends || starts) && !isOver(event) && !festivals.some(({ name }) => name === title)
    );
  });
  // An event is dated by the later of its coming and the first chosen day: one that comes on the
  // 1st shows the 3rd for a stay from the 3rd.
  return [
    ...festivals.map(
      ({ name, from, to, line }): TripNotice => ({
        k: 'fest',
        t: `${name}: ${nice(from)} – ${nice(to)}${line ? ` — ${line}` : ''}`,
      }),
    ),
    ...events.slice(0, EVENTS).map(
      (event): TripNotice => ({
        k: 'event',
        t: k29T("On while you're here: {1} ({2})", event.title, nice([comesOn(event), first].sort()[1]!)),
      }),
    ),
  ];
}

// ---- sky and sea ----

/** A forecast further ahead than this says little, days. */
const SURE = 14;
const SHOWN = 4;

async function weather(dates: string[]): Promise<TripNotice[]> {
  const near = dates.filter(day => day <= townDay(SURE));
  const known = near.length ? await forecast() : undefined;
  const days = near.flatMap(day => {
    const its = known?.get(day);
    return its ? [{ day, ...its }] : [];
  });
  if (!days.length) return [];
  const told = days
    .slice(0, SHOWN)
    .map(
      ({ day, warmest, rain, wind }) =>
        `${nice(day)} ${k29T('{1}°, rain {2}%, wind {3} km/h', Math.round(warmest), rain, Math.round(wind))}`,
    );
  // Wind is looked for on all known days, not just the four told: if only the sixth is windy, it
  // is still named.
  const windy = days.filter(({ wind }) => wind >= WINDY).map(({ day }) => nice(day));
  const all: TripNotice[] = [
    { k: 'weather', t: k29T('Weather: {1}', told.join(' · ') + (days.length > SHOWN ? ' …' : '')) },
  ];
  if (windy.length)
    all.push({
      k: 'wind',
      t: k29T(
        'Windy on {1} — open-sea trips may move to another day (full refund if the captain cancels).',
        windy.join(', '),
      ),
    });
  return all;
}

const WALKS = 3;

async function tides(dates: string[]): Promise<TripNotice[]> {
  // Without a table, a request is forced past the half-hour wait; if none comes, turnsOf gives an
  // empty list and no notice results.
  if (!FUN.tides) await funTides(true);
  const low = turnsOf(FUN.tides).filter(({ type, at }) => type === 'low' && momentOf(at) > now());
  const days = dates.slice(0, WALKS).flatMap(day => {
    const times = low.filter(({ at }) => at.startsWith(day)).map(({ at }) => at.slice(11, 16));
    if (!times.length) return [];
    // Hours for setting out there and back, 2 × 46 = 92 minutes; when empty, the low tide is told
    // alone.
    const walk = shoreHoursOn(day);
    const told = k29T('{1} low tide {2}', nice(day), times.join(' & '));
    return [walk ? `${told}, ${k29T('shore walk {1}', walk)}` : told];
  });
  return days.length
    ? [
        {
          k: 'tide',
          t: k29T(
            'Tides: {1}. Set out for Shela in these hours and you are back dry and in daylight; dhows sail on the rising tide.',
            days.join(' · '),
          ),
        },
      ]
    : [];
}
