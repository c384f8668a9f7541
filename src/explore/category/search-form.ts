import { clamp } from '../../map/units';
import { searchField } from '../../shell/parts/search-field';
import './search-form.css';
import { roomsFor } from '../../market/booking/booked';
import { searchedDays } from '../../market/booking/day-out';
import { V42 } from '../../market/state';
import { V36_AREAS } from '../../places/catalogue/area-names';
import { DB } from '../../places/catalogue/db';
import { V343_C } from '../../places/categories/added-categories';
import { inArea } from '../../places/feed/filter';
import { roomsMeant } from '../../places/rooms-together';
import { CHOSEN, counted, type Party, partySaid, sayParty } from '../../places/visit';
import { untilBack } from '../../shell/back/history';
import { nice } from '../../shell/calendar/dates';
import { once } from '../../shell/hooks';
import { type Html, html, label } from '../../shell/markup';
import { call, on, run, tap, value } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { stepper } from '../../shell/parts/stepper';
import { isOpen, openSheet } from '../../shell/sheets/sheets';
import { k29T } from '../../shell/text/words';
import { goOn } from '../../shell/views/go-on';
import { staying } from '../../shell/views/staying';
import type { Word } from '../../words';
import { V341 } from './state';

/** The search form of a category page: each category asks what matters for it, and the results answer. */

type Field = 'text' | 'area' | 'dates' | 'guests';

const FORMS: Record<string, Field[]> = {
  stay: ['area', 'dates', 'guests'],
  boats: ['text', 'area', 'dates'],
  exp: ['text', 'area', 'dates'],
  svc: ['text', 'area'],
};
const TRADE: Field[] = ['text', 'area'];

const ASKS: Record<string, Word> = {
  boats: 'Where to, by boat?',
  exp: 'What would you like to do?',
  svc: 'What do you need a hand with?',
};

/** Who comes to stay: those who come on the visit, and two until somebody has said it. */
const guests = (): Party => partySaid() ?? { adults: 2, kids: 0 };

/** Whoever goes on from the form of a stay looks for houses for those whom it shows. Of all else that says nothing. */
function lookForAll(category: string): void {
  if (category !== 'stay') return;
  V42.nSet = true;
  const { adults, kids } = guests();
  const look = (isOn: boolean): void => {
    CHOSEN.sleepers = isOn ? adults + kids : 0;
  };
  look(true);
  untilBack(look);
}

/** How many rooms the results count on. */
function rooms(): number {
  const { adults, kids } = guests();
  const houses = DB.items.filter(({ cat, area }) => cat === 'stay' && inArea(area, V341.area));
  return roomsMeant(
    V42.rooms,
    houses.map(house => roomsFor(house, adults + kids).length),
  );
}

function guestsText(): Html {
  const { adults, kids } = guests();
  return html`${html`${rooms()} [room|rooms]`} · ${html`${adults} [adult|adults]`} · ${html`${kids} [child|children]`}`;
}

function datesText(category: string): Html {
  const { a, b } = searchedDays(resultsTab(category));
  return a ? html`${nice(a)}${b > a && ` – ${nice(b)}`}` : html`Any dates`;
}

const cell = (name: Word, text: Html, action: Html): Html =>
  html`<button type="button" class="k11s-c" ${action}><small>${label(name)}</small><b>${text}</b></button>`;

const FIELDS: Record<Field, (category: string) => Html> = {
  text: category =>
    searchField(ASKS[category] ?? 'What are you looking for?', on('input', 'formText', value), {
      value: V341.q,
    }),
  area: () =>
    html`<label class="k11s-c"><small>Where in Zandrel</small><select name="area" ${on('change', 'chooseGroup', V341.sub, value)}><option value="">All of Zandrel</option>${V36_AREAS.map(area => html`<option ${area === V341.area && 'selected'}>${area}</option>`)}</select></label>`,
  dates: category =>
    cell(
      category === 'stay' ? 'Check-in — check-out' : 'When',
      datesText(category),
      tap('v341When', category),
    ),
  guests: () => cell('Rooms and guests', guestsText(), tap('v341Guests')),
};

/** The form, for categories that are searched in this way. */
export function searchForm(category: string): Html | false {
  const fields = FORMS[category] ?? (V343_C[category]?.kinds && TRADE);
  return (
    fields !== undefined &&
    html`<form class="k11s" data-of="${category}" ${on('submit', 'v341Find', category)}>${fields.map(name =>
      FIELDS[name](category),
    )}<button class="btn gold">${category === 'stay' ? html`Search stays` : html`Search`}</button></form>`
  );
}

export function formText(text: string): void {
  V341.q = text;
}

/** The tab of the results that answers for a category. */
const resultsTab = (category: string): string => (category === 'her' ? 'exp' : category);

/** Picks dates in the search sheet, which goes on from the form; the page then shows what was chosen. */
export function v341When(category: string): void {
  lookForAll(category);
  Object.assign(V42, { area: V341.area, q: category === 'stay' ? '' : V341.q });
  void Promise.resolve(goOn(call('v42Search', resultsTab(category)))).then(() => {
    if (!isOpen('sheet')) return;
    once('closeSheet', (next, layer) => {
      next(layer);
      V341.area = V36_AREAS.find(area => area === V42.area) ?? '';
      run(call('v341Refresh'));
    });
  });
}

/** What somebody asks who has only named where a boat shall take them; empty where no boat lands. */
async function boatTo(place: string): Promise<string> {
  const [{ boundFor, landingCalled, wordsOfWay }, { thingsIn }] = await Promise.all([
    import('../../places/search/sentence/landings'),
    import('../../places/search/sentence/in-english'),
  ]);
  if (!wordsOfWay(place).some(landingCalled)) return '';
  if (thingsIn(place).has('boat')) return place;
  return boundFor(place) ? `${k29T('boat')} ${place}` : k29T('boat to {1}', place);
}

/** Searches what the form says; `all` leaves the people out, as long as nobody has said how many come. */
export async function v341Find(category: string, all = false): Promise<void> {
  const q = category === 'stay' ? '' : V341.q.trim();
  const stays = staying();
  const way = category === 'boats' && q && (await boatTo(q));
  if (!stays()) return;
  if (way) return void goOn(call('xSearchOpen', way));
  if (category === 'shop' && !q) return void goOn(call('shopZandrel'));
  const { area, sub } = V341;
  Object.assign(V42, { tab: resultsTab(category), q, area, sub: q ? '' : sub, f: {}, map: false });
  if (!all || partySaid()) lookForAll(category);
  else CHOSEN.sleepers = 0;
  goOn(call('categoryResults'));
}

// ---- rooms and guests ----

type Counted = 'rooms' | keyof Party;

const ROWS: [key: Counted, name: Word][] = [
  ['rooms', 'Rooms'],
  ['adults', 'Adults'],
  ['kids', 'Children'],
];
const MOST_ROOMS = 20;

export function v341Guests(): void {
  const all = { rooms: rooms(), ...guests() };
  openSheet(
    html`${sheetHead(html`Rooms and guests`)}${ROWS.map(
      ([key, name]) =>
        html`<div class="k11s-n"><span>${label(name)}</span>${stepper(all[key], tap('guestCount', key, -1), tap('guestCount', key, 1))}</div>`,
    )}<button class="btn gold wide" ${tap(call('closeSheet'), call('v341Refresh'))}>${label('Done|button')}</button>`,
  );
}

export function guestCount(key: Counted, by: number): void {
  if (key === 'rooms') V42.rooms = clamp(rooms() + by, 1, MOST_ROOMS);
  else sayParty(counted(guests(), key, by));
  v341Guests();
}
