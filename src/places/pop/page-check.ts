/*
 * Rates how complete the page of a listing is and draws the result. The counts come from the
 * server for the team and the owner; each rule turns them into a line with a passed flag, and the
 * share of passed lines is the score above the list.
 */
import { meIsTeam, ownsShop } from '../../server/account/rights';
import { api } from '../../server/requests/api';
import { type Html, html } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { tag } from '../../shell/parts/parts';
import type { CatalogueItem, PageCheck } from '../types';

/** How complete the page of a listing is; none for guests. */
export async function k31Check({ srvId, shop }: CatalogueItem): Promise<PageCheck | undefined> {
  if (!srvId || !(meIsTeam() || ownsShop(shop?.slug))) return undefined;
  return api<PageCheck>('GET', `items/${srvId}/check`).catch(() => undefined);
}

/**
 * Captions are asked for three pictures at most: 5 photos need 3 captions, 2 photos need 2.
 * Without photos the minimum is 0, so caps > 0 keeps an empty page from passing.
 */
const checks = (
  { photos, need, caps, amenities, know, priced }: PageCheck,
  item: CatalogueItem,
): [passed: boolean, text: Html][] => [
  [
    photos >= need,
    photos >= need
      ? html`${photos} [photo|photos]`
      : html`${photos} [photo|photos], add ${need - photos} more`,
  ],
  [caps > 0 && caps >= Math.min(photos, 3), html`${caps} [caption|captions]`],
  [amenities > 0, amenities ? html`${amenities} [highlight|highlights]` : html`no highlights`],
  [know > 0, know ? html`Good to know set` : html`no Good to know`],
  [priced, priced ? html`price set` : html`no price yet`],
  [!item.wet, item.wet ? html`the pin is in the water: move it` : html`pin on the map`],
];

export function checkBox(check: PageCheck, item: CatalogueItem): Html {
  const all = checks(check, item);
  // The six lines weigh the same: five passed give 83, and 100 takes all six.
  const score = Math.round((100 * all.filter(([passed]) => passed).length) / all.length);
  return html`<section class="x-aside k31c ${score === 100 && 'whole'}"><h3>Page check ${tag(
    ownsShop(item.shop?.slug) ? html`your listing` : html`team`,
  )}</h3><progress max="100" value="${score}" aria-label="Page score"></progress><p>Page score ${score}%</p><ul>${all.map(
    ([passed, text]) => html`<li class="${passed && 'good'}">${passed ? '✓' : '•'} ${text}</li>`,
  )}</ul><button class="btn wide" ${tap(call('k30PopClose'), call('qzwOpen', { id: item.srvId }))}>Fix it in the editor</button></section>`;
}
