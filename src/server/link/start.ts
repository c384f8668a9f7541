import { wait } from '../../shell/clock';
import { hookPoint } from '../../shell/hooks';
import { call, run } from '../../shell/operations-table';
import { breath } from '../../shell/slices';
import { storedJson } from '../../shell/storage/stored';
import { drawNav } from '../../shell/views/nav';
import { rerender } from '../../shell/views/views';
import { accountKnown, readAccount } from '../account/account';
import { knownPerson } from '../account/person';
import { catalogue } from '../copies/catalogue';
import { api, request } from '../requests/api';
import { SV } from '../state';
import type { Health } from '../types';
import { k37Offline } from './offline-banner';

/** What the server offers, as it said last: also on a bad line a card can pay where cards are taken. */
const lastSettings = storedJson<Health | null>('qz-health', null);

let first = true;

/** Nobody waits longer at the start to hear whether the server answers, and then once more who is signed in, ms. */
const PATIENCE = 7000;

/** Between two questions for an account that did not come, ms. */
const ACCOUNT_AGAIN = 5000;

/** Ends the wait of the start: it is known who is signed in, or that no server answers. */
let known = (): void => {};

const patience = (): Promise<void> => wait(PATIENCE).then(() => (SV.on ? wait(PATIENCE) : undefined));

/** The first question of a run goes out at once, without the layers and their patience. */
function askHealth(): Promise<unknown> {
  const ask = first ? request : api;
  if (first)
    SV.reading = Promise.race([new Promise<void>(done => (known = done)), patience()]).then(() => {
      SV.reading = null;
    });
  first = false;
  return ask('GET', 'health');
}

/** Brings the server link up: settings, account and catalogue. Ends in any case; `SV.on` tells whether it is up. */
export const svInit = hookPoint('svInit', async (): Promise<void> => {
  if (!SV.base) return;
  SV.cfg ??= lastSettings.get();
  const health = (await askHealth().catch(() => undefined)) as Health | undefined;
  // A later try may have been faster.
  if (SV.on) return;
  if (!health) {
    known();
    return startOffline();
  }
  SV.on = true;
  SV.yavo = health.yavo === true;
  SV.social = health.social ?? {};
  SV.cfg = health;
  lastSettings.set(health);
  await Promise.all([startAccount().finally(known), readItems().catch(() => {})]);
  await breath();
  drawNav();
  rerender();
}, ['survey shapes', 'map data', 'events', 'links']);

async function startAccount(): Promise<void> {
  if (!SV.token || (await tryAccount()) || !SV.token) return;
  await asLastKnown();
  void readLater();
}

async function tryAccount(): Promise<boolean> {
  const me = await readAccount().catch(() => undefined);
  if (me?.two_step) setTimeout(() => run(call('careTwoStep')), 1500);
  return me !== undefined;
}

/** Until the server says who is signed in, it is the person whom the phone knew last. */
async function asLastKnown(): Promise<void> {
  const person = SV.user ? undefined : knownPerson();
  if (!person) return;
  SV.user = person;
  await accountKnown();
  drawNav();
  rerender();
}

/** The account did not come with the start: without it nobody has their business or their rights. A new link asks anew. */
async function readLater(): Promise<void> {
  const { token } = SV;
  do await wait(ACCOUNT_AGAIN);
  while (SV.on && token === SV.token && !(await tryAccount()));
  drawNav();
  rerender();
}

const readItems = async (): Promise<void> => (await catalogue()).readItems(true);

/** Puts the listings that the phone saw last in place until the server answers; false when there are none. */
export const lastSeen = (): Promise<boolean> =>
  catalogue()
    .then(({ showLastSeen }) => showLastSeen())
    .catch(() => false);

/** Without the server the app shows what the phone saw last, to the person whom it knew last, and says so. */
export async function startOffline(): Promise<void> {
  await asLastKnown();
  if ((await lastSeen()) && !SV.on) k37Offline();
}
