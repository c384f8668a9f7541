import './gift-code.css';
import { type Html, html } from '../../shell/markup';
import { storedText } from '../../shell/storage/stored';
import { money0 } from '../../shell/text/text';
import type { Order } from '../types';

/** The code of a gift that a note or link has brought, for the next payment. */
export const keptGift = storedText('qz-gift');

/** Where the code of a gift is typed. */
export const giftCode = (code: string, more?: Html): Html =>
  html`<input class="gift-code" name="voucher" value="${code}" aria-label="Gift code" placeholder="Gift code (GIFT…)" maxlength="12" autocapitalize="characters" autocomplete="off" spellcheck="false" ${more}>`;

/** What a gift has paid of an order. */
export const fromGift = ({ gifted }: Order): Html | false =>
  gifted !== undefined && html`<p>${html`🎁 ${money0(gifted)} came from a gift`}</p>`;
