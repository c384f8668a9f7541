/*
 * Adds what is known of producer groups to two places: the marks on a listing's card and the block
 * under the head of a business page. Both read the list kept in groups.ts, so neither shows a
 * group until that has been read.
 */
import './groups.css';
import { providerOf } from '../../places/catalogue/providers';
import { v343Trust } from '../../places/catalogue/trust';
import type { FeedEntry } from '../../places/types';
import { type Block, putAfter } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { html } from '../../shell/markup';
import { serverText } from '../../shell/text/words';
import type { ExploreCard } from '../card/cards';
import { GROUPS, groupLine, groupOf } from './groups';

/** What a group offers says so on its card. */
export function groupMark(card: ExploreCard, entry: FeedEntry): ExploreCard | undefined {
  const group = groupOf(entry);
  // The group's mark goes before the marks that the card already has; without a group the result
  // is undefined.
  return group && { ...card, marks: [html`${serverText(group.label)}`, ...card.marks] };
}

/** Under the name of a business: which group it is, and why it can be trusted. */
export function groupAndTrust(blocks: Block[]): Block[] | undefined {
  if (XS.place?.kind !== 'shop') return undefined;
  const { id: slug } = XS.place;
  const group = GROUPS.list?.find(one => one.slug === slug);
  const trust = v343Trust(providerOf(slug));
  if (!group && !trust) return undefined;
  // The area is blanked here, leaving the kind of group and, above 0, its number of members.
  const markup = html`<div class="k13who">${group && html`<p><b>${groupLine({ ...group, area: '' })}</b>${group.note && html`<br>${group.note}`}</p>`}${
    trust && html`<p>${trust}</p>`
  }</div>`;
  return putAfter(blocks, 'head', { name: 'group and trust', markup });
}
