import type { Word } from '../../words';
import { storedJson } from '../storage/stored';
import { type QuickSection, type QuickTile, quickSections } from './sections';

/** Which tiles stand first: those that the person has chosen, else those that are used most. */

/** So many stand first, and so many may be chosen. */
export const V35_QN = 15;

/** The order until something has been used. Some tiles are there on their days only. */
const V35_Q8: Word[] = [
  'Festival',
  'Boat taxi',
  'Sail',
  'Sunset sail',
  'Hire a boat',
  'Walk me',
  'Prayer times',
  'Sunset',
  'Events',
  'Fresh fish',
  'Shop Zandrel',
  'Services',
  'Culture',
  'Emergency',
  'WhatsApp us',
  'Offline map',
];

/** How often each tile was tapped. */
const uses = storedJson<Record<string, number>>('qz35-quse', {});
/** The chosen tiles in their order; none until the person has chosen. */
export const chosen = storedJson<string[] | null>('qz35-qpick', null);

/** 1 while the long list is shown. */
export const unfolded = storedJson<number>('qz35-qall', 0);

const usesOf = (counts: Record<string, number>, name: string): number => Number(counts[name]) || 0;

export function countUse(name: string): void {
  const counts = uses.get();
  uses.set({ ...counts, [name]: usesOf(counts, name) + 1 });
}

/** The sections that have something to show. */
export const sectionsNow = (): QuickSection[] =>
  quickSections().filter(({ tiles, more }) => tiles.length > 0 || more);

/** The tiles of the long list by their names, each once. */
export function v35Tiles(sections = sectionsNow()): Map<string, QuickTile> {
  const tiles = new Map<string, QuickTile>();
  for (const tile of sections.filter(({ place }) => !place).flatMap(section => section.tiles))
    if (!tiles.has(tile.name)) tiles.set(tile.name, tile);
  return tiles;
}

const FAR = 99;
const place = (name: string): number => (V35_Q8.indexOf(name as Word) + 1 || FAR + 1) - 1;

/** The names of the tiles that stand first. */
export function v35QNames(tiles: Map<string, QuickTile>): string[] {
  const own = chosen.get();
  const kept = Array.isArray(own) ? own.filter(name => tiles.has(name)) : [];
  if (kept.length) return kept.slice(0, V35_QN);
  const counts = uses.get();
  return [...tiles.keys()]
    .filter(name => usesOf(counts, name) > 0 || place(name) < FAR)
    .sort((a, b) => usesOf(counts, b) - usesOf(counts, a) || place(a) - place(b))
    .slice(0, V35_QN);
}

/** Whether the order is the person's own by now. */
export const isOwn = (tiles: Map<string, QuickTile>): boolean => {
  const counts = uses.get();
  return (
    Array.isArray(chosen.get()) || [...tiles.keys()].filter(name => usesOf(counts, name) > 0).length >= 3
  );
};
