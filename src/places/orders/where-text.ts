import { k29T, wholeText } from '../../shell/text/words';
import { MY_POSITION, type WhereTo } from './where-to';

/** A place as it is written for a business, in the words of whoever reads it here. */
export function placeText(place = ''): string {
  const here = `${MY_POSITION}: `;
  return place.startsWith(here) ? k29T('My position: {1}', place.slice(here.length)) : wholeText(place);
}

/** Whether a thing is brought, fetched or eaten where it is cooked: in the same words in the cart, above "Pay" and on the receipt. */
export function whereText(where?: WhereTo, comes = false): string {
  if (!where) return '';
  const { at, text = '' } = where;
  if (at === 'asked') return k29T(comes ? 'Say where to come' : 'Say where it goes');
  if (at === 'shop') return k29T('You collect it: {1}', text);
  if (at === 'table') return k29T('You eat it there: {1}', text);
  return text ? k29T('Brought to {1}', placeText(text)) : k29T('Brought to you');
}
