import { toListing } from '../me/notes/notes';
import { withId } from '../store/lists';
import type { Listing, Town } from '../store/town';
import { ofBusiness, untilSeen, type Waiting } from '../store/waiting';

/** What its business has to see to, and the step of the listing in which it does. */
export type AboutListing = Pick<Waiting, 'kind' | 'remind'> & Partial<Waiting> & { step: number };

/** Something of a listing that its business has to see to. */
export function listingWaits(
  town: Town,
  { id, title, business }: Listing,
  { step, ...about }: AboutListing,
): Waiting {
  const owned = withId(town.businesses, business);
  return untilSeen({
    ...ofBusiness(owned),
    code: id,
    person: 0,
    what: title,
    asked: owned?.owners,
    by: owned,
    work: toListing({ id }, step),
    ...about,
  });
}
