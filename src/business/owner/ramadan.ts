import '../tools.css';
import { whichBusiness } from '../../server/account/own-business';
import { shopMay } from '../../server/account/rights';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { nice } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { serverText } from '../../shell/text/words';
import { toast, xOffline } from '../../shell/toast';
import type { Ramadan } from './extras-types';

/** Ramadan in the town, for guests and for businesses that serve them by day. */

/** What changes for a business in Ramadan. */
export function v330Ram(): Promise<void> | void {
  if (!SV.on) return void xOffline();
  return openPage<Ramadan>('ramadan', page);
}

const page = ({ from, to, iftar, suhoor_ends, quiet, open }: Ramadan): Html =>
  html`${sheetHead(html`🌙 Ramadan`, { sub: whichBusiness() })}${
    from && to
      ? html`<p class="x-text"><b>${html`Ramadan ${nice(from)} → ${nice(to)}`}</b> ${html`(expected — it starts with the moon)`}</p>${
          iftar && html`<p class="x-text">Iftar today about ${iftar} · suhoor ends ${suhoor_ends}</p>`
        }`
      : html`<p class="x-text">It isn’t Ramadan now.</p>`
  }<p class="mut">${serverText(quiet)}</p>${shopMay('run') && ownTick(open)}${
    open.length > 0 &&
    html`<h3>Open for food in the day</h3><ul class="bt-l">${open.map(
      ({ slug, name, area }) =>
        html`<li><button class="link" ${tap('openShop', slug)}>${name}</button><span>${area}</span></li>`,
    )}</ul>`
  }`;

const ownTick = (open: Ramadan['open']): Html =>
  html`<label class="check"><input type="checkbox" ${open.some(({ slug }) => slug === SV.shop!.slug) && html`checked`} ${on(
    'change',
    'saveRamadan',
    self,
  )}><span><b>We serve food in the daytime during Ramadan</b><br><small>Guests see you on the Ramadan list</small></span></label>`;

export async function saveRamadan(box: HTMLInputElement): Promise<void> {
  const open = box.checked;
  try {
    await api('PATCH', 'provider/ramadan', { open });
    toast(html`Saved`);
  } catch (error) {
    box.checked = !open;
    tell(error);
  }
}
