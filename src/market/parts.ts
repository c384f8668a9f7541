import '../shell/parts/steps.css';
import { atTable, comesToYou, unitText } from '../places/catalogue/buying';
import { knownRecord } from '../places/catalogue/item-record';
import { isShut } from '../places/catalogue/start-times';
import { v42Dated } from '../places/categories/sections';
import { noteOf } from '../places/orders/booking-note';
import { placeText } from '../places/orders/where-text';
import { theStay } from '../places/the-stay';
import type { CatalogueItem } from '../places/types';
import { type Html, html } from '../shell/markup';
import { field } from '../shell/parts/form';
import { money0 } from '../shell/text/money';
import { joined } from '../shell/text/text';
import { mixedText } from '../shell/text/words';
import { v346IsKitchen } from './food/kitchens';
import type { CartLine } from './types';

export { leastNote } from '../places/prices/first-sum';

/** Pieces that cart, booking and checkout share. */

/** What is had on a day of its own; a kitchen's meals get theirs in its box. */
export const hasDay = (item: CatalogueItem): boolean => v42Dated(item) && !v346IsKitchen(item);

/** Bookings need a day before they are paid, and so does a table; a meal that is brought may do without. */
export const needsDay = (item: CatalogueItem): boolean =>
  v42Dated(item) && (item.cat !== 'food' || atTable(item));

/** Somebody comes for it who does not know yet where to. */
export const lacksPlace = ({ place }: CartLine, item: CatalogueItem): boolean =>
  comesToYou(knownRecord(item)) && !place?.trim();

/** Where somebody comes to the guest: to their house, unless they name another place. */
export const placeField = (): Html =>
  field('text', 'place', 'Where to come', {
    value: theStay()?.name,
    placeholder: 'House, lane, door',
    more: html`maxlength="120" autocomplete="street-address"`,
  });

/** How many people a room or house has beds for. */
export const sleeps = ({ guests }: CatalogueItem): Html | false =>
  guests !== undefined && html`${guests} [guest|guests]`;

/** Why none of its hours is left on a day. */
export const noHours = (item: CatalogueItem, day: string): Html =>
  isShut(item, day) ? html`Closed that day` : html`Too late that day`;

/** Who sells a listing, where its own name does not say that already. */
export const whose = ({ name, shop }: CatalogueItem): string | false =>
  shop !== undefined && shop.name !== name && shop.name;

/** The same, and for what its price is: `each`, where a sum stands beside it. */
export const soldBy = (item: CatalogueItem, named = true, each = 0): string => {
  const { unit } = item;
  return joined(named && whose(item), unit && (each ? `${money0(each)} ${unitText(unit)}` : unitText(unit)));
};

/** What the business reads of a line, as its guest reads it: translated, and with its days said as days. */
export const told = (line: CartLine): string =>
  mixedText(
    noteOf({ ...line, place: placeText(line.place), asked: undefined, note: joined(line.asked, line.note) }),
  );
