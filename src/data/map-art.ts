import type { MapArt } from '../map/types';

/**
 * Drawings in place of what the map paints: "bld_" and its id for a house, the id of a plant, any other name for
 * something more.
 */
export const QZ_ART: Record<string, MapArt> = {};
