import { townDay, WEEK, weekday } from '../../shell/calendar/dates';
import { type Html, html, label } from '../../shell/markup';
import { on, self, tap, value } from '../../shell/operations-table';
import { WHOLE } from '../../shell/parts/form';
import { wholeIn } from '../../shell/text/text';
import type { Word } from '../../words';
import { chip } from '../fields/fields';
import { qzwHold, qzwQueue } from '../queue';
import { qzwSess } from '../state';
import type { Season, Seasons } from '../types';

/** Prices through the year: dearer and cheaper periods, a festival, and quiet weekdays. */

type Key = keyof Seasons;

const PERIODS: [key: Exclude<Key, 'weekday'>, title: Word, hint: Word][] = [
  ['high', 'High season', 'e.g. 15 Dec – 10 Jan'],
  ['low', 'Low season', 'e.g. May – June'],
  ['festival', 'A festival', 'this year’s dates, e.g. the Zandrel Cultural Festival'],
];

/** These make it cheaper. */
const LESS: Key[] = ['low', 'weekday'];

/** So many percent at most. */
const most = (key: Key): number => (LESS.includes(key) ? 90 : 200);

/** What is usually quiet: Monday to Thursday. */
const QUIET = [1, 2, 3, 4];

export const qzwSeasons = (draft: { seasons: Seasons }): Html =>
  html`<h3>Prices through the year</h3><p class="mut">High and low season come back every year. A festival has other dates each time: we ask you for them. Guests see the price for their dates.</p>${PERIODS.map(
    ([key, title, hint]) =>
      html`<fieldset class="qzw-sea"><legend>${label(title)} <small class="mut">${label(hint)}</small></legend>${date(
        key,
        'from',
        html`From`,
        draft.seasons[key],
      )}${date(key, 'to', html`To`, draft.seasons[key])}${percent(
        key,
        key === 'low' ? html`% less` : html`% more`,
        draft.seasons[key],
      )}</fieldset>`,
  )}<fieldset class="qzw-sea"><legend>Weekday deal <small class="mut">% off on quiet days</small></legend>${percent(
    'weekday',
    html`% off`,
    draft.seasons.weekday,
  )}<div class="chooser">${WEEK.map((day, at) =>
    chip(
      html`${weekday(day)}`,
      at + 1,
      daysOf(draft.seasons.weekday).includes(at + 1),
      tap('qzwSeasonDay', self),
    ),
  )}</div></fieldset>`;

const daysOf = ({ days }: Season = {}): number[] => (days?.length ? days : QUIET);

/** What comes back each year is shown with this year. */
const shown = (date = ''): string => (date.length === 5 ? `${townDay().slice(0, 4)}-${date}` : date);

const date = (key: Key, end: 'from' | 'to', title: Html, season: Season = {}): Html =>
  html`<label class="field">${title}<input type="date" value="${shown(season[end])}" ${on('input', 'qzwSeason', key, end, value)}></label>`;

const percent = (key: Key, title: Html, { pct }: Season = {}): Html =>
  html`<label class="field percent">${title}<input ${WHOLE()} min="0" max="${most(key)}" placeholder="0" value="${pct ? Math.abs(pct) : ''}" ${on('input', 'qzwSeason', key, 'pct', value)}></label>`;

/** As it is stored: dearer above zero, cheaper below; each year's dates without the year. */
function stored(key: Key, field: keyof Season, typed: string): string | number {
  if (field === 'pct') return (LESS.includes(key) ? -1 : 1) * (wholeIn(typed) ?? 0) || 0;
  return key === 'festival' ? typed : typed.slice(5);
}

const isWhole = ([key, { from, to, pct }]: [string, Season]): boolean =>
  key === 'weekday' || Boolean(from && to) || !pct;

/** The seasons that can be sent. */
const whole = (all: Seasons): Seasons => Object.fromEntries(Object.entries(all).filter(isWhole));

/** Whether its field takes it: "-20" is no discount. */
function isTaken(key: Key, typed: string): boolean {
  const percent = wholeIn(typed || '0') ?? -1;
  return percent >= 0 && percent <= most(key);
}

/** Changes one thing of a season; what its field refuses changes none. While a season lacks a date it is only shown. */
export function qzwSeason(key: Key, field: keyof Season, typed: string | number[]): void {
  if (field === 'pct' && !isTaken(key, String(typed))) return;
  const { seasons } = qzwSess!.it!;
  const changed = { [field]: typeof typed === 'string' ? stored(key, field, typed) : typed };
  const all = { ...seasons, [key]: { ...seasons[key], ...changed } };
  const [before, after] = [whole(seasons), whole(all)];
  if (JSON.stringify(before) !== JSON.stringify(after)) qzwQueue({ seasons: after });
  qzwHold({ seasons: Object.values(all).length > Object.values(after).length ? all : undefined });
}

export function qzwSeasonDay(day: HTMLElement): void {
  day.setAttribute('aria-pressed', String(day.getAttribute('aria-pressed') !== 'true'));
  const chosen = day.parentElement!.querySelectorAll<HTMLElement>('[aria-pressed=true]');
  qzwSeason(
    'weekday',
    'days',
    [...chosen].map(({ dataset }) => Number(dataset.v)),
  );
}
