import type { WhoComes } from '../../places/orders/somebody-else';
import { type Html, html } from '../../shell/markup';
import { callButton } from '../../shell/parts/parts';

/** Calls somebody by their name; nothing without a number. */
export const callTo = (who?: Partial<WhoComes>): Html | false =>
  Boolean(who?.phone) && callButton(`+${who!.phone}`, html`Call ${who!.name}`);
