import { goOutOn } from '../../market/booking/day-out';
import { v30Item } from '../../places/catalogue/find';
import { townDay } from '../../shell/calendar/dates';
import { once } from '../../shell/hooks';
import { type Html, html, label } from '../../shell/markup';
import { type Action, call, run, tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { anySheet, closeSheet, openSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { toast } from '../../shell/toast';
import { staying } from '../../shell/views/staying';
import { intoCart } from '../into-cart';
import { planFoot } from '../parts';
import { orderNote, pickDays, pickLine } from './lines';
import { pickedLines, toBookApart } from './picked-lines';
import { ahead, dayPicks, daysOf, listingOf } from './picks';
import type { DayPick } from './types';
import { K29 } from './whats-on';

/** From the picks to what is booked: through the cart, or one by one on pages of their own. */

const MOST_DAYS = 14;

/** The dates planner for the chosen and the picked days. */
export function k29Plan(): void {
  const days = new Set([...K29.sel.filter(day => day >= townDay()), ...daysOf(ahead())]);
  closeSheet();
  void run(call('v44Plan', [...days].sort().slice(0, MOST_DAYS)));
}

/** Puts into the cart what can be bought, and names the rest. */
export async function k29Cart(): Promise<void> {
  const picks = ahead();
  if (!picks.length) return toast(html`The days you picked are over`);
  const still = staying();
  const { keys, booked } = await intoCart(pickedLines(picks));
  const had = booked.length > 0 && html`Already booked: ${booked.join(', ')}.`;
  if (keys.length || had) toast(html`${keys.length > 0 && html`${keys.length} in your cart.`} ${had}`);
  if (!still()) return;
  if (toBookApart(picks).length) k29Rest(keys.length);
  else if (keys.length) void run(call('v42Checkout'));
}

const bookText = ({ kind, free }: DayPick): Html => {
  if (kind === 'sail') return html`Book a seat`;
  if (kind === 'it') return html`Ask for a price`;
  return free ? html`Details` : html`Book`;
};

/** What is booked on a page of its own; so many others lie in the cart now. */
export function k29Rest(added: number): void {
  const rest = toBookApart(ahead());
  openSheet(
    html`${sheetHead(html`Still to book`)}<p class="mut">${added > 0 && html`${added} in your cart.`} ${
      rest.some(pick => !orderNote(listingOf(pick), pick.d)) &&
      html`These are booked on their own page: a sail seat is paid to hold it, event tickets come from the organiser, and a place with no price answers with one first.`
    }</p>${pickDays(rest, pick => {
      const waits = orderNote(listingOf(pick), pick.d);
      return pickLine(pick, {
        // The button asks for it.
        ...(pick.kind === 'it' && !waits && { price: 0 }),
        tool: !waits && html`<button class="btn" ${tap('k29BookOne', pick.k)}>${bookText(pick)}</button>`,
      });
    })}${planFoot(
      html`<button class="btn" ${tap('closeSheet')}>${label('Later|pay')}</button>`,
      html`${
        added > 0 &&
        html`<button class="btn gold" ${tap(call('closeSheet'), call('v42Checkout'))}>Pay for the cart</button>`
      }`,
    )}`,
  );
}

/** The page of what was picked. */
function pageOf(kind: string, ref: DayPick['ref'], day?: string): Action | undefined {
  if (kind === 'ev') return call('evOpen', Number(ref));
  if (kind === 'sail') return call('k23Open', String(ref));
  if (kind === 'it') return v30Item(ref) && call('v42Open', String(ref), day);
  if (kind === 'her') return call('v334Site', String(ref));
  return call('k30Pop', kind, String(ref));
}

/** Tells more about what is offered or was picked. */
export function k29More2(kind: string, ref: DayPick['ref'], day?: string): void {
  const page = pageOf(kind, ref, day);
  if (!page) return toast(html`That one could not open just now`);
  void run(page);
}

/** Opens the page on which a pick is booked. */
export function k29BookOne(key: string): void {
  const pick = dayPicks().find(({ k }) => k === key);
  if (!pick) return;
  const { kind, ref, d } = pick;
  closeSheet();
  goOutOn(d);
  if (listingOf(pick)) void run(call('openDetail', String(ref)));
  else k29More2(kind, ref);
  comeBack();
}

/** Whoever closes that page, and goes nowhere else with it, sees what is still to book. */
function comeBack(): void {
  const { tab } = S;
  once('closeSheet', (next, layer) => {
    next(layer);
    setTimeout(() => S.tab === tab && !anySheet() && k29Rest(0));
  });
}
