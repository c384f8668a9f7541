import type { ListingDraft, ListingStatus } from '../types';

/** The rooms, packages, menus or options of a listing, and what a new one can be. */
export interface UnitsAnswer {
  /** The section of the listing that they belong to. */
  section: string;
  units: Unit[];
  presets: UnitPreset[];
}

export interface Unit {
  id: number;
  title: string;
  photos: string[];
  /** Whole shillings. */
  price: number;
  unit: string;
  status: ListingStatus;
}

export interface UnitPreset {
  tag: string;
  label: string;
}

export interface AddedUnit {
  item: ListingDraft;
  status: 'live' | 'pending' | 'owner' | 'draft';
}
