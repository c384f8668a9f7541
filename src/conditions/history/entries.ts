import { v334Load } from '../../places/heritage/load';
import { V334 } from '../../places/heritage/state';
import type { HeritageSite } from '../../places/heritage/types';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { storedJson } from '../../shell/storage/stored';
import type { HistoryEntry, HistoryPhoto, TownBook } from './types';

/** The history of the town as the phone has it. */

const kept = storedJson<HistoryEntry[]>('qz36', []);

export const K36 = {
  H: undefined as TownBook | undefined,
  /** For whom it was read: the team sees more than others. */
  by: undefined as number | undefined,
  /** The timeline shows the stories of each period too. */
  all: false,
};

/** The book as it was read last; without signal the one that the phone kept. */
export function historyBook(): TownBook {
  if (!K36.H || K36.by !== SV.user?.id) Object.assign(K36, { H: { periods: kept.get() }, by: SV.user?.id });
  return K36.H!;
}

const approved = (entries: readonly HistoryEntry[] = []): HistoryEntry[] =>
  entries.filter(({ status }) => status === 'ok');

/** Reads the book anew, and the sites that it tells of. The phone keeps what everybody may see. */
export async function k36Load(): Promise<TownBook> {
  const [book] = await Promise.all([
    api<TownBook>('GET', 'history').catch(() => undefined),
    V334.sites?.length ? undefined : v334Load(),
  ]);
  if (book) {
    Object.assign(K36, { H: book, by: SV.user?.id });
    kept.set(approved(book.periods).map(period => ({ ...period, entries: approved(period.entries) })));
  }
  return historyBook();
}

/** All periods and stories in reading order. */
export const k36All = (): HistoryEntry[] =>
  historyBook().periods.flatMap(period => [period, ...(period.entries ?? [])]);

export const k36By = (slug: string): HistoryEntry | undefined => k36All().find(entry => entry.slug === slug);

export const k36Site = (slug?: string): HeritageSite | undefined =>
  V334.sites?.find(site => site.slug === slug);

/** Its pictures; else the one of its site. */
export function picturesOf({ photos, site }: HistoryEntry): HistoryPhoto[] {
  const photo = k36Site(site)?.photo;
  return photos.length || !photo ? photos : [photo];
}

export const k36Pic = (entry: HistoryEntry): HistoryPhoto | undefined => picturesOf(entry)[0];

/** What of the town's listings continues the tradition that an entry tells of. */
export function continues({ shop }: HistoryEntry): (text: string) => boolean {
  try {
    const pattern = shop ? new RegExp(shop, 'i') : undefined;
    return text => pattern?.test(text) ?? false;
  } catch {
    return () => false;
  }
}
