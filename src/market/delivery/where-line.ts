import { atTable } from '../../places/catalogue/buying';
import { comesBy } from '../../places/catalogue/ways-to-get';
import { whereText } from '../../places/orders/where-text';
import type { WhereTo } from '../../places/orders/where-to';
import { joined } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';
import { knownSea } from '../../town/boats/known-sea';
import { wayThen } from '../../town/boats/way-then';
import { isMeal, isShop, type Shown } from '../cart/cart';
import { needsYes } from '../cart/paid-now';
import { chosenPlace, V337 } from './delivery';

/** Where a line of the cart goes, as far as it was said. */
function whereOf(shown: Shown): WhereTo | undefined {
  const { line, item } = shown;
  const there = joined(item.shop?.name, item.area);
  if (line.trip) return undefined;
  if (atTable(item)) return { at: 'table', text: there };
  if (!isShop(shown)) return undefined;
  if (!isMeal(shown) && (V337.dl.how === 'pickup' || !comesBy(item, 'carried')))
    return { at: 'shop', text: there };
  const place = chosenPlace();
  return { at: 'place', text: place ? place.title : V337.dl.text };
}

/** The same in words, or how its guests get there. What its shop is asked for first, or makes first, is sent nowhere yet. */
export function whereLine(shown: Shown): string {
  const { item } = shown;
  if (item.mto)
    return joined(
      k29T('Made to order, so it takes a few days'),
      k29T('You read when it is ready to be fetched or brought'),
    );
  if (isShop(shown) && needsYes()(shown)) return k29T('You say where it goes when you pay');
  return joined(whereText(whereOf(shown)), wayThen(item, shown.line.date, knownSea));
}
