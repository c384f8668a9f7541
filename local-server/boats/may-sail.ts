import { ranOut } from '../server/papers';
import type { Town } from '../store/town';
import { captainsOn } from './captains/sailors';
import { type KeptBoat, REGISTRATION } from './kept-boats';

/**
 * Without a registration, or anybody on board whose licence counts, a boat takes no new guests. Who has booked before keeps
 * the booking: papers are renewed within days.
 */
export function mayTakeGuests(town: Town, boat: KeptBoat): boolean {
  const captains = captainsOn(town, boat);
  const isLicensed = !captains.length || captains.some(({ papers }) => !ranOut(papers, 'licence'));
  return isLicensed && !ranOut(boat.papers, REGISTRATION);
}
