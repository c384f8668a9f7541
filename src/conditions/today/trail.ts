/*
 * Ties the stored pieces of the trail together and reads them as one `GuestProgress`.
 */
import { storedJson } from '../../shell/storage/stored';
import { home } from '../../town/walking/staying';
import type { GuestProgress } from './types';

/** The guest's own trail through the town, as this phone keeps it. */
export const trail = {
  stamps: storedJson<GuestProgress['stamps']>('qz-stamps', {}),
  taste: storedJson<GuestProgress['taste']>('qz-taste', {}),
  home,
  walked: storedJson('qz-walked', 0),
  hunts: storedJson<GuestProgress['hunts']>('qz-hunts', {}),
};

/**
 * `k21Sync` compares this as JSON text, so the order of the fields counts. Stored metres may have
 * fractions: 10.6 is given as 11.
 */
export const k21Local = (): GuestProgress => ({
  stamps: trail.stamps.get(),
  taste: trail.taste.get(),
  home: trail.home.get(),
  walked: Math.round(trail.walked.get()),
  hunts: trail.hunts.get(),
});
