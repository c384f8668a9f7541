import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { storedJson } from '../../shell/storage/stored';
import { serverText } from '../../shell/text/words';
import type { BusinessCategory, ServerCategory } from '../types';
import { QZ_CATS0 } from './business-category-table';

const kept = storedJson<BusinessCategory[]>('qz-cats', []);

/** The categories in use: those of the server, once it has told them. */
export let QZ_CATS: readonly BusinessCategory[] = usable(kept.get()) ?? QZ_CATS0;

function usable(list: unknown): BusinessCategory[] | undefined {
  return Array.isArray(list) && list.length > 0 && list.every(row => Array.isArray(row?.[3]))
    ? list
    : undefined;
}

export async function qzCatsLoad(): Promise<void> {
  if (!SV.on) return;
  const list = await api<ServerCategory[]>('GET', 'categories').catch(() => []);
  const rows = usable(list.map(({ key, emoji, name, types }) => [key, emoji, name, types]));
  if (!rows) return;
  QZ_CATS = rows;
  kept.set(rows);
}

/** What a category is called, in the language of the app. */
export const categoryName = (category: string): string =>
  serverText(QZ_CATS.find(([key]) => key === category)?.[2] ?? category);
