import { isChecked } from '../../server/papers';
import { withId } from '../../store/lists';
import type { Listing, Town } from '../../store/town';

/** The kind of the paper, and how everybody hears that it is missing. */
export const CONDUCT = 'good_conduct';
export const NEEDS_CONDUCT = 'Babysitters need a police good-conduct certificate';

/** Nobody looks after children without the certificate, whichever business offers it. */
export function lacksConduct(
  { businesses }: Town,
  { kind, business }: Pick<Listing, 'kind' | 'business'>,
): boolean {
  if (kind !== 'services.babysitter') return false;
  return !isChecked(withId(businesses, business)?.papers?.find(paper => paper.kind === CONDUCT));
}
