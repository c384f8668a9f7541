import { ownNumber } from '../../server/account/mpesa-number';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { k29T } from '../../shell/text/words';

/**
 * What only M-Pesa can pay says so, with another way, before somebody without a Kenyan number decides on it. The team
 * reads what it is `about`.
 */
export const mpesaOnly = (about: string): Html | false =>
  !ownNumber() &&
  html`<aside class="x-rx"><p>This is paid by M-Pesa, from a Kenyan number. Without one, your host or a friend can pay, or the team books it for you.</p><button type="button" class="btn" ${tap('waChat', k29T('Hello Marhalo Zandrel! I have no Kenyan number for M-Pesa. I would like to book: {1}', about))}>Ask the team</button></aside>`;
