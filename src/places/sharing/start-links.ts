import { SV } from '../../server/state';
import { wait } from '../../shell/clock';
import { call, run } from '../../shell/operations-table';
import { xOffline } from '../../shell/toast';
import { stInit } from '../../town/streets/model';
import { v30Item } from '../catalogue/find';

/** Links that people share open the app on the thing that they name. */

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

/** A house or a lane by its number, once the town has arrived. */
async function house(id: string): Promise<void> {
  for (let tries = 0; !stInit() && tries < TRIES; tries++) await wait(600);
  run(call('bldFly', id.toUpperCase()));
}

/** What the app's address may name; the first one that it does decides. */
const LINKS: Record<string, (value: string) => void> = {
  item: listing,
  biz: business,
  shop: business,
  place: id => (id.startsWith('v9-') ? void run(call('k30V9Pop', id.slice(3))) : listing(id)),
  sm: id => void run(call('flyToShela', id)),
  b: house,
  walk: name => void run(call('xDir', name)),
  post: id => void run(call('k30Linked', Number(id) || 0)),
};

/** The first picture stands before anything moves. */
const SETTLED = 900;

/** Opens what the address names, once: a reload shows the app as usual. */
export async function openStartLink(): Promise<void> {
  const query = new URLSearchParams(location.search);
  const name = Object.keys(LINKS).find(key => query.get(key));
  if (!name) return;
  const value = query.get(name)!;
  query.delete(name);
  history.replaceState(history.state, '', `${location.pathname}${query.size ? `?${query}` : ''}`);
  await wait(SETTLED);
  LINKS[name]!(value);
}
