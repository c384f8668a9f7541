/*
 * Lets a signed-in person pause a business for 1 to 90 days and read back which ones are paused.
 * Pauses lie in `town.pauses`; an expired one is not removed but skipped on reading.
 */
import type { PausedSellers } from '../../../src/places/hidden/types';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { text, whole } from '../../asking/fields';
import { tellOwners, toStudio } from '../../me/notes/notes';

declare module '../../store/town' {
  interface Town {
    /**
     * Absent until somebody pauses a business, so readers fall back to an empty list.
     */
    pauses?: Pause[];
  }
}

/** Somebody wants to see nothing of a business for a while. */
interface Pause {
  person: number;
  business: number;
  until: number;
  reason: string;
}

const DAY = 86_400_000;

export const pauseRoutes: Routes = {
  'POST mute': ask => {
    const { town, body } = ask;
    const { id: person } = signedIn(ask);
    const id = whole(body, 'provider_id', 1, Number.MAX_SAFE_INTEGER);
    const business = town.businesses.find(one => one.id === id);
    if (!business) return refuse(404, 'This business is not here any more');
    const days = whole(body, 'days', 1, 90);
    const reason = text(body, 'reason');
    // Leaves out the earlier pause of the same person and business, so the new one replaces it: 30
    // days followed by 2 days ends in 2 days from now.
    const others = (town.pauses ?? []).filter(one => one.person !== person || one.business !== id);
    town.pauses = [...others, { person, business: id, until: Date.now() + days * DAY, reason }];
    // Who it is stays between them and the town.
    if (reason)
      tellOwners(
        town,
        business,
        'A guest has paused your business for a while',
        reason,
        toStudio(business, 'profile'),
      );
  },
  'GET me/muted': (ask): PausedSellers => {
    const { id } = signedIn(ask);
    const paused = (ask.town.pauses ?? []).filter(({ person, until }) => person === id && until > Date.now());
    // This `id` is the business's and hides the person's `id` above.
    const slugs = ask.town.businesses.filter(({ id }) => paused.some(({ business }) => business === id));
    return { slugs: slugs.map(({ slug }) => slug) };
  },
};
