import type { Town } from '../../local-server/store/town';
import { V36 } from '../../src/discover/state';
import { v30Item } from '../../src/places/catalogue/find';
import type { ServerItem } from '../../src/places/types';
import { readAccount, signedIn } from '../../src/server/account/account';
import { svInit } from '../../src/server/link/start';
import { forgetReads } from '../../src/server/requests/layers/read-cache';
import { SV } from '../../src/server/state';
import { townDay } from '../../src/shell/calendar/dates';
import { type Action, prepare, run } from '../../src/shell/operations-table';
import { freshTown } from '../town';

/** What opens a screen; for some the town has to be asked what is there to open. */
export type Opening = Action | (() => Promise<Action | void>);

export interface Found extends Record<string, unknown> {
  id: number;
  code: string;
  token: string;
  item: { id: number };
}

/** The first that fits of what the town has there for whoever is signed in. */
export async function first(path: string, fits: (one: Found) => unknown = () => true): Promise<Found> {
  const answer = (await session!.ask('GET', path)) as object;
  return [answer, ...Object.values(answer)].find(Array.isArray)!.find(fits);
}

/** What was made for the rows of whoever is signed in: once, also where a screen is opened again. */
export let made: Record<string, unknown> = {};

export async function make<T>(path: string, body: object, who = session!): Promise<T> {
  const what = `${path} ${JSON.stringify(body)}`;
  made[what] ??= await who.ask('POST', path, body);
  forgetReads();
  return made[what] as T;
}

/** Opens a screen that shows something which was just made. */
export const shows =
  (path: string, body: object, opens: Action): Opening =>
  async () => {
    await make(path, body);
    return opens;
  };

/** What a guest asks of whoever is signed in. */
export const guestAsks = async <T>(path: string, body: object): Promise<T> =>
  make(path, body, await town.as('guest@zandrel.example'));

/** A listing that is booked for a day. */
export async function dhow(): Promise<number> {
  const items = (await session!.ask('GET', 'items?limit=500')) as ServerItem[];
  return items.find(({ title }) => title === 'Sunset dhow sail from Shela')!.id;
}

/** A business of somebody who had none. */
export async function ownShop(): Promise<string> {
  const about = { name: 'Seven of us', category: 'shop', phone: '0712345678', area: 'Shela' };
  const { slug } = await make<{ slug: string }>('quick-business', about);
  await readAccount();
  return slug;
}

export const captain = () => town.as('captain@zandrel.example');

export const PIPE = { role: 'plumber', place: 'Blue door', area: 'Shela', phone: '0712345678', note: '' };

export const team = () => town.as('super@zandrel.example');

/** Lets boats that have broken down find a mechanic. */
export async function mechanics(): Promise<void> {
  const { hire_workers = [], people } = (await town.records()) as Town;
  const account = people.find(({ email }) => email === 'captain@zandrel.example')!.id;
  await town.set({ hire_workers: hire_workers.map(one => ({ ...one, account })) });
}

/** An errand that a guest has paid for. */
export async function errand(): Promise<number> {
  const drop = { drop_kind: 'house', drop_text: 'Blue door', area: 'Shela', phone: '0700000001' };
  await guestAsks('errands', {
    place: 'Post office',
    pickup_at: `${townDay(1)} 12:00`,
    name_on: 'Ali',
    ...drop,
  });
  await town.wait(4000);
  return ((await (await team()).ask('GET', 'team/errands')) as { id: number }[])[0]!.id;
}

/** The reel of a listing. */
export async function reel(): Promise<Action> {
  await run(['v31ReelsTab']);
  return ['v336More', V36.flat.findIndex(({ t, id }) => t === 'item' && v30Item(id)?.srvId)];
}

/** Opens something once the page knows what there is. */
export const known =
  (read: () => unknown, action: Action): Opening =>
  async () => {
    await read();
    return action;
  };

export let town: ReturnType<typeof freshTown>;

export let session: Awaited<ReturnType<typeof town.as>> | undefined;

export async function as(person: string): Promise<void> {
  const email = `${person}@zandrel.example`;
  if (session?.user.email === email && SV.token) return;
  made = {};
  town = freshTown('whole');
  session = await town.as(email);
  signedIn(session);
  await svInit();
  // The page may have been asking by itself.
  await readAccount();
  // Loaded late, it would lie over the next screen.
  await prepare(['openAccount']);
}
