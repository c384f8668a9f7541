import { items, shelaMap } from '../../data/catalogue';
import { DB } from './db';

/** Puts the packaged catalogue in place, before anything is drawn and before the server answers. */
export function loadCatalogue(): void {
  DB.items = items.map(row => ({ ...row }));
  DB.shelaMap = shelaMap.map(row => ({ ...row }));
}
