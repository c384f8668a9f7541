import './gift-code.css';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { type Html, html } from '../../shell/markup';
import { storedText } from '../../shell/storage/stored';
import { money0 } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';
import type { Order } from '../types';
import type { GiftLeft } from './types';

/** The code of a gift that a note or link has brought, for the next payment. */
export const keptGift = storedText('qz-gift');

/** Where the code of a gift is typed. */
export const giftCode = (code: string, more?: Html): Html =>
  html`<input class="gift-code" name="voucher" value="${code}" aria-label="Gift code" placeholder="Gift code (GIFT…)" maxlength="12" autocapitalize="characters" autocomplete="off" spellcheck="false" ${more}>`;

const left = new Map<string, number>();
const written = (code: string): string => code.trim().toUpperCase();

/** What is left on a gift code, shillings, once that is known; no code has nothing. */
export const leftOn = (code: string): number | undefined => (written(code) ? left.get(written(code)) : 0);

/** They may hold something else by now. */
export const giftsAgain = (): void => left.clear();

/** Asks what is left on a code; tells whether that is news. */
export async function readGift(typed: string): Promise<boolean> {
  const code = written(typed);
  if (!code || left.has(code) || !SV.on || !SV.user) return false;
  const gift = await api<GiftLeft>('GET', `vouchers/${encodeURIComponent(code)}`).catch(() => undefined);
  if (gift) left.set(code, gift.balance);
  return gift !== undefined;
}

/** A code that has just paid for something waits with the rest for the next payment. */
export async function giftUsed(code = ''): Promise<void> {
  const { token } = SV;
  giftsAgain();
  keptGift.remove();
  await readGift(code);
  if (leftOn(code) && SV.token === token) keptGift.set(written(code));
}

/** What a gift and points have paid of an order. */
export const besideMoney = ({ gifted = 0, points = 0 }: Pick<Order, 'gifted' | 'points'>): string =>
  joined(
    gifted > 0 && k29T('🎁 {1} came from a gift', money0(gifted)),
    points > 0 && k29T('⭐ {1} came from your points', money0(points)),
  );
