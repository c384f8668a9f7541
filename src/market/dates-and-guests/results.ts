import './results.css';
import { askKitchen } from '../../places/card/ask-kitchen';
import { gridLook, setGridLook } from '../../places/card/grid-look';
import { forSale } from '../../places/catalogue/buying';
import { DB } from '../../places/catalogue/db';
import { lastSearch } from '../../places/catalogue/phone-lists';
import { readTaken } from '../../places/catalogue/start-times';
import { qzfOn } from '../../places/feed/filter';
import type { FoldedItem } from '../../places/feed/folding';
import { nothingFits, nothingYet } from '../../places/feed/nothing-fits';
import { readCosts } from '../../places/prices/day-prices';
import { placesNeeded } from '../../places/prices/price';
import { askLocal } from '../../server/link/ask-local';
import { nice } from '../../shell/calendar/dates';
import { ki } from '../../shell/icons/icons';
import { dotted, type Html, html, label } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { $, draw, redraw } from '../../shell/page';
import { nightsText, peopleText, resultsText } from '../../shell/parts/parts';
import { S } from '../../shell/state';
import { k29T } from '../../shell/text/words';
import { goOn } from '../../shell/views/go-on';
import { v30View } from '../../shell/views/view-head';
import { roomsFor, searchedFor, v42Nights } from '../booking/booked';
import { daysOut, searchedDays, visitMonths } from '../booking/day-out';
import { V42 } from '../state';
import { filtersHere, v42Base, v42List, wishesFor } from './list';
import { resultCard } from './result-card';
import { arrangePins, readFit, resultMap, zoomMap } from './result-map';
import { inTab, isTab, isTrade, soughtName, tabName } from './tabs';

/** What the search has found, as a list, a grid or a map. */

function dates(): Html {
  const { a, b } = searchedDays();
  return a ? html`${[a, b].filter(Boolean).map(nice).join(' – ')}` : html`Any date`;
}

/** What is searched; a tap changes it. Who has not said yet for how many can say it at once. */
const summary = (): Html =>
  html`<div class="sr-q"><button ${tap('v42Search', V42.tab, V42.sub)}>${ki('search')}<span><b>${dotted(
    V42.q.trim(),
    V42.area,
    !V42.q.trim() && !V42.area && html`All of Zandrel`,
    label(soughtName(V42.tab, V42.sub)),
  )}</b>${
    !isTrade(V42.tab) &&
    html`<small>${dotted(dates(), searchedFor() > 0 && peopleText(searchedFor()))}</small>`
  }</span></button>${!isTrade(V42.tab) && !searchedFor() && html`<button class="link" ${tap('searchPeople')}>Add guests</button>`}</div>`;

function bar(): Html {
  const on = Object.values(V42.f).filter(Boolean).length;
  return html`<div class="sr-bar"><button ${tap('v42Sort')}>${ki('sort')}Sort</button><button ${tap('v42Filter')}>${ki(
    'filter',
  )}Filter${on > 0 && ` (${on})`}</button><button ${tap('resultsMap')}>${
    V42.map ? html`${ki('list')}List` : html`${ki('map')}Map`
  }</button></div>`;
}

/** So many filters are a tap away. */
const CHIPS = 6;

function chips(base: ReturnType<typeof v42Base>): Html | false {
  const all = filtersHere(base).slice(0, CHIPS);
  return (
    all.length > 0 &&
    html`<div class="chip-row hscroll k22m">${all.map(
      filter =>
        html`<button aria-pressed="${String(filter.on)}" ${tap('resultsFilter', filter.key)}>${label(filter.label)}<i>${filter.count}</i></button>`,
    )}</div>`
  );
}

function count({ length }: readonly FoldedItem[]): Html {
  const found = resultsText(length);
  if (isTrade(V42.tab)) return found;
  const nights = V42.tab === 'stay' && v42Nights();
  const total = nights ? html`total for ${nightsText(nights)}` : false;
  const people = searchedFor() > 0 && peopleText(searchedFor());
  return dotted(found, total && people ? html`${total}, ${people}` : total || people, html`fees included`);
}

const gridToggle = (): Html =>
  html`<button ${tap('resultsGrid')}>${gridLook() ? html`${ki('list')}List` : html`${ki('grid')}Grid`}</button>`;

/** Takes back what left nothing: the search's own wishes, the filter over everything, or both. */
function none(): Html {
  const wishes = V42.q.trim() !== '' || V42.area !== '' || Object.values(V42.f).some(Boolean);
  if (!DB.items.some(item => inTab(item, V42.tab, V42.sub)))
    return html`<div class="xt-empty"><p>${nothingYet()}</p></div>`;
  return html`<div class="xt-empty">${
    (wishes || !qzfOn()) &&
    html`<p>Nothing matches.</p><button class="btn" ${tap('resultsClear')}>Clear filters</button>`
  }${qzfOn() && nothingFits()}</div>`;
}

function found(list: readonly FoldedItem[]): Html {
  if (!list.length) return none();
  return V42.map
    ? resultMap(list)
    : html`${askKitchen(V42.q, list)}<div class="sr-l ${gridLook() && 'grid'}">${list.map(resultCard)}</div>`;
}

function page(base: ReturnType<typeof v42Base>): Html {
  const list = v42List(base);
  return html`<div id="k42l">${summary()}${bar()}${!V42.map && chips(base)}<div class="sr-n"><p role="status">${count(
    list,
  )}</p>${!V42.map && gridToggle()}</div>${found(list)}</div>`;
}

/** Shows what the search finds. */
export function v42Results(): void {
  if (!isTab(V42.tab)) V42.tab = 'stay';
  const { tab, q, n, nSet } = V42;
  const body = v30View('k42r', tabName(tab));
  const base = v42Base();
  draw(body, html`${page(base)}<div class="sr-end" id="k42ask"></div>`);
  body.closest('.view')!.scrollTop = 0;
  arrangePins();
  // Without a day of its own, something to do is looked for on any of the visit.
  const { a, b } = tab === 'stay' ? V42 : (daysOut() ?? { a: '', b: '' });
  lastSearch({ tab, q, a, b, n: nSet ? n : 0, months: tab === 'stay' ? visitMonths() : undefined });
  void readTotals(base);
  void localHelp(q.trim() || k29T(tabName(tab)));
  if (!V42.fit) void readFit().then(() => V42.fit && V42.map && resultsRedraw());
}

/** The same for what was typed on the page of a category: where none of it can be had there, all of them are searched. */
export function categoryResults(): void {
  const { q, area } = V42;
  if (q && !v42List().some(forSale)) void goOn(call('xSearchOpen', `${q} ${area}`.trim()));
  else v42Results();
}

/** Seasons and deals of the chosen days change what things cost, and so their order; what is taken comes last. */
async function readTotals(base: ReturnType<typeof v42Base>): Promise<void> {
  const items = new Set(base.flatMap(item => [item, ...roomsFor(item)]));
  const wanted = [...items].flatMap(item => wishesFor(item).map(party => ({ item, party })));
  const wishes = wanted.flatMap(({ item, party }) =>
    party.date ? { item, qty: placesNeeded(item, party), day: party.date, people: party.people } : [],
  );
  const news = await Promise.all([readCosts(wanted), readTaken(wishes)]);
  if (news.some(Boolean)) resultsRedraw();
}

/** Somebody in the town who answers questions. */
async function localHelp(topic: string): Promise<void> {
  const place = $('k42ask');
  const chat = await askLocal(topic);
  if (chat)
    draw(
      place,
      html`<button class="btn wide" ${tap('openExt', chat)}>${ki('chat')}Ask a local on WhatsApp</button>`,
    );
}

/** Something has changed that the results show; what stays the same keeps its place. */
export function resultsRedraw(): void {
  if (S.tab !== 'k42r' || !$('k42l')) return;
  const base = v42Base();
  redraw($('k42l'), page(base));
  arrangePins();
  void readTotals(base);
}

/** Everything of a category, or of one of its groups. */
export function v43All(category: string, group = ''): void {
  Object.assign(V42, {
    tab: category,
    sub: group === 'more' ? '' : group,
    q: '',
    area: '',
    f: {},
    map: false,
  });
  v42Results();
}

// ---- the buttons ----

export function resultsMap(): void {
  V42.map = !V42.map;
  resultsRedraw();
}

export const resultsZoom = (by: number): void => zoomMap(by, resultsRedraw);

export function resultsGrid(): void {
  setGridLook(!gridLook());
  resultsRedraw();
}

export function resultsFilter(key: string): void {
  V42.f[key] = !V42.f[key];
  resultsRedraw();
}

export function resultsClear(): void {
  Object.assign(V42, { f: {}, q: '', area: '' });
  resultsRedraw();
}
