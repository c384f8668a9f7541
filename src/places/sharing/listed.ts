import { openExt } from '../../server/link/outside';
import { call, run } from '../../shell/operations-table';
import { itemBySrv } from '../catalogue/find';
import { webBase } from './links';

/** Opens a listing by its server id: in the app when the catalogue knows it, else its page on the web. */
export function openListed(id: number): void {
  const item = itemBySrv(id);
  if (item) void run([call('closeSheet'), call('v42Open', item.id)]);
  else openExt(`${webBase()}/i/${id}`);
}
