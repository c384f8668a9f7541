import { wait } from '../shell/clock';
import { call, run } from '../shell/operations-table';

/** What the app's address asks of the market; `o` names an order. */
const GO: Record<string, (order: string) => unknown> = {
  trips: () => run(call('v42Trips', 0)),
  checkout: () => run(call('v42Checkout')),
  meet: order => run(call('v330Meet', order)),
  receipt: order => run(call('v330Receipt', order)),
};

/** The first screen stands by then, and the catalogue is there, ms. */
const SETTLED = 3400;

/** Opens what the address asks for, once: from then on a reload shows the app as usual. */
export async function openLinks(): Promise<void> {
  const asked = new URLSearchParams(location.search);
  const [go = '', order = '', share] = ['go', 'o', 'share'].map(name => asked.get(name) ?? undefined);
  if (!Object.hasOwn(GO, go) && !share) return;
  await wait(SETTLED);
  const query = new URLSearchParams(location.search);
  for (const name of ['go', 'o', 'share']) query.delete(name);
  history.replaceState(history.state, '', `${location.pathname}${query.size ? `?${query}` : ''}`);
  if (share) (await import('./cart/shared-cart')).openShared(share);
  else GO[go]!(order);
}
