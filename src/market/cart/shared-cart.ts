import { clamp } from '../../map/units';
import { itemBySrv, v30Item } from '../../places/catalogue/find';
import { type Facts, factsOf, noteOf, withFacts } from '../../places/orders/booking-note';
import { myOrders, recentOrders } from '../../places/orders/my-orders';
import { isOff } from '../../places/orders/states';
import { countOf, forSoMany } from '../../places/sharing/for-how-many';
import { friendsWereFaster, leftCart, PATIENCE } from '../../places/sharing/friends-paid';
import { qzWebBase } from '../../places/sharing/links';
import { isSameThing, lineThing, thingKey } from '../../places/sharing/same-thing';
import { keepShared, sharedCarts, sharedFor } from '../../places/sharing/shared-carts';
import { V30 } from '../../places/state';
import { partyAsSaid, partySaid, type SaidParty, sayParty } from '../../places/visit';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { now, wait } from '../../shell/clock';
import { v3Share } from '../../shell/copy';
import { dotted, type Html, html, isEmpty } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { kind } from '../../shell/storage/fitted';
import { k29T } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { v346IsKitchen } from '../food/kitchens';
import { ONE } from '../paying/try';
import type { CartLine } from '../types';
import { nameAll, rename } from './along';
import { joined, redrawCart, saveCart, tickedLines } from './cart';

/** A cart that is sent to friends as a link: each adds to it and pays what they tick. */

type SentLine = [
  id: number | undefined,
  qty: number,
  date: string,
  note: string,
  /** The option of a product, what it changes in the price, and when a thing from a shop is to come. */
  ...more: [variant: number, delta: number, when: string, facts: Partial<Said>],
];

/** What a line says of its booking, and of the lines with which it goes along. */
type Said = Facts & Pick<CartLine, 'key' | 'along' | 'beside' | 'unsaid'>;

/** A meal says when it comes as other things say when they begin. */
function sent(line: CartLine): SentLine {
  const { sid, qty, date, slot, variant = 0, delta = 0, when = '', key, along, beside, unsaid } = line;
  const timed = { ...line, time: line.time ?? (slot?.slice(11) || undefined) };
  return [
    sid,
    qty,
    date,
    noteOf(timed),
    variant,
    delta,
    when,
    { ...factsOf(timed), key, along, beside, unsaid },
  ];
}

/**
 * The payload of such a link, in letters that an address takes as they are; `at` is when it was made, ms, and `token`
 * where friends tell one another what they have paid.
 */
export function packed(lines: CartLine[], from: string, at = now(), token?: string): string {
  const data = { v: 1, f: from, l: lines.map(sent), at, t: token, who: partyAsSaid() };
  const bytes = new TextEncoder().encode(JSON.stringify(data));
  const text = btoa(Array.from(bytes, byte => String.fromCharCode(byte)).join(''));
  return text.replaceAll('+', '-').replaceAll('/', '_').replaceAll('=', '');
}

interface SharedCart {
  from: string;
  lines: CartLine[];
  at: number;
  token?: string;
  /** Who comes, as its sender has said it. */
  who?: SaidParty;
}

function whoIn(said: unknown): SaidParty | undefined {
  const { adults, kids, only } = Object(said) as Partial<SaidParty>;
  const isWhole = [adults, kids].every(Number.isInteger);
  return isWhole ? { adults: adults!, kids: kids!, only: only && true } : undefined;
}

/** A link brings so many things, and so many of each. */
const [MOST_LINES, MOST_OF_ONE] = [30, 60];

/** Reads a payload, and takes from it only what a cart may hold; none when it cannot be read. */
export function unpacked(payload: string): SharedCart | undefined {
  try {
    const bytes = Uint8Array.from(atob(payload.replaceAll('-', '+').replaceAll('_', '/')), char =>
      char.charCodeAt(0),
    );
    const { f, l, at, t, who } = JSON.parse(new TextDecoder().decode(bytes)) as Record<
      'f' | 'at' | 't' | 'who',
      unknown
    > & {
      l: unknown[][];
    };
    return {
      from: String(f ?? '').slice(0, 40),
      lines: named(l.slice(0, MOST_LINES).map(lineOf)),
      at: Number(at) || 0,
      token: typeof t === 'string' ? t : undefined,
      who: whoIn(who),
    };
  } catch {
    return undefined;
  }
}

/** What a link may say of a line, by its form. */
const SAID: Partial<Said> = {
  ...{ time: '', place: '', people: 0, kids: 0, helpers: 0, nights: 'range', flight: '', lands: '', to: '' },
  ...{ option: '', seats: [''], asked: '', note: '' },
  ...{ key: '', along: '', beside: 0, unsaid: [] },
};

const LONGEST = 120;
const cut = (value: unknown): unknown => (typeof value === 'string' ? value.slice(0, LONGEST) : value);

/** Earlier links have all of it in their note. */
function factsFrom(sent: unknown): Partial<CartLine> {
  if (kind(sent) !== 'object') return {};
  const facts = Object.entries(sent as Said).filter(
    ([name, value]) => kind(value) === kind(SAID[name as keyof Said]),
  );
  return { ...Object.fromEntries(facts.map(([name, value]) => [name, cut(value)])), inFields: true };
}

const lineOf = ([id, qty, date, note, variant, delta, when, facts]: unknown[]): CartLine =>
  withFacts({
    id: String(id),
    sid: Number(id),
    qty: clamp(Math.floor(Number(qty)) || 1, 1, MOST_OF_ONE),
    date: /^\d{4}-\d\d-\d\d$/.test(String(date)) ? String(date) : '',
    tick: false,
    note: String(note ?? '').slice(0, LONGEST),
    // Who pays for it says whether it is wrapped.
    gift: undefined,
    ...factsFrom(facts),
    ...(Number(variant) > 0 && { variant: Number(variant), delta: Number(delta) || 0 }),
    ...(/^(?:soon|\d{4}-\d\d-\d\dT\d\d:\d\d)$/.test(String(when)) && { when: String(when) }),
  });

/** A key names one line, and nothing goes along with what goes along itself: links can say anything, also in circles. */
function named(lines: CartLine[]): CartLine[] {
  for (const [at, line] of lines.entries())
    if (line.key === ONE || lines.findIndex(({ key }) => key === line.key) < at) delete line.key;
  const others = new Map(lines.map(({ key, along }) => [key, along]));
  return lines.map(line => (others.get(line.along) ? { ...line, along: undefined } : line));
}

/** The same line as this phone would have made it. */
function atHome(line: CartLine): CartLine {
  const item = itemBySrv(line.sid!);
  if (!item) return line;
  const { time, ...meal } = line;
  return v346IsKitchen(item) && time && line.date
    ? { ...meal, id: item.id, slot: `${line.date} ${time}`, timed: true }
    : { ...line, id: item.id };
}

/** What friends agree on; each ticks and notes for themselves. */
const AGREED = [
  'qty',
  'people',
  'kids',
  'helpers',
  'time',
  'flight',
  'lands',
  'slot',
  'when',
  'nights',
  'seats',
  'option',
  'variant',
  'delta',
] as const;
const agreed = (line: CartLine): Partial<CartLine> =>
  Object.fromEntries(AGREED.map(name => [name, line[name] || undefined]));

/** What both carts call by one key may have another day by now, and a boat another listing. */
const movedTo = ({ id, sid, date, key }: CartLine, own: CartLine): Partial<CartLine> =>
  key && key === own.key && itemBySrv(sid!) ? { id, sid, date } : {};

/** For how many each thing is, by its key. */
const manyOf = (lines: readonly CartLine[]): Record<string, number> =>
  Object.fromEntries(
    lines.flatMap(line => {
      const item = itemBySrv(line.sid ?? line.id);
      return item ? [[lineThing(line), countOf(item, line) ?? 1]] : [];
    }),
  );

/** A line as friends have agreed on it, also when some of them have booked their part by now. */
function whole(line: CartLine): CartLine {
  const item = v30Item(line.id);
  const many = sharedFor(lineThing(line));
  return line.theirs && item && many ? forSoMany(line, item, many) : line;
}

interface Merged {
  /** So many lines were added. */
  added: number;
  /** What lay here already, and a friend has changed since. */
  changed: CartLine[];
}

/**
 * Adds what the cart doesn't have yet, not ticked, and nothing that is booked. What both have is as the friend has it now,
 * unless this link is older than the last one.
 */
export function merged({ from, lines, at }: SharedCart): Merged {
  const sent = lines.map(atHome);
  const all = sent.filter(line => !isBooked(line, sent));
  const here = ({ key, sid, date, time }: CartLine): CartLine | undefined => {
    const same = key && V30.cart.find(one => one.key === key);
    if (same) return same;
    const isOther = (one: CartLine): boolean => Boolean(one.key) && all.some(line => line.key === one.key);
    const own = V30.cart.filter(one => one.sid === sid && one.date === date && !one.trip && !isOther(one));
    const isTheirs = (one: CartLine): boolean =>
      all.some(line => line.sid === sid && line.date === date && line.time === one.time);
    // A friend may have changed its hour, or want another boat at that one.
    return own.find(one => one.time === time) ?? own.find(one => !isTheirs(one));
  };
  const fresh = all.filter(line => !here(line));
  // Two friends had the same thing: from now on their carts call it alike.
  for (const line of all) rename(here(line), line.key);
  const changed = all.flatMap(line => {
    const own = here(line);
    if (!own?.copied || own.copied >= at) return [];
    own.copied = at;
    const [was, is] = [whole(own), line].map(one => ({ ...agreed(one), ...movedTo(one, own) }));
    if (JSON.stringify(was) === JSON.stringify(is)) return [];
    return [Object.assign(own, is, { theirs: undefined, withThem: undefined })];
  });
  const whose = from ? `from ${from}'s trip` : 'shared trip';
  V30.cart.push(...fresh.map(line => ({ ...line, copied: at || now(), note: joined(line.note, whose) })));
  saveCart();
  return { added: fresh.length, changed };
}

/** Who pays for something takes it out of the cart; a friend who still has it may send it back. */
const isBooked = (line: CartLine, all: readonly CartLine[]): boolean =>
  line.date !== '' &&
  (myOrders() ?? []).some(
    ({ item, date_for, moved_from, time, status, line: its }) =>
      !isOff({ status }) &&
      (its && all.some(({ key }) => key === its)
        ? its === line.key
        : [date_for, moved_from].some(day =>
            isSameThing(thingKey(item.id, day, time), lineThing(line), () => all.map(lineThing)),
          )),
  );

function added(count: number, from: string): Html {
  if (count === 1)
    return from
      ? html`1 thing from ${from}'s trip — tick it if you're paying for it`
      : html`1 thing from your friend's trip — tick it if you're paying for it`;
  return from
    ? html`${count} things from ${from}'s trip — tick the ones you're paying for`
    : html`${count} things from your friend's trip — tick the ones you're paying for`;
}

/** Two carts hold the same things, and what a friend has paid is no longer among them. */
export const copyNote = (lines: readonly { line: CartLine }[]): Html =>
  html`${leftCart.says && html`<aside class="x-rx" role="status">${leftCart.says}</aside>`}${
    lines.some(({ line }) => line.copied) &&
    html`<aside class="x-rx">A part of this cart is a copy that a friend has too. Agree on who pays for what, so that nothing is paid for twice.</aside>`
  }`;

/** From now on friends with the same cart know what is paid of it, and by whom. */
const share = (token: string | undefined, lines: readonly CartLine[], at: number): void => {
  if (!token) return;
  const known = sharedCarts().find(cart => cart.token === token)?.things ?? [];
  const earlier = (myOrders() ?? []).filter(({ item }) => !known.includes(thingKey(item.id)));
  const before = earlier.map(({ code }) => code);
  const things = lines.map(lineThing);
  keepShared(token, {
    at,
    before,
    things,
    lines: lines.flatMap(({ key }) => key ?? []),
    many: manyOf(lines),
  });
};

/** Somebody came by such a link. */
export async function openShared(payload: string): Promise<void> {
  const shared = unpacked(payload);
  if (!shared) return void run(call('linkGone'));
  // Who has not said yet with whom they come, comes with their friend.
  if (shared.who && !partySaid()) sayParty(shared.who, shared.who.only);
  await recentOrders();
  share(shared.token, shared.lines, now());
  const { added: count, changed } = merged(shared);
  const names = changed.map(({ id }) => v30Item(id)?.name).join(', ');
  const news = dotted(
    count > 0 && added(count, shared.from),
    names && html`Changed by your friend: ${names}`,
  );
  toast(isEmpty(news) ? html`You already have these` : news, 4000);
  run(call('v42Checkout'));
}

const TITLE = 'Our Zandrel trip';

/** Where friends tell what they have paid: the same as before while a part of that cart is left; none on a bad line. */
async function tokenFor(): Promise<string | undefined> {
  const [last] = sharedCarts();
  if (last && V30.cart.some(({ copied }) => copied)) return last.token;
  if (!SV.on) return undefined;
  const data = { title: TITLE, days: [], booked: {} };
  const stored = api<{ token: string }>('POST', 'plans', { data, title: TITLE }).catch(() => undefined);
  return (await Promise.race([stored, wait(PATIENCE)]))?.token;
}

/** Passes the cart on. */
export async function v44Share(): Promise<void> {
  const [name = ''] = (SV.user?.name ?? '').split(' ');
  const [at, token] = [now(), await tokenFor()];
  nameAll(V30.cart);
  const lines = V30.cart.map(whole);
  const url = `${qzWebBase()}/checkout/?share=${packed(lines, name, at, token)}`;
  const text = k29T('Add to our Zandrel trip on Marhalo Zandrel — tick the things you are paying for:');
  if (!(await v3Share(url, TITLE, text))) return;
  await recentOrders();
  share(token, lines, at);
  for (const line of V30.cart) line.copied = at;
  saveCart();
  redrawCart();
  toast(
    html`Your friend gets a copy of this cart. Agree on who pays for what, so that nothing is paid for twice.`,
    6000,
  );
}

/** Whether a friend was faster with something that is about to be paid here, or with a part of it: that is read first. */
export const isPaidByFriend = (): Promise<boolean> =>
  friendsWereFaster(() => tickedLines().map(({ line }) => [line.id, line.date, line.theirs]));
