/*
 * Fetches a piece with the zones it can be sent to, keeps both in `SHIP` together with the option
 * chosen on its page, and draws the sheet that describes it. `v337Ship` fills `SHIP` and goes
 * straight on to `shopBuy`. The sheets that follow ask `craftOf` for the piece and do nothing when
 * another one is held, so `SHIP` has to be filled before they are opened.
 */
import './shipping.css';
import { itemBySrv } from '../../places/catalogue/find';
import { fullPage } from '../../places/page/full-page';
import { lessOffer } from '../../places/prices/price';
import type { ServerItem } from '../../places/types';
import { api, img } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { trBtn } from '../../server/translate-button';
import { type Html, html } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { fact, facts } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { tenths } from '../../shell/text/text';
import { serverText } from '../../shell/text/words';
import { xOffline } from '../../shell/toast';
import { staying } from '../../shell/views/staying';
import { OPENED } from '../product/state';
import type { Variant } from '../state';

/** A piece that can be sent home, in Kenya or abroad, or made to somebody's own wishes. */

export interface Craft extends ServerItem {
  /** Of a piece made to somebody's wishes so much is paid first, per cent. */
  deposit_pct?: number;
  size_cm?: number;
  /**
   * In grams; `shopItem` divides by 1,000 to show kilograms, so 1500 becomes 1.5.
   */
  weight_g?: number;
  /** The team has looked at it. */
  antique?: boolean;
  heritage_note?: string;
}

interface Zone {
  id: number;
  name: string;
  days: string;
}

/** The piece that is being sent, where parcels go, and the option that was chosen on its page. */
export const SHIP = { craft: null as Craft | null, zones: [] as Zone[], option: null as Variant | null };

/**
 * The id is compared because `SHIP` holds one piece at a time: a button left over from an earlier
 * piece gets `undefined`, not the wrong piece.
 */
export const craftOf = (id: number): Craft | undefined => (SHIP.craft?.id === id ? SHIP.craft : undefined);

/** "Ship it home" on the page of a product. */
export async function v337Ship(id: number): Promise<void> {
  if (!SV.on) return void xOffline();
  // Taken before the requests and handed to `run` after them, since the visitor may have gone
  // elsewhere in the meantime.
  const still = staying();
  try {
    // Both are asked at once, and if either fails the error is told and `SHIP` keeps what it had.
    // An answer without zones counts as an empty list, which leaves collecting as the one choice
    // of delivery.
    const [craft, { zones = [] }] = await Promise.all([
      api<Craft>('GET', `items/${id}`),
      api<{ zones?: Zone[] }>('GET', `items/${id}/product`),
    ]);
    // Becomes `null` when the page of the product has no option chosen or was not opened.
    const option = OPENED.get(itemBySrv(id)?.id ?? '')?.v ?? null;
    // The three are replaced together, so an option or a zone of the piece before cannot end up in
    // this order.
    Object.assign(SHIP, { craft, zones, option });
    run(call('shopBuy', id), undefined, still);
  } catch (error) {
    tell(error);
  }
}

/**
 * `false` draws nothing, which is how a piece without a provider goes without this button.
 */
const maker = ({ provider }: Craft): Html | false =>
  provider !== undefined &&
  html`<button class="x-box sh-m" ${tap(fullPage('shop', provider.slug))}><b>${provider.name}</b><i aria-hidden="true">›</i></button>`;

/**
 * Needs exactly `true`: a note about heritage by itself does not bring up the line.
 */
const checked = ({ antique, heritage_note }: Craft): Html | false =>
  antique === true &&
  html`<p class="sh-a">✔ ${html`Antique checked by Marhalo Zandrel HQ`}${heritage_note && ` — ${heritage_note}`}</p>`;

/**
 * Facts, description and buttons are left out one by one where the piece has no value for them.
 * The price shown is the one after the offer.
 */
export function shopItem(id: number): void {
  const craft = craftOf(id);
  if (!craft) return;
  const { title, price, offer_pct, unit, description, photos = [], size_cm, weight_g, provider } = craft;
  const buy = craft.ships ? html`Buy & ship` : html`Buy`;
  openSheet(
    html`<button class="link" ${tap('shopZandrel')}>‹ Back</button>${photos.map(
      photo => html`<img class="sh-p" src="${img(photo)}" alt="" data-lost="remove">`,
    )}<h2>${title}</h2><p class="sh-k"><b>${money(lessOffer(price, offer_pct))}</b> ${serverText(unit)}</p>${
      description && html`<div data-tr><p class="x-text tr-src">${description}</p>${trBtn()}</div>`
    }${facts(
      size_cm && fact('Size', `${size_cm} cm`),
      weight_g && fact('Packed weight', `${tenths(weight_g / 1000)} kg`),
    )}${checked(craft)}${maker(craft)}<div class="x-stack"><button class="btn gold wide" ${tap('shopBuy', id)}>${buy}${
      craft.made_to_order && html` · ${html`or order your own`}`
    }</button>${
      provider &&
      html`<button class="btn wide" ${tap('chatStart', provider.slug, provider.name.replaceAll("'", ''))}>💬 Ask the maker</button>`
    }</div>`,
  );
}
