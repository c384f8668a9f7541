import { bookable } from '../../places/catalogue/buying';
import { DB } from '../../places/catalogue/db';
import { readTaken, whyTaken } from '../../places/catalogue/start-times';
import { countedBy } from '../../places/prices/price';
import { proposedFor } from '../../places/proposed';
import type { CatalogueItem } from '../../places/types';
import { howManyCome, howManyFit, placesOf, whyTooFew } from '../../places/who-comes';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { drawBooking } from '../seats/sea-trip';
import { V42 } from '../state';
import { bookedDays, comes, fewerFit, helpersAlong } from './booked';

/** More people come than fit: said where they are counted, with what to do instead. */

/** The boats that do the same and are known to take them all, the cheapest first. */
function larger(item: CatalogueItem): CatalogueItem[] {
  const isAlike = (one: CatalogueItem): boolean =>
    one.id !== item.id && one.exp === item.exp && countedBy(one) === countedBy(item) && bookable(one);
  const says = (one: CatalogueItem): boolean =>
    Number.isFinite(howManyFit(one)) && (!helpersAlong() || !!one.helpersFree);
  return proposedFor(
    DB.items.filter(one => isAlike(one) && says(one)),
    { people: howManyCome(item, comes(item)) },
  );
}

/** The first of them that others have left free on the chosen days. */
function freeOne(item: CatalogueItem): CatalogueItem | undefined {
  const { bk } = V42;
  const boats = larger(item);
  const wishes = boats.flatMap(one =>
    bookedDays().map(day => ({ item: one, qty: placesOf(one, comes(item)), day })),
  );
  void readTaken(wishes).then(isNew => isNew && drawBooking(bk));
  return boats.find(one => !wishes.some(wish => wish.item === one && whyTaken(one, wish.day)));
}

export function tooManyNote(item: CatalogueItem): Html | false {
  const fit = fewerFit(item);
  if (fit === undefined) return false;
  const next = item.exp && freeOne(item);
  return html`<p class="ck-e" role="status">${whyTooFew(item, comes(item), fit)}</p>${
    next &&
    html`<button type="button" class="btn wide" ${tap('takeLarger', next.id)}>${next.name} · ${html`up to ${howManyFit(next)} people`}</button>`
  }`;
}
