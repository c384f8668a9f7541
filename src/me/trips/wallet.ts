/*
 * Draws the sheet of paid bookings. v314Wallet checks for an account, then gives openPage the path
 * me/wallet and a callback that turns the entries into a list, or into one line of text when there
 * are none. Each card shows the QR code unless notAsBooked returns something, which then takes its
 * place as a tag.
 */
import './wallet.css';
import { notAsBooked } from '../../places/orders/order-words';
import { countedText } from '../../places/prices/counted';
import { needAccount } from '../../server/account/need-account';
import { openPage } from '../../server/requests/open-page';
import { dayWord } from '../../shell/calendar/day-text';
import { dotted, type Html, html, label } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { empty, nightsText, peopleText, sheetHead, tag } from '../../shell/parts/parts';
import { qrCode } from '../../shell/parts/qr-code';
import { wholeText } from '../../shell/text/words';
import type { WalletEntry } from './types';

/** Paid bookings as codes to show on arrival. The phone keeps them for a jetty without signal. */

function entry(of: WalletEntry): Html {
  const { qr, title, business, date, time, qty, people, cat, code, arrived } = of;
  // Nobody waits at the jetty to scan it.
  const instead = notAsBooked(of);
  // The last part depends on the booking: a stay hands qty to nightsText, otherwise a people
  // number above zero goes to peopleText, otherwise a qty of 2 gives ×2, and that only when counts
  // is not set.
  return html`<li class="x-card">${instead ? tag(label(instead), 'bad') : qrCode(qr)}<b>${wholeText(title)}</b><span class="mut">${dotted(
    business,
    date && dayWord(date),
    time,
    countedText(of),
    cat === 'stay' ? nightsText(qty) : people ? peopleText(people) : !of.counts && `×${qty}`,
  )}</span><span class="mut">${code}${arrived && html` · ✓ arrived`}</span></li>`;
}

export async function v314Wallet(): Promise<void> {
  if (!needAccount(call('v314Wallet'))) return;
  await openPage<WalletEntry[]>(
    'me/wallet',
    entries =>
      html`${sheetHead(html`Trip wallet`, {
        sub: html`Show the code when you arrive — the business scans it. Saved on your phone.`,
      })}${entries.length ? html`<ul class="wl">${entries.map(entry)}</ul>` : empty(html`Paid bookings show here.`)}`,
  );
}
