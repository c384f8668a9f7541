/*
 * Finds out which festival falls on a day and gives the page a matching class, a card and a sheet.
 * The town's own festivals come from `FUN.sea` and go before the fixed feasts of the Islamic
 * calendar. `funFestCheck` keeps the result in `FUN.fest`, which the card and the sheet read, so
 * it has to run before they can show anything. Its first run may come before the town's list is
 * there; it then loads the list once and checks again.
 */
import './festival.css';
import { SV } from '../../server/state';
import { townDay } from '../../shell/calendar/dates';
import { hijri } from '../../shell/calendar/hijri';
import { hookPoint } from '../../shell/hooks';
import { emblem, type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { storedText } from '../../shell/storage/stored';
import { hhmm } from '../../shell/text/text';
import { k29T, serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { funSunTimes } from '../../town/conditions/sun';
import { seaLoad } from '../sea-and-sky/sea';
import { type Festival, FUN } from './state';

/** What the town celebrates today; the whole app takes its colours. */

/** Another festival than before, or none. */
export const festivalChanged = hookPoint('festivalChanged', (): void => {});

/** Month and day of the Islamic calendar; nothing on a phone that doesn't know it. */
function funIslamic(day: string): { m: number; d: number } | undefined {
  // A sum with NaN in it is NaN, so this one test covers both the month and the day.
  const date = hijri(day);
  return Number.isFinite(date.m + date.d) ? date : undefined;
}

interface Feast {
  month: number;
  /** First and last day. */
  days: [number, number];
  /**
   * A function, so that the words and the sunset time are worked out when the feast is asked for
   * and not when the app loads.
   */
  fest: () => Festival;
}

/**
 * Both days of a range belong to the feast. The two Eids share a key and so the same colours, but
 * differ in emoji and line.
 */
const FEASTS: Feast[] = [
  {
    month: 3,
    days: [5, 14],
    fest: () => ({
      key: 'maulidi',
      emoji: '🏮',
      name: k29T('Maulidi in Zandrel'),
      line: k29T('Processions, dhow races, donkey races and poetry around the Riyadha mosque'),
    }),
  },
  {
    month: 9,
    days: [1, 30],
    fest: () => ({
      key: 'ramadan',
      emoji: '🌙',
      name: k29T('Ramadan Kareem'),
      line: k29T(
        'Iftar at sunset ({1}) · dress modestly, eat and drink discreetly by day',
        hhmm(funSunTimes().sunset),
      ),
    }),
  },
  {
    month: 10,
    days: [1, 3],
    fest: () => ({
      key: 'eid',
      emoji: '🌙',
      name: k29T('Eid Mubarak'),
      line: k29T('Eid al-Fitr — new clothes, sweets and visits all over town'),
    }),
  },
  {
    month: 12,
    days: [10, 13],
    fest: () => ({
      key: 'eid',
      emoji: '🐑',
      name: k29T('Eid Mubarak'),
      line: k29T('Eid al-Adha — families gather; some shops close'),
    }),
  },
];

/**
 * Dates as YYYY-MM-DD sort like text, so plain comparison is enough, and both ends are included.
 * Of festivals that overlap, the last in the list wins. Until `FUN.sea` is loaded there is none.
 */
const townFestival = (day: string) => FUN.sea?.festivals.findLast(({ from, to }) => from <= day && day <= to);

/** The festival of a day: the last of the town's own that falls on it, else one of the Islamic year. */
export function festivalOn(day: string): Festival | null {
  const own = townFestival(day);
  if (own) {
    // These stand in for fields that are absent: a festival without a theme gets the key
    // "culture".
    const { theme = 'culture', emoji = '🎉', name, line = '' } = own;
    return { key: theme, emoji, name: serverText(name), line: serverText(line) };
  }
  const date = funIslamic(day);
  // Day 12 of month 9 gives Ramadan, day 4 of month 10 nothing. If the phone doesn't know the
  // calendar, `date?.m` is undefined and equals no month, so `date.d` is never read.
  const feast = FEASTS.find(
    ({ month, days: [first, last] }) => month === date?.m && date.d >= first && date.d <= last,
  );
  return feast?.fest() ?? null;
}

/** Looks what is celebrated today, and gives the page its colours. */
export function funFestCheck(): void {
  const before = FUN.fest;
  FUN.fest = festivalOn(townDay());
  if (before?.key !== FUN.fest?.key) {
    const { classList } = document.documentElement;
    // Goes through a copy, because `classList` is live and removing from it during the loop would
    // skip names.
    for (const name of [...classList]) if (name.startsWith('fest-')) classList.remove(name);
    // A class name with white space makes `classList.add` throw, so a theme like "dhow race"
    // becomes "fest-dhow-race".
    if (FUN.fest) classList.add(`fest-${FUN.fest.key.replace(/\s+/g, '-')}`);
  }
  // Compared apart from the key: two festivals can share their colours and still have different
  // names.
  if (before?.name !== FUN.fest?.name) festivalChanged();
  // Before the server answers nothing can be asked.
  if (FUN.sea || FUN.seaAsk || !SV.on) return;
  // Set before the loading starts, so further checks in the meantime don't ask again.
  FUN.seaAsk = 1;
  void seaLoad().then(() => {
    if (!FUN.sea) return;
    // This second run ends at the check above, as `FUN.sea` is now filled, so it can't go round in
    // circles.
    funFestCheck();
    greet();
  });
}

const greeted = storedText('qz-fest');

/** Says once a day that the town celebrates. */
function greet(): void {
  // Asks for the town's own festivals alone, so a feast of the Islamic year brings no greeting.
  // The day is stored after the toast, and a second call on that day stops at the comparison.
  const day = townDay();
  const festival = townFestival(day);
  if (!festival || greeted.get() === day) return;
  toast(html`${festival.emoji || '🎉'} ${serverText(festival.name)} is on — Quick → Festival`, 5000);
  greeted.set(day);
}

export const festivalCard = (): Html | false =>
  FUN.fest !== null &&
  html`<button class="cu-fest" ${tap('funFestOpen')}><i aria-hidden="true">${emblem(FUN.fest.emoji)}</i><span><b>${
    FUN.fest.name
  }</b><small>${FUN.fest.line}</small></span><span aria-hidden="true">›</span></button>`;

/**
 * Goes by the key, so a festival of the town whose theme is one of these gets the note about the
 * moon as well.
 */
const ISLAMIC = ['maulidi', 'ramadan', 'eid'];

export function funFestOpen(): void {
  if (!FUN.fest) return;
  const { key, emoji, name, line } = FUN.fest;
  openSheet(
    html`${sheetHead(html`${emblem(emoji)} ${name}`)}<p class="x-text">${line}</p>${
      ISLAMIC.includes(key) &&
      html`<p class="mut">Islamic dates follow the moon sighting in Kenya and can shift by a day.</p>`
    }<div class="x-stack"><button class="btn gold" ${tap('openEvents')}>See what's on</button></div>`,
  );
}
