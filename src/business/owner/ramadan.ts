/*
 * Shows a sheet with the Ramadan dates, today's iftar and suhoor times and the shops that serve
 * food by day, and lets a business put itself on that list. v330Ram asks for the answer and page
 * draws it; with the 'run' right the sheet also gets the tick box of ownTick, whose change event
 * leads to saveRamadan. Saving does not redraw the sheet, so the list below the box stays as it
 * was fetched.
 */
import '../tools.css';
import { ofBusiness, workedOn } from '../../server/account/of-business';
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
export function v330Ram(of = workedOn()): Promise<void> | void {
  if (!SV.on) return void xOffline();
  return openPage<Ramadan>('ramadan', all => page(of, all));
}

/**
 * The dates need both from and to; with either one empty the sheet says that it isn't Ramadan. The
 * note in quiet, the tick box and the list do not depend on that.
 */
const page = (of: string, { from, to, iftar, suhoor_ends, quiet, open }: Ramadan): Html =>
  html`${sheetHead(html`🌙 Ramadan`, { sub: whichBusiness(of) })}${
    from && to
      ? html`<p class="x-text"><b>${html`Ramadan ${nice(from)} → ${nice(to)}`}</b> ${html`(expected — it starts with the moon)`}</p>${
          iftar && html`<p class="x-text">Iftar today about ${iftar} · suhoor ends ${suhoor_ends}</p>`
        }`
      : html`<p class="x-text">It isn’t Ramadan now.</p>`
  }<p class="mut">${serverText(quiet)}</p>${shopMay('run') && ownTick(of, open)}${
    open.length > 0 &&
    html`<h3>Open for food in the day</h3><ul class="bt-l">${open.map(
      ({ slug, name, area }) =>
        html`<li><button class="link" ${tap('openShop', slug)}>${name}</button><span>${area}</span></li>`,
    )}</ul>`
  }`;

/**
 * The box has no field of its own in the answer: it is ticked when the slug of this business is
 * among the open shops.
 */
const ownTick = (of: string, open: Ramadan['open']): Html =>
  html`<label class="check"><input type="checkbox" ${open.some(({ slug }) => slug === of) && html`checked`} ${on(
    'change',
    'saveRamadan',
    of,
    self,
  )}><span><b>We serve food in the daytime during Ramadan</b><br><small>Guests see you on the Ramadan list</small></span></label>`;

export async function saveRamadan(of: string, box: HTMLInputElement): Promise<void> {
  // The browser has already flipped the box when change fires, so this is the new wish, not the
  // old state.
  const open = box.checked;
  try {
    await api('PATCH', ofBusiness(of, 'provider/ramadan'), { open });
    toast(html`Saved`);
  } catch (error) {
    // Nothing was saved, so the box goes back. Setting checked from code fires no change event, so
    // this sends no second request.
    box.checked = !open;
    tell(error);
  }
}
