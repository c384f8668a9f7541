/*
 * Reads what a business needs for its Google profile and shows it in a sheet: the steps, a row for
 * each value that is filled in, then the photos. v330GKit passes the path and the drawing function
 * to ownerTool, and every row's button carries its value to v330Copy, so nothing has to be read
 * back from the page. Hours may come as one text or by day, and are made into one text before they
 * reach their row.
 */
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { whichBusiness } from '../../server/account/own-business';
import { settings } from '../../server/link/settings';
import { img } from '../../server/requests/api';
import { type Html, html, label } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { smallPhoto } from '../../shell/storage/light-copies';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import type { GoogleKit } from './extras-types';
import { ownerTool } from './tool';

/** Everything that a business copies into its profile on Google's map. */

const hoursText = (hours: GoogleKit['hours'] = ''): string =>
  typeof hours === 'string'
    ? hours
    : Object.entries(hours)
        .map(([day, times]) => `${day} ${typeof times === 'string' ? times : times.join('–')}`)
        .join(', ');

/**
 * An empty value gives false in place of a list item, so there is no row whose button would copy
 * nothing.
 */
const line = (name: Word, value: string): Html | false =>
  value !== '' &&
  html`<li><div><small>${label(name)}</small><b>${value}</b></div><button class="btn" ${tap('v330Copy', value)}>Copy</button></li>`;

/**
 * Without a pin the text is empty and its row drops out, and missing hours do the same through the
 * default in hoursText. Hours by day are joined: Mon with 08:00 and 17:00 and Fri with the text
 * closed become "Mon 08:00–17:00, Fri closed".
 */
const page = (of: string, { steps, pin, hours, photos, sync, ...kit }: GoogleKit): Html =>
  html`${sheetHead(html`🔎 Google Business kit`, { sub: whichBusiness(of) })}<ol class="bt-s">${steps.map(step => html`<li>${serverText(step)}</li>`)}</ol><ul class="bt-l">${[
    line('Name', kit.name),
    line('Category', kit.category),
    line('Description', kit.description),
    line('Phone', kit.phone),
    line('Website', kit.website),
    line('Area', kit.area),
    line('Pin', pin ? `${pin.lat}, ${pin.lng}` : ''),
    line('Hours', hoursText(hours)),
  ]}</ul>${
    photos.length > 0 &&
    html`<h3 class="bw-h">Photos</h3><div class="x-strip hscroll">${photos.map(
      photo =>
        html`<a href="${img(photo)}" target="_blank" rel="noopener" download aria-label="Photo"><img src="${smallPhoto(img(photo))}" alt="" loading="lazy" data-lost="remove"></a>`,
    )}</div>`
  }${
    settings.profiles &&
    html`<button class="btn gold wide" ${tap('openExt', settings.profiles)}>Open Google Business</button>`
  }<p class="mut">${serverText(sync)}</p>`;

/** What an owner needs for their profile on Google's map. */
export const v330GKit = (of = workedOn()): Promise<void> | void =>
  ownerTool<GoogleKit>(call('v330GKit'), ofBusiness(of, 'provider/google-kit'), kit => page(of, kit));

/**
 * A browser may refuse to write to the clipboard. The second callback takes that refusal and tells
 * the owner to copy by hand, so it does not end as a rejected promise.
 */
export const v330Copy = (text: string): Promise<void> =>
  navigator.clipboard.writeText(text).then(
    () => toast(html`Copied`),
    () => toast(html`Hold to copy`),
  );
