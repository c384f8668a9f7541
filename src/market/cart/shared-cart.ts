import { noteOf, ownWords, withFacts } from '../../places/orders/booking-note';
import { qzWebBase } from '../../places/sharing/links';
import { V30 } from '../../places/state';
import { SV } from '../../server/state';
import { v3Share } from '../../shell/copy';
import { type Html, html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { toast } from '../../shell/toast';
import type { CartLine } from '../types';
import { between, joined, redrawCart, saveCart } from './cart';

/** A cart that is sent to friends as a link: each adds to it and pays what they tick. */

type SentLine = [id: number | undefined, qty: number, date: string, note: string];

/** The payload of such a link, in letters that an address takes as they are. */
export function packed(lines: CartLine[], from: string): string {
  const l = lines.map((line): SentLine => [line.sid, line.qty, line.date, noteOf(line)]);
  const bytes = new TextEncoder().encode(JSON.stringify({ v: 1, f: from, l }));
  const text = btoa(Array.from(bytes, byte => String.fromCharCode(byte)).join(''));
  return text.replaceAll('+', '-').replaceAll('/', '_').replaceAll('=', '');
}

interface SharedCart {
  from: string;
  lines: CartLine[];
}

const MOST_LINES = 30;

/** Reads a payload, and takes from it only what a cart may hold; none when it cannot be read. */
export function unpacked(payload: string): SharedCart | undefined {
  try {
    const bytes = Uint8Array.from(atob(payload.replaceAll('-', '+').replaceAll('_', '/')), char =>
      char.charCodeAt(0),
    );
    const { f, l } = JSON.parse(new TextDecoder().decode(bytes)) as { f?: unknown; l: unknown[][] };
    return { from: String(f ?? '').slice(0, 40), lines: l.slice(0, MOST_LINES).map(lineOf) };
  } catch {
    return undefined;
  }
}

const lineOf = ([id, qty, date, note]: unknown[]): CartLine =>
  withFacts({
    id: String(id),
    sid: Number(id),
    qty: between(1, Math.floor(Number(qty)) || 1, 60),
    date: /^\d{4}-\d\d-\d\d$/.test(String(date)) ? String(date) : '',
    tick: false,
    copy: true,
    note: String(note ?? '').slice(0, 120),
  });

/** Adds what the cart doesn't have yet, not ticked, and gives how many lines that were. */
export function merged({ from, lines }: SharedCart): number {
  const fresh = lines.filter(({ sid, date }) => !V30.cart.some(one => one.sid === sid && one.date === date));
  const whose = from ? `from ${from}'s trip` : 'shared trip';
  V30.cart.push(...fresh.map(line => ({ ...line, note: ownWords(joined(line.note, whose)) })));
  saveCart();
  return fresh.length;
}

function added(count: number, from: string): Html {
  if (count === 1)
    return from
      ? html`1 thing from ${from}'s trip — tick it if you're paying for it`
      : html`1 thing from your friend's trip — tick it if you're paying for it`;
  return from
    ? html`${count} things from ${from}'s trip — tick the ones you're paying for`
    : html`${count} things from your friend's trip — tick the ones you're paying for`;
}

/** Two carts hold the same things, and neither knows what the other has paid. */
export const copyNote = (lines: readonly { line: CartLine }[]): Html | false =>
  lines.some(({ line }) => line.copy) &&
  html`<aside class="x-rx">A part of this cart is a copy that a friend has too. Agree on who pays for what, so that nothing is paid for twice.</aside>`;

/** Somebody came by such a link. */
export function openShared(payload: string): void {
  const shared = unpacked(payload);
  if (!shared) return;
  const count = merged(shared);
  toast(count ? added(count, shared.from) : html`You already have these`, 4000);
  run(call('v42Checkout'));
}

/** Passes the cart on. */
export async function v44Share(): Promise<void> {
  const [name = ''] = (SV.user?.name ?? '').split(' ');
  const url = `${qzWebBase()}/checkout/?share=${packed(V30.cart, name)}`;
  const text = 'Add to our Zandrel trip on Marhalo Zandrel — tick the things you are paying for:';
  await v3Share(url, 'Our Zandrel trip', text);
  for (const line of V30.cart) line.copy = true;
  saveCart();
  redrawCart();
}
