import { clamp } from '../../map/units';
import { MOST_PEOPLE } from '../../places/limits';
import { theStay } from '../../places/the-stay';
import { daysAsNow } from '../../places/visit';
import { untilBack } from '../../shell/back/history';
import { searchField } from '../../shell/parts/search-field';
import '../../shell/parts/steps.css';
import './search-sheet.css';
import { type CalendarPick, cal } from '../../shell/calendar/calendar';
import { type Html, html, label } from '../../shell/markup';
import { call, on, tap, value } from '../../shell/operations-table';
import { $, draw, redraw } from '../../shell/page';
import { sheetHead } from '../../shell/parts/parts';
import { stepper } from '../../shell/parts/stepper';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { goOn } from '../../shell/views/go-on';
import type { Word } from '../../words';
import { searchedFor } from '../booking/booked';
import { daysOut, takeDays, visitMonths } from '../booking/day-out';
import { V42 } from '../state';
import { v44Notes } from '../trip-notes';
import { dayPrices, knownPrices, v44Short } from './day-prices';
import { seenLately } from './seen-lately';
import { isTab, isTrade, soughtName, V42_T } from './tabs';

/** The sheet in which somebody says what they look for, where, when and for how many. */

/** So many tabs have a button; a later one only while it is chosen. */
const SHOWN = 5;

const ASKS: Record<string, Word> = {
  stay: 'Where will you sleep?',
  boats: 'Where to, by boat?',
  shop: 'What are you looking for?',
};

const PLACES = ['Shela', 'Zandrel Old Town', 'Manda', 'Kipungani'];

const tabs = (): Html =>
  html`<div class="seg ss-tabs hscroll">${V42_T.filter(([key], at) => at < SHOWN || key === V42.tab).map(
    ([key, name]) =>
      html`<button type="button" aria-pressed="${String(key === V42.tab)}" ${tap('searchTab', key)}>${label(name)}</button>`,
  )}</div>`;

const places = (): Html =>
  html`<div class="chip-row ss-places hscroll">${PLACES.map(
    place =>
      html`<button type="button" aria-pressed="${String(place === V42.area)}" ${tap('searchArea', place)}>${place}</button>`,
  )}</div>`;

/** Days and people; what is bought over the counter needs neither. */
const when = (): Html =>
  html`<div id="k44cal"></div><div class="ss-n"><span>${
    V42.tab === 'boats' ? html`Passengers` : html`People`
  }</span>${stepper(searchedFor() || '–', tap('v42N', -1), tap('v42N', 1))}</div><div id="k44nt"></div>`;

const ask = (): Html => label(ASKS[V42.tab] ?? 'What would you like?');

const v42SearchHTML = (): Html =>
  html`${sheetHead(html`Search Zandrel`)}<form ${on('submit', 'searchGo')}>${tabs()}<div class="field">${ask()}${searchField(
    ask(),
    on('input', 'searchText', value),
    { value: V42.q, placeholder: 'Shela, sunset, basket…' },
  )}</div>${places()}${!isTrade(V42.tab) && when()}<div class="ct-f ss-f"><button type="button" class="btn" ${tap(
    'searchClear',
  )}>Clear</button><button class="btn gold">Search ${label(soughtName(V42.tab, V42.sub))}</button></div></form>${seenLately()}`;

/** The text whose day and people were taken already: what is chosen after it counts. */
let read = '';

/** The search that is open. What was chosen in it is said once it was sent. */
let search = { sent: false };

/** Who has a house, and goes back from days at which they have only looked, still comes on those of before. */
function lookAtDays(): void {
  const own = { sent: false };
  search = own;
  if (!theStay(true)?.from) return;
  const asBefore = daysAsNow();
  untilBack(() => own.sent || asBefore(), 1);
}

/** Opens the search, at a tab when one is given, and at one of its groups. */
export function v42Search(tab = V42.tab, group = ''): void {
  read = V42.q;
  V42.tab = isTab(tab) ? tab : 'stay';
  V42.sub = group;
  openSheet(html`<div id="k42s">${v42SearchHTML()}</div>`);
  lookAtDays();
  chosenTab().scrollIntoView({ block: 'nearest' });
  v44Mount();
}

/** Opens the search where it asks who comes. */
export function searchPeople(): void {
  v42Search(V42.tab, V42.sub);
  document.querySelector('.ss-n')!.scrollIntoView({ block: 'center' });
}

const chosenTab = (): HTMLElement => document.querySelector('.ss-tabs [aria-pressed="true"]')!;

function v42SRe(): void {
  draw($('k42s'), v42SearchHTML());
  v44Mount();
}

/** Puts the calendar into the search, as it was left under this tab. */
export function v44Mount(): void {
  // A planner that was left has a calendar of the same name.
  const box = $('k42s')?.querySelector('#k44cal');
  if (!box) return;
  const { tab, a, b } = V42;
  const months = visitMonths() ?? [];
  const out = daysOut();
  const first = a ? [a] : [];
  cal(box, {
    ...(tab === 'stay'
      ? { modes: ['range', 'months'], mode: months.length ? 'months' : 'range', a, b, months }
      : {
          modes: ['days', 'range'],
          mode: out?.mode ?? 'days',
          a: out?.a ?? a,
          b: out?.b ?? '',
          days: out?.dates ?? first,
        }),
    carried: true,
    prices: knownPrices(tab) ?? null,
    money: v44Short,
    onChange: picked,
  });
  void v44Notes(tab === 'stay' ? first : (out?.dates ?? []));
  if (!knownPrices(tab)) pricesAnew();
}

/** The calendar shows what a day costs for those who come. */
function pricesAnew(): void {
  const box = $('k42s')?.querySelector('#k44cal');
  void dayPrices(V42.tab).then(prices => {
    if (prices && box?.isConnected) cal(box, { prices });
  });
}

function picked(pick: CalendarPick): void {
  takeDays(pick, V42.tab === 'stay');
  void v44Notes(pick.dates);
}

// ---- the buttons ----

export function searchTab(tab: string): void {
  Object.assign(V42, { tab, sub: '' });
  v42SRe();
  chosenTab().focus();
}

export function searchText(text: string): void {
  V42.q = text;
}

/** Chooses an area; the chosen one again means everywhere. */
export function searchArea(area: string): void {
  V42.area = V42.area === area ? '' : area;
  redraw(document.querySelector('.ss-places'), places());
}

/** One more or fewer; the first tap begins with one. */
export function v42N(by: number): void {
  V42.n = searchedFor() ? clamp(searchedFor() + by, 1, MOST_PEOPLE) : 1;
  draw($('k42s')!.querySelector('.ss-n .stp b'), html`${V42.n}`);
  if (V42.tab === 'stay') pricesAnew();
}

export function searchClear(): void {
  Object.assign(V42, { q: '', area: '', a: '', b: '', nSet: false, rooms: 1 });
  v42SRe();
}

/** The map belongs to the search in which it was chosen. */
export async function searchGo(): Promise<void> {
  search.sent = true;
  if (S.tab !== 'k42r') V42.map = false;
  if (V42.q !== read) (await import('../booking/typed-wishes')).takeWishes(V42.q, V42.tab === 'stay');
  closeSheet();
  goOn(call('v42Results'));
}
