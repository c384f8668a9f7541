/*
 * Lists live businesses that are groups, with the listings they have on sale, and lets a
 * business's owners or the team set what kind of group it is. The group sits on the business
 * itself, so a business without one drops out of the list.
 */
import type { GroupKind, ProducerGroup } from '../../../src/explore/types';
import { allowed, team } from '../../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { oneOf, text, typedWhole } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import { onSale } from '../../places/on-sale';
import type { Business } from '../../store/town';

declare module '../../store/town' {
  interface Business {
    /** It is a group of people who sell together. */
    group?: Pick<ProducerGroup, 'group' | 'members' | 'note'>;
  }
}

const LABEL: Record<GroupKind, string> = {
  women: 'Women’s group',
  youth: 'Youth group',
  coop: 'Co-operative',
};

/** Women's groups, youth groups and co-operatives. */
export const groupRoutes: Routes = {
  'GET groups': ({ town }): ProducerGroup[] =>
    town.businesses
      .filter(({ status }) => status === 'live')
      .flatMap(({ id, slug, name, area, group }) =>
        group
          ? {
              ...marked({ slug, name, area, ...group }, group),
              label: LABEL[group.group],
              items: town.items
                .filter(item => item.business === id && onSale(town, item))
                .map(item => item.id),
            }
          : [],
      ),
  'POST providers/:slug/group': ask => {
    const business = ownOrTeam(ask);
    const group = oneOf(ask.body, 'group', ['', 'women', 'youth', 'coop']);
    // An empty text means that the number is not told; anything else must be a whole number from 1
    // to 100,000.
    const members = text(ask.body, 'members') ? typedWhole(ask.body, 'members', 1, 100_000) : undefined;
    const note = text(ask.body, 'note');
    const known = business.group;
    // The first entry for a business may come without a mark, as there is nothing to overwrite.
    // When a mark does come, a missing group is compared as empty fields.
    if (known || ask.body.mark) stillAs(ask.body, known ?? { group: '', members: '', note: '' });
    // An empty kind takes the group away, together with its members and note.
    business.group = group ? { group, members, note } : undefined;
  },
};

/** The business that the path names, for those who run it and for the team. */
function ownOrTeam(ask: Ask): Business {
  const { id } = signedIn(ask);
  const business = ask.town.businesses.find(({ slug }) => slug === ask.params.slug);
  // An unknown slug has no owners, so this asks for the team's right first; the 404 below is
  // reached by the team alone.
  if (!business?.owners.includes(id)) allowed(ask, team);
  return business ?? refuse(404, 'This business is not here any more');
}
