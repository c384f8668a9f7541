import type { WhoComes } from '../../places/orders/who-comes';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';

/** Calls somebody by their name; nothing without a number. */
export const callTo = (who?: Partial<WhoComes>): Html | false =>
  Boolean(who?.phone) && html`<a class="btn" href="tel:+${who!.phone}">${ki('phone')}Call ${who!.name}</a>`;
