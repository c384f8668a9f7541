import { MOST_PEOPLE, V42 } from '../../market/state';
import { SV } from '../../server/state';
import { add, townDay } from '../../shell/calendar/dates';
import { wait } from '../../shell/clock';
import { type Action, allBuilt, call, run } from '../../shell/operations-table';
import { xOffline } from '../../shell/toast';
import { stInit } from '../../town/streets/model';
import { v30Item } from '../catalogue/find';
import { V9_P } from '../pop/areas';

/** Links that people share open the app on the thing or the screen that they name. */

function listing(id: string): void {
  const item = v30Item(id);
  // One picture of it is shown on its card.
  const opens = new URLSearchParams(location.search).has('ph') ? 'k30FromMap' : 'xPlace';
  if (item) void run(call(opens, 'item', item.id));
  else if (SV.on) void run(call('v339Find', id));
  else xOffline();
}

/** The page of a business; without the server the card that the phone can make of what it saw last. */
const business = (slug: string): void =>
  void run(SV.on ? call('k30Open', 'shop', slug) : call('k30FromMap', 'shop', slug));

const TRIES = 20;

const HERITAGE = /^([hc])-([a-z\d-]{1,60})$/;

/** The page of a heritage site, or the sheet of a topic. */
const heritagePage = (kind: string, slug: string): Action =>
  kind === 'h' ? call('v334Site', slug) : call('v336Topic', slug);

/** An area of the map; one that the heritage book tells of has its page, or its card once the book has arrived. */
async function area(id: string): Promise<void> {
  const [, kind, slug] = HERITAGE.exec(id) ?? [];
  const page = kind && slug && heritagePage(kind, slug);
  if (page && allBuilt(page)) return void run(page);
  for (let tries = 0; page && !V9_P[id] && tries < TRIES; tries++) await wait(600);
  run(call('k30V9Pop', id));
}

/** A house or a lane by its number, once the town has arrived. */
async function house(id: string): Promise<void> {
  for (let tries = 0; !stInit() && tries < TRIES; tries++) await wait(600);
  run(call('bldFly', id.toUpperCase()));
}

/** Screens by the name that an address gives them; `o` and `item` say of which order or listing. */
const SCREENS: Record<string, (asked: URLSearchParams) => Action | false> = {
  search: () => call('v42Results'),
  trips: () => call('v42Trips', 0),
  settings: () => call('v42Settings'),
  checkout: () => call('v42Checkout'),
  review: asked => Number(asked.get('item')) > 0 && call('v42Review', Number(asked.get('item'))),
  meet: asked => call('v330Meet', asked.get('o') ?? ''),
  receipt: asked => call('v330Receipt', asked.get('o') ?? ''),
  plan: () => call('v44Plan'),
  boatsnow: () => call('v44BoatsNow'),
  arrive: () => call('v44Flight'),
  heritage: () => call('v336Her'),
};

function screen(name: string, asked: URLSearchParams): void {
  const action = SCREENS[name]!(asked);
  if (action && allBuilt(action)) void run(action);
}

const isDay = (text: string): boolean => /^\d{4}-\d\d-\d\d$/.test(text) && add(text, 0) === text;

/** Days and people that an address brings along serve every search and booking, when they are real. */
function takeWishes(asked: URLSearchParams): void {
  const [from = '', to = '', people = ''] = ['date', 'out', 'n'].map(name => asked.get(name) ?? '');
  if (isDay(from) && from >= townDay()) Object.assign(V42, { a: from, b: isDay(to) && to > from ? to : '' });
  const n = Number(people);
  if (Number.isInteger(n) && n > 0 && n <= MOST_PEOPLE) Object.assign(V42, { n, nSet: true });
  if (asked.get('go') === 'search')
    Object.assign(V42, { tab: asked.get('tab') ?? '', q: asked.get('q') ?? '' });
}

/** Two jetties with a hyphen between them; their own names have hyphens too. */
const ROUTE = /^(.+?)-((?:zandrel-|manda-|ras-)?[a-z]+)$/;
const endsOf = (route: string): [from?: string, to?: string] => {
  const [, from, to] = ROUTE.exec(route) ?? [];
  return [from, to];
};

/** A sail is shown as the server has it, once that can be reached. */
async function openSail(token: string): Promise<void> {
  if (!/^[a-z\d]{6,12}$/.test(token)) return;
  for (let tries = 0; !SV.on && tries < 40; tries++) await wait(500);
  if (SV.on) void run(call('k23Open', token));
}

/** What the app's address may name; the first one that it does decides. */
const LINKS: Record<string, (value: string, asked: URLSearchParams) => void> = {
  go: screen,
  share: payload => void run(call('openShared', payload)),
  item: listing,
  biz: business,
  shop: business,
  place: id => void (id.startsWith('v9-') ? area(id.slice(3)) : listing(id)),
  topic: slug => {
    const topic = heritagePage('c', slug);
    if (allBuilt(topic)) void run(topic);
  },
  sm: id => void run(call('flyToShela', id)),
  b: house,
  walk: place => void run(call('xDir', v30Item(place)?.name ?? place)),
  boat: route => void run(call('openBoat', ...endsOf(route))),
  ride: () => void run(call('btRideView')),
  trip: token => void run(call('btFollowTrip', token)),
  sail: token => void openSail(token),
  post: id => void run(call('k30Linked', Number(id) || 0)),
};

/** The first picture stands before anything moves. */
const SETTLED = 900;
/** Screens that show much of the catalogue give it time to come, ms. */
const CATALOGUE = 3400;

/** What belongs to a name, and goes with it. */
const WITH = ['date', 'out', 'n', 'q', 'tab', 'o', 'item'];

/** Opens what the address names, once: a reload shows the app as usual. */
export async function openStartLink(): Promise<void> {
  const query = new URLSearchParams(location.search);
  const asked = new URLSearchParams(query);
  takeWishes(asked);
  const name = Object.keys(LINKS).find(key =>
    key === 'go' ? Object.hasOwn(SCREENS, asked.get(key) ?? '') : asked.get(key),
  );
  if (!name) return;
  for (const key of [name, ...WITH]) query.delete(key);
  history.replaceState(history.state, '', `${location.pathname}${query.size ? `?${query}` : ''}`);
  await wait(name === 'go' || name === 'share' ? CATALOGUE : SETTLED);
  LINKS[name]!(asked.get(name)!, asked);
}
