/*
 * Shows a business the things it has to pack, grouped by the round or direct delivery on which
 * they leave, and sends back what it does with each row. v343Pack opens the sheet and fills it
 * from packingList. Each button or choice in a row goes through send, which posts the change and
 * then loads the whole list again, so the rows show what the server holds and not a local guess.
 * The business is handed along as "of" from the sheet down to every request.
 */
import { callTo } from './call-to';
import type { Carrier, DeliveryStatus, PackingRow, Substitution } from './types';
import './packing.css';
import { saidOf } from '../../places/orders/promised';
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { whichBusiness } from '../../server/account/own-business';
import { api } from '../../server/requests/api';
import { sendOnce } from '../../server/requests/send-form';
import { moment } from '../../shell/calendar/dates';
import { dotted, type Html, html, label } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { choice } from '../../shell/parts/form';
import { empty, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import type { Word } from '../../words';

/** What a business packs, and the round on which it leaves. */

export const BY: Record<Carrier, Word> = { donkey: 'by donkey', runner: 'by a runner' };

/** How far a delivery is. */
export const WHERE: Record<DeliveryStatus, Word> = {
  awaiting_payment: 'Waiting for payment',
  packing: 'Being packed',
  on_the_way: 'On the way',
  delivered: 'Delivered',
};

const IF_OUT: Record<Substitution, Word> = { swap: 'Swap it', call: 'Call me', refund: 'Refund it' };

export const packed = (count: number, of: number): Html => html`${count} of ${of} packed`;

export const rows = (all: Html[]): Html => html`<ul class="pack-l">${all}</ul>`;

/** What the shop does when it has run out: as its guest has wished, else the money goes back. */
function outOfStock(
  of: string,
  { id, if_out, client, instead = [], picked, packed }: PackingRow,
): Html | false {
  // Once a row is packed or collected there is nothing left to swap or refund. Marking it as not
  // packed brings these choices back.
  if (picked || packed) return false;
  if (if_out === 'swap' && instead.length)
    return choice(
      'instead',
      'Swap it',
      [['', html`Swap it for…`], ...instead.map(other => [String(other.id), html`${other.title}`] as const)],
      '',
      on('change', 'packSwap', self, of, id),
    );
  const refund = html`<button class="btn" ${tap('packRefund', self, of, id)}>Out of stock: refund it</button>`;
  // A wish to swap with nothing to swap for ends here too, and gets the call and the refund side
  // by side. With no wish, or the wish for a refund, the refund stands alone.
  return !if_out || if_out === 'refund'
    ? refund
    : html`<div class="x-buttons">${callTo(client)}${refund}</div>`;
}

function toggle(of: string, { id, picked, packed }: PackingRow): Html {
  if (picked) return html`<span class="good">Collected</span>`;
  // The button sends the state that is wanted, the opposite of the one shown, and not a bare
  // "toggle".
  return html`<button class="btn" aria-pressed="${String(packed)}" ${tap('v343Packed', self, of, id, !packed)}>${
    packed ? html`Packed ✓` : html`Packed`
  }</button>`;
}

const packingRow = (of: string, row: PackingRow): Html =>
  html`<li><div><b>${row.qty} × ${row.title}</b>${saidOf(row)}<small>${dotted(
    html`Order ${row.order}`,
    html`to ${row.to}`,
    html`ready by ${row.ready_by.slice(11)}`,
    label(BY[row.carrier]),
  )}</small>${
    row.if_out && html`<small>${html`If out of stock: ${html`<b>${label(IF_OUT[row.if_out])}</b>`}`}</small>`
  }${outOfStock(of, row)}</div>${toggle(of, row)}</li>`;

/** The rows of one round, or of one direct delivery, in the order in which they leave. */
function groups(of: string, all: PackingRow[]): Html {
  // The added word keeps a direct delivery apart from a round at the same time. Direct deliveries
  // with the same time share one heading.
  const key = ({ round, when }: PackingRow): string => round ?? `${when} alone`;
  // A Set keeps the order of first appearance, so the groups stand in the order in which the
  // server sent their rows. Each key comes from at least one row, which is why own[0] exists.
  return html`${[...new Set(all.map(key))].map(one => {
    const own = all.filter(row => key(row) === one);
    const { round, when } = own[0]!;
    return html`<h3>${round ? html`Round · ${moment(round)}` : html`Direct · ${moment(when)}`} <small class="mut">${packed(
      own.filter(row => row.packed).length,
      own.length,
    )}</small></h3>${rows(own.map(row => packingRow(of, row)))}`;
  })}`;
}

/**
 * A failed request becomes a message in place of the list, so callers have no error to catch here.
 */
async function packingList(of: string): Promise<Html> {
  try {
    const all = await api<PackingRow[]>('GET', ofBusiness(of, 'provider/packing'));
    return all.length
      ? groups(of, all)
      : empty(
          html`Nothing to pack right now. Orders that are being delivered show here with the round they leave on.`,
          false,
        );
  } catch (error) {
    return empty((error as Error).message, false);
  }
}

export const loading = (): Html => html`<p class="mut" role="status">Loading…</p>`;

/** What a shop packs for the next round. */
export async function v343Pack(of = workedOn()): Promise<void> {
  // The sheet opens with a loading line before the request, and the list replaces that line when
  // it comes.
  openSheet(
    html`${sheetHead(html`Orders to pack`, { sub: whichBusiness(of) })}<div id="v343p">${loading()}</div>`,
  );
  draw($('v343p'), await packingList(of));
}

const send = (
  button: HTMLButtonElement | HTMLSelectElement,
  of: string,
  id: string,
  body: object,
): Promise<boolean> =>
  sendOnce(button, async () => {
    await api('POST', ofBusiness(of, `provider/packing/${encodeURIComponent(id)}`), body);
    // This runs only when the post went through. If just the reloading fails, the change still
    // counts as sent, because packingList turns that error into text.
    draw($('v343p'), await packingList(of));
  });

export async function v343Packed(
  button: HTMLButtonElement,
  of: string,
  id: string,
  packed: boolean,
): Promise<void> {
  await send(button, of, id, { packed });
}

/** The guest gets something else of the same price. */
export async function packSwap(choice: HTMLSelectElement, of: string, id: string): Promise<void> {
  const instead = Number(choice.value);
  // The prompt "Swap it for…" has an empty value, which becomes 0 and sends nothing. After a
  // failed swap the field returns to that prompt, so it does not show a swap that was not made.
  if (instead && !(await send(choice, of, id, { instead }))) choice.value = '';
}

/** The guest gets the money back. */
export const packRefund = (button: HTMLButtonElement, of: string, id: string): Promise<boolean> =>
  send(button, of, id, { refund: true });
