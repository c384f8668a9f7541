/*
 * Opens three sheets that do not depend on each other: sponsoring a visit or a sail, using the
 * service from a phone without internet, and the contacts kept in `S.contacts`. Their content is
 * built on opening from what is already in memory, and they send no request themselves.
 */
import './more-settings.css';
import { SV } from '../../server/state';
import { html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { dial, empty, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { money, money0 } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';

/** Small sheets that the menus open. */

const VISIT = 500;
/**
 * Used both on the button and in the message for the chat, so that the person asks for the same
 * amount that they tapped.
 */
const SAIL = 1500;

/** Paying for somebody else's visit: agreed with the operator by WhatsApp, as the app takes no money for it. */
export function openSadaka(): void {
  openSheet(
    html`${sheetHead(html`🤲 Pay it forward`, {
      sub: html`Sponsor a student's museum visit or an elder's sail. 100% passes through.`,
    })}<div class="x-stack"><button class="btn" ${tap(
      'waChat',
      `Hello Marhalo Zandrel, I would like to sponsor a student’s museum visit: ${money0(VISIT)}`,
    )}>Student · ${money(VISIT)}</button><button class="btn" ${tap(
      'waChat',
      `Hello Marhalo Zandrel, I would like to sponsor an elder’s sail: ${money0(SAIL)}`,
    )}>Elder's sail · ${money(SAIL)}</button></div><p class="mut">You agree on the payment with us on WhatsApp.</p>`,
  );
}

/** The server reads it, in every language. */
const REPLY: string = 'ACCEPT';

export function xUssdInfo(): void {
  // The code comes from the server's settings. While those are not there, or name no code, an
  // incomplete pattern is shown and the sheet still opens.
  const code = html`<b>${SV.cfg?.ussd || '*384*…#'}</b>`;
  openSheet(
    html`${sheetHead(html`📱 Marhalo Zandrel on any phone`)}<p class="x-text">Dial ${code} from any phone — kabambe or smartphone — to book a boat, join a trip, or get SMS alerts (fish arrivals, community boat times, tides, events). No internet needed.</p
    ><p class="x-text">Captains get ride requests by SMS and reply ${html`<b>${REPLY}</b>`} with the code. Riders pay by M-Pesa up front; the captain is paid when the ride is done.</p>`,
  );
}

/** Whom the person met in the street and keeps at hand. */
export function xContacts(): void {
  // A contact without a phone number keeps its row but gets no call button. With no contacts at
  // all, a hint on how to collect them takes the place of the list. The icon alone says nothing to
  // a screen reader, so its label carries the contact's name.
  openSheet(
    html`${sheetHead(html`🤝 Street contacts`)}${
      S.contacts.length
        ? html`<div class="x-card">${S.contacts.map(
            ({ name, kind, phone }) =>
              html`<div class="x-row"><span class="x-row-t"><b>${name}</b><small>${serverText(kind)}</small></span>${
                phone && dial(phone, html`<span class="x-ib" role="img" aria-label="Call ${name}">📞</span>`)
              }</div>`,
          )}</div>`
        : empty(html`Scan any vendor plaque or shop code to link up — reordering becomes two taps.`)
    }`,
  );
}
