/*
 * Builds the printable plate of a house, with a QR code and a short code to type instead. The link
 * carries the plain house number, while the plate prints its code: S1083 goes into the link and
 * SL1083 onto the plate.
 */
import './door-plate.css';
import { v348Inside } from '../../map/pins/inside';
import { qzAppUrl } from '../../places/sharing/links';
import { html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { qrCode } from '../../shell/parts/qr-code';
import { openSheet } from '../../shell/sheets/sheets';
import { k21Code } from './door-code';

/** The plate by a door: its code, and the link that opens the app at just that place. */

const plateLink = (id: string): string => `${qzAppUrl()}?b=${encodeURIComponent(id)}&here=1`;

/**
 * Without a given name the first entry of v348Inside is taken; an empty one leaves that line off.
 */
export const k21Plate = (id: string, name = v348Inside(id)[0]): void =>
  openSheet(
    html`${sheetHead(html`QR door plate`, {
      sub: html`Print it, or give it to a carver to set into a wooden plate by the door. Scanning it opens this place and tells the app exactly where the guest is standing.`,
    })}<figure class="door-plate paper"><span>Marhalo Zandrel</span>${qrCode(plateLink(id))}<b>${k21Code(id)}</b>${
      name && html`<strong>${name}</strong>`
    }<small>Scan it, or type the code in the app</small></figure><button class="btn gold wide" ${tap('printPage')}>Print the plate</button>`,
  );
