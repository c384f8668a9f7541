import { bookable } from '../../places/catalogue/buying';
import { DB } from '../../places/catalogue/db';
import { countedBy } from '../../places/prices/price';
import type { CatalogueItem } from '../../places/types';
import { howManyCome, howManyFit, whyTooFew } from '../../places/who-comes';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { comes, fewerFit } from './booked';

/** More people come than fit: said where they are counted, with what to do instead. */

/** The cheapest boat that does the same and takes them all. */
function larger(item: CatalogueItem, people: number): CatalogueItem | undefined {
  const isAlike = (one: CatalogueItem): boolean =>
    one.id !== item.id && one.exp === item.exp && countedBy(one) === countedBy(item) && bookable(one);
  return DB.items
    .filter(one => isAlike(one) && people <= howManyFit(one))
    .sort((one, other) => one.price - other.price)[0];
}

export function tooManyNote(item: CatalogueItem): Html | false {
  const fit = fewerFit(item);
  if (fit === undefined) return false;
  const next = item.exp && larger(item, howManyCome(item, comes(item)));
  return html`<p class="ck-e" role="status">${whyTooFew(item, comes(item), fit)}</p>${
    next &&
    html`<button type="button" class="btn wide" ${tap('takeLarger', next.id)}>${next.name} · ${html`up to ${howManyFit(next)} people`}</button>`
  }`;
}
