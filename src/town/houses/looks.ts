import { provider } from '../../shell/hooks';
import type { Building, BuildingLook } from '../types';

/** What is known about a building or a lane, by its id. */
export const lookFor = provider((_id: string): BuildingLook | undefined => undefined);

/** Square metres in a square map unit. */
const SQUARE_METRES = 1947;

/** The ground that a house covers, in square metres. */
export const footprintOf = ({ area }: Pick<Building, 'area'>): number => area * SQUARE_METRES;

const GARDEN_FROM = 140;

/** Whether a house has a courtyard garden: larger ones do, unless somebody knows better. */
export const hasGarden = (look: BuildingLook, footprint: number): boolean =>
  look.garden ?? footprint > GARDEN_FROM;
