/*
 * Shows a shop's catalogue link with a switch that shares it or takes it back. Opening the tool
 * and moving the switch both end in a CatalogueFeed from the same path, and page draws the whole
 * panel from that answer, so switch, count and link agree with the server.
 */
import './feed.css';
import { needAccount } from '../../server/account/need-account';
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { toolOf } from '../../server/account/own-business';
import { settings } from '../../server/link/settings';
import { api } from '../../server/requests/api';
import { openTool } from '../../server/requests/open-tool';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { type Html, html } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { panelError } from '../../shell/panel/panel';
import { xOffline } from '../../shell/toast';
import type { CatalogueFeed } from './types';

/** One link under which a shop's other catalogues read its products. */

const path = (as: string): string => ofBusiness(as, 'provider/feed');

/** The link under which a shop's other catalogues read its products. */
export async function qzwFeed(as = workedOn()): Promise<void> {
  // Signal is checked before the account, so without it nothing is asked of the person but a
  // notice shows.
  if (!SV.on) return void xOffline();
  if (!needAccount(call('qzwFeed', as))) return;
  await openTool<CatalogueFeed>(toolOf('Instagram & WhatsApp catalogue', as), path(as), answer =>
    page(as, answer),
  );
}

/** Shares the link or takes it back. */
export async function fdSet(as: string, box: HTMLInputElement): Promise<void> {
  // Found before the request, because closest finds nothing once the box has been taken out of the
  // panel.
  const body = box.closest('#qzwB');
  // Stays locked until the answer, so two changes cannot overtake each other. After a success the
  // redraw brings a fresh box.
  box.disabled = true;
  try {
    const answer = await api<CatalogueFeed>('PATCH', path(as), { on: box.checked });
    draw(body, page(as, answer));
  } catch (error) {
    // The browser has flipped the box before this runs, so a refused change is flipped back:
    // switched on, checked is true and becomes false again.
    Object.assign(box, { disabled: false, checked: !box.checked });
    // The panel may have been closed or redrawn meanwhile; the error is shown in it only while the
    // box still stands in the document.
    tell(error, box.isConnected ? panelError : undefined);
  }
}

/**
 * The count shows whether or not the link is shared; the link and its instructions need a url in
 * the answer.
 */
const page = (as: string, { on: shared, url, count }: CatalogueFeed): Html =>
  html`<h2>Your products on Instagram and WhatsApp</h2><p class="mut">One link keeps your Instagram Shop, Facebook Shop and WhatsApp catalogue the same as Marhalo Zandrel — names, photos, prices, colours and sizes, and what is in stock. Meta reads it every day.</p><p>${count} live [product|products].</p><label class="check"><input type="checkbox" ${shared && 'checked'} ${on('change', 'fdSet', as, self)}><b>Share my catalogue link</b></label>${url && connect(url)}`;

/**
 * The button to the commerce manager appears only when the settings hold its address; the
 * instruction beside it stays either way.
 */
const connect = (url: string): Html =>
  html`<label class="field">Your catalogue link<input readonly value="${url}" ${tap('fdAll', self)}></label><button class="btn gold wide" ${tap(
    'qzwIcCopy',
    url,
    self,
  )}>Copy</button><section class="x-box"><h3>Connect it (10 minutes, once)</h3><ol class="fd-s"><li>${html`Open the commerce manager on the web, with the Facebook account of your business page.`} ${
    settings.commerce && html`<button class="link" ${tap('openExt', settings.commerce)}>Open it</button>`
  }</li><li>Create a catalogue (E-commerce) or open yours → Data sources → Data feed → Scheduled feed.</li><li>Paste the link above, choose every day, currency KES.</li><li>Instagram: Settings → Shopping → choose this catalogue. WhatsApp Business: Tools → Catalogue → connect the same catalogue from Commerce Manager.</li></ol><p class="mut">Meta reviews shops before Instagram Shopping shows; that is between you and Meta. Turning the switch off stops the link at once.</p></section>`;

export const fdAll = (field: HTMLInputElement): void => field.select();
