import { type Html, html } from '../../shell/markup';
import type { Order } from '../types';

/** A booking that cannot be as it was made, for those who come along: whoever has made it answers for all of them. */
export const unsureFor = (by: string, unsure: Order['unsure']): Html =>
  unsure === 'windy'
    ? html`Too windy: ${by} chooses another day, or everybody gets their money back.`
    : html`It is not sure yet whether this takes place. Ask ${by} before you set out.`;
