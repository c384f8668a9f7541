import { meIsSuper, modAdmin } from '../../server/account/rights';
import { type Html, html } from '../../shell/markup';
import { tag } from '../../shell/parts/parts';

/** What is not agreed or not known yet, only the operator sees. */
export const v349Adm = (): boolean => modAdmin() || meIsSuper();

export const sample = (text: Html): Html | false =>
  v349Adm() && html`<p class="k19s">${tag(html`SAMPLE`, 'gold')} ${text}</p>`;
