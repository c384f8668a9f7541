import { firstPicture } from '../../map/engine';
import { needAccount } from '../../server/account/need-account';
import { openExt } from '../../server/link/outside';
import { v319Reconnect } from '../../server/link/reconnect';
import { SV } from '../../server/state';
import { wait } from '../../shell/clock';
import { guard } from '../../shell/fault';
import { type Action, asList, call, prepare, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { openByLink } from '../../shell/sheets/not-opened';
import { closeSheet } from '../../shell/sheets/sheets';
import { xOffline } from '../../shell/toast';
import { linkFollowed } from '../../shell/views/view-stack';
import { stInit } from '../../town/streets/model';
import { type Link, linkModules, linkUp } from './link-table';

/** Links open the app, or something in it, on the thing that they name. */

/** The first of these that an address names decides; what a folder adds besides comes after them. */
const ORDER =
  'buy save follow order chat ride item biz shop reel trip plan place q go share weather discover sail topic her sm b walk boat event post';

const rank = (key: string): number => {
  const at = ORDER.split(' ').indexOf(key.split('=')[0]!);
  return at < 0 ? ORDER.length : at;
};

/** The parameter with which any link may name the business that it is about. */
const OF = 'of';

interface Found {
  link: Link;
  value: string;
}

interface Table {
  rows: [key: string, link: Link][];
  /** Every parameter that the rows know. */
  names: string[];
}

async function table(): Promise<Table> {
  const rows = (await linkModules())
    .flatMap(({ links }) => Object.entries(links))
    .sort(([a], [b]) => rank(a) - rank(b));
  return { rows, names: [OF, ...rows.flatMap(([key, link]) => [key.split('=')[0]!, ...(link.with ?? [])])] };
}

/** What ends the sentence in which somebody has sent a link, and messengers take for a part of it. */
const SENTENCE = /[.,;:!)\]>»”…]+$/;

/** Some links have what they name behind a "#". */
function askedBy({ search, hash }: Pick<URL, 'search' | 'hash'>): URLSearchParams {
  const asked = new URLSearchParams(`${search.slice(1)}&${hash.slice(1)}`);
  for (const [name, value] of [...asked]) asked.set(name, value.replace(SENTENCE, ''));
  return asked;
}

/** It names one of those things, and not which: so ends a link that was cut off. */
const isCut = ({ rows }: Table, asked: URLSearchParams): boolean =>
  rows.some(([key]) => !key.includes('=') && asked.get(key));

/** What an address names. */
async function find(asked: URLSearchParams): Promise<Found | undefined> {
  const named = (await table()).rows.flatMap(([key, link]) => {
    const [name = '', only] = key.split('=');
    const value = asked.get(name);
    const counts = only === undefined ? value || (link.bare && value === '') : value === only;
    const action = counts ? link.open(value!, asked) : false;
    return action ? [{ name, link, value: value! }] : [];
  });
  const adds = new Set(named.flatMap(({ name, link }) => (link.with ?? []).filter(one => one !== name)));
  return named.find(({ name }) => !adds.has(name));
}

// ---- what has to be there ----

const accountRead = (): boolean => !SV.token || SV.user !== null || linkUp.whole;

const THERE: Record<NonNullable<Link['needs']>, () => boolean> = {
  server: () => SV.on && accountRead(),
  catalogue: () => linkUp.whole,
  town: stInit,
};

const isThere = ({ link, value }: Found): boolean =>
  !link.needs || link.known?.(value) === true || THERE[link.needs]();

const LOOK = 250;
/** A slow line gets this long, in looks. */
const LOOKS = 480;

/** Waits for what the link needs. Without signal the person is told; at the start the link waits on for it. */
async function arrived(found: Found, starts: boolean): Promise<boolean> {
  let told = false;
  for (let look = 0; look < LOOKS && !isThere(found); look++) {
    const offline = linkUp.asked && !SV.on && found.link.needs !== 'town';
    if (offline && !starts && !(await v319Reconnect())) return xOffline();
    if (offline && !told) told = !xOffline();
    await wait(LOOK);
  }
  return isThere(found);
}

/** What it does now: things may have arrived since it was found. */
const actionOf = ({ link, value }: Found, asked: URLSearchParams, starts: boolean): readonly Action[] =>
  asList((starts && link.atStart?.(value, asked)) || link.open(value, asked) || []);

/** The same for the business that the link is about. */
function actionFor(found: Found, asked: URLSearchParams, starts: boolean): readonly Action[] {
  const action = actionOf(found, asked, starts);
  const business = asked.get(OF) || (found.link.business && found.value);
  return business ? [call('forBusiness', business, ...action)] : action;
}

/** Loads the screen while what it needs is on its way; without signal neither comes. */
async function loaded(action: readonly Action[]): Promise<boolean> {
  try {
    await prepare(action);
    return true;
  } catch {
    return xOffline();
  }
}

function follow(found: Found, action: readonly Action[]): void {
  const [first] = action;
  if (!first || (found.link.account && !needAccount(first))) return;
  linkFollowed();
  // It would lie over whatever opens.
  closeSheet('sheet2');
  void run(action);
}

// ---- the two ways in ----

/** Before this the first picture of the map is on its way. A bad line doesn't hold a link up for it, ms. */
const PICTURE = 4000;

async function ready(found: Found, asked: URLSearchParams, starts: boolean): Promise<boolean> {
  // Its screen comes meanwhile.
  prepare(actionOf(found, asked, starts)).catch(() => {});
  if (starts) await Promise.race([firstPicture, wait(PICTURE)]);
  if (!(await arrived(found, starts))) return false;
  return loaded(actionOf(found, asked, starts));
}

/** Takes out of the address what the table knows: a reload shows the app as usual. */
function clean({ names }: Table): void {
  const left = new URLSearchParams(location.search);
  for (const name of names) left.delete(name);
  history.replaceState(history.state, '', `${location.pathname}${left.size ? `?${left}` : ''}`);
}

let opening = false;

/** Opens what the app's address names, once: a reload shows the app as usual. */
export async function openStartLink(): Promise<void> {
  const asked = askedBy(location);
  if (opening || !asked.size) return;
  opening = true;
  try {
    for (const { along } of await linkModules()) along?.(asked);
    const found = await find(asked);
    if (found && !(await ready(found, asked, true))) return;
    const known = await table();
    clean(known);
    if (found) openByLink(() => follow(found, actionFor(found, asked, true)));
    else if (isCut(known, asked)) openByLink(() => run(call('linkGone')));
  } catch {
    // Its rows could not be loaded: the address keeps the link for the next try.
    xOffline();
  } finally {
    opening = false;
  }
}

/** Follows a link inside the app; false when it names nothing. */
export async function v38Go(link: string): Promise<boolean> {
  if (!link) return false;
  if ($('v38N')) run(call('v38Close'));
  const address = guard('link', () => new URL(link, location.href));
  if (!address) return false;
  if (address.protocol === 'tel:' || (/^https?:\/\//.test(link) && address.host !== location.host)) {
    openExt(link);
    return true;
  }
  const asked = askedBy(address);
  const found = await find(asked);
  if (!found) return false;
  for (const { along } of await linkModules()) along?.(asked);
  if (await ready(found, asked, false)) follow(found, actionFor(found, asked, false));
  return true;
}
