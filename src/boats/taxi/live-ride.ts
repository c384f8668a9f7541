import type { MeRow } from '../../me/types';
import { html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { isActive, ownRide } from './ride';
import { told } from './ride-words';

/** The ride under way, first among what is booked. */
export function withRide(rows: MeRow[]): MeRow[] {
  const ride = ownRide();
  if (!isActive(ride)) return rows;
  return [
    { icon: '⛵', title: html`Boat on its way`, action: call('btRideView'), sub: told(ride).title },
    ...rows,
  ];
}
