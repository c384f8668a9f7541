import type { CatalogueItem } from '../../places/types';
import type { PlanDay, PlanSlot } from '../boat-weather';
import type { DayPick } from '../my-days/types';

/** A listing as the day planner weighs it. */
export interface PlanEntry {
  /** The listing's app id. */
  key: string;
  it: CatalogueItem;
  /** Its search tab, and its group within that. */
  tab: string;
  sk: string;
  title: string;
  price: number;
  unit: string;
  img?: string;
  score: number;
}

export interface PlannedSlot extends PlanSlot {
  e: PlanEntry;
}

export interface PlannedDay extends Omit<PlanDay, 'slots'> {
  /** What the guest has picked for it. */
  picked: DayPick[];
  slots: PlannedSlot[];
}

export interface PlannedDays {
  /** Where to sleep. */
  stay?: PlanEntry;
  days: PlannedDay[];
}
