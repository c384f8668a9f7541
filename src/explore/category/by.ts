/*
 * Builds two rows for the categories in which something is sold: one of makers, one of village
 * chips. Both group what `shown` holds for the page, put the largest group first and are left out
 * when fewer than two groups come up. `shown` must have been filled for the category before that,
 * as `v341Draw` does with `readShown`.
 */
import './by.css';
import { businessTap } from '../../places/card/card-taps';
import { v30Item } from '../../places/catalogue/find';
import { providerOf } from '../../places/catalogue/providers';
import { foldList } from '../../places/feed/folding';
import { groupBy } from '../../places/feed/group-by';
import type { CatalogueItem } from '../../places/types';
import { img } from '../../server/requests/api';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { v341H } from '../../shell/parts/section-head';
import { smallPhoto } from '../../shell/storage/light-copies';
import { v341Area } from './entry-facts';
import { shown } from './page-entries';
import { V341 } from './state';

/** In what is sold: who made it, and where. */

const SELLING = ['shop', 'mkt', 'farm', 'bsale'];
const MAKERS = 12;

const items = (): CatalogueItem[] => shown.all.flatMap(({ t, id }) => (t === 'item' && v30Item(id)) || []);

const byMost = <T>(groups: Map<string, T[]>): [name: string, all: T[]][] =>
  [...groups].sort(([, a], [, b]) => b.length - a.length);

function maker([slug, listings]: [slug: string, listings: CatalogueItem[]]): Html {
  const { name } = listings[0]!.shop!;
  const { logo, cover } = providerOf(slug) ?? {};
  const photo = logo || cover;
  // Spreading the name splits it by code points, so a first character made of two UTF-16 units is
  // not cut in half; an empty name gives a question mark.
  return html`<button ${tap(businessTap(slug))}><i>${[...name][0]?.toUpperCase() ?? '?'}${
    photo &&
    html`<img src="${smallPhoto(img(photo))}" alt="" loading="lazy" decoding="async" data-lost="remove">`
  }</i><b>${name}</b><small>${listings.length}</small></button>`;
}

export function byMaker(category: string): Html | false {
  if (!SELLING.includes(category)) return false;
  const makers = byMost(groupBy(items(), ({ shop }) => shop?.slug ?? ''));
  return (
    makers.length > 1 &&
    html`${v341H('By maker')}<div class="k15m hscroll">${makers.slice(0, MAKERS).map(maker)}</div>`
  );
}

export function byVillage(category: string): Html | false {
  if (!SELLING.includes(category)) return false;
  // The order counts single entries, while a chip shows the folded number: five listings that fold
  // into one still stand before three that stay three. The chosen chip passes an empty name, so a
  // second tap clears the area.
  const villages = byMost(groupBy(shown.all, v341Area));
  return (
    villages.length > 1 &&
    html`${v341H('By village')}<div class="chip-row wraps">${villages.map(
      ([name, all]) =>
        html`<button aria-pressed="${String(name === V341.area)}" ${tap(
          'chooseGroup',
          '',
          name === V341.area ? '' : name,
        )}>${name} <i>${foldList(all).length}</i></button>`,
    )}</div>`
  );
}
