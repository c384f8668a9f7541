import type { CatalogueItem } from '../../places/types';
import { api } from '../../server/requests/api';
import type { Word } from '../../words';
import { V316 } from '../state';

/** The filters of the search: a key, its label, and whether a listing passes. */
export const V42_F: [key: string, label: Word, passes: (item: CatalogueItem) => boolean][] = [
  ['access', 'Easy access', ({ srvId }) => srvId !== undefined && V316.acc.has(srvId)],
];

/** Learns which listings can be reached and used without steps. */
export async function readAccess(): Promise<void> {
  const { items = {} } = await api<{ items?: Record<string, { access?: string[] }> }>('GET', 'badges').catch(
    () => ({ items: {} }),
  );
  const easy = Object.entries(items).filter(([, { access }]) => access?.length);
  V316.acc = new Set(easy.map(([id]) => Number(id)));
}
