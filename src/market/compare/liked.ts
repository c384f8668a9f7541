import { v30Item } from '../../places/catalogue/find';
import { V30 } from '../../places/state';
import type { CatalogueItem } from '../../places/types';
import { xXY } from '../../town/streets/distance';

/** The saved listings that are still offered, the newest first. */
const k31Liked = (): CatalogueItem[] =>
  V30.saved.filter(({ t }) => t === 'item').flatMap(({ id }) => v30Item(id) ?? []);

export const savedStays = (): CatalogueItem[] => k31Liked().filter(({ cat }) => cat === 'stay');

/** Those that have a place on the map. */
export const onMap = (): CatalogueItem[] => k31Liked().filter(item => xXY(item) !== null);
