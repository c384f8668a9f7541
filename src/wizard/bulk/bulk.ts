import './bulk.css';
import { needAccount } from '../../server/account/need-account';
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { toolOf } from '../../server/account/own-business';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { html, nothing } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { qzwPanel, removePanel } from '../../shell/panel/panel';
import { notLoaded } from '../../shell/parts/parts';
import { xOffline } from '../../shell/toast';
import { qzwCatalog, qzwHealth } from '../catalog';
import { findPhotos, photosChanged } from '../media/chosen';
import { setSession } from '../state';
import { photosFor, photosTab } from './photos';
import { sheetTab } from './sheet';
import { BK, type Bulk, setBulk } from './state';
import { saveLeft, showRows } from './table';
import type { BulkRow } from './types';

/** A shop puts many products on sale at once: out of photos or a sheet, then checked and published in one table. */

/** `back` is the product whose steps were open: the table shows it again, and nothing that was chosen is lost. */
export async function qzwBulk(as = workedOn(), back?: number): Promise<void> {
  if (!SV.on) return void xOffline();
  if (!needAccount(call('qzwBulk', as))) return;
  setSession(null);
  const { map = {}, unticked = new Set<number>() } = (back && BK()) || {};
  const photos = photosFor(as);
  const at: Bulk = { as, tab: back ? 'table' : 'photos', photos, map, unticked, rows: [], says: new Map() };
  setBulk(at);
  const body = qzwPanel(toolOf('Add many products', as), nothing, close);
  draw(body, html`<p class="mut" role="status">Opening…</p>`);
  const [rows] = await Promise.all([
    api<BulkRow[]>('GET', ofBusiness(as, 'wiz/bulk')).catch((error: Error) => error),
    qzwCatalog().catch(() => {}),
    qzwHealth(as),
    findPhotos(photos),
  ]);
  if (!body.isConnected) return;
  // Who does not see what is there already adds it once more.
  if (rows instanceof Error) return draw(body, notLoaded(rows, call('qzwBulk', as, back)));
  at.rows = rows;
  draw(
    body,
    html`<section id="bkPhotos">${photosTab(at)}</section><section id="bkSheet">${sheetTab(at)}</section><section id="bkTable"></section>`,
  );
  showRows(at);
  photosChanged(photos);
  saveLeft(at);
  if (back) $(`bu-${back}`)?.scrollIntoView({ block: 'center' });
}

function close(): void {
  setBulk();
  removePanel();
}
