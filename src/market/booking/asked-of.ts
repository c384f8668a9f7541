import { isBrought } from '../../places/catalogue/buying';
import { countedBy, quantityOf } from '../../places/prices/price';
import { type HoursMeant, hoursMeant, isMeant } from '../../places/search/hours-meant';
import { plain } from '../../places/search/sentence/letters';
import type { CatalogueItem } from '../../places/types';
import { CHOSEN } from '../../places/visit';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { k26Bar } from '../../shell/parts/undo-bar';
import type { Variant } from '../state';
import { asksPeople } from './booked';

/** What a sentence said of the thing that it asked for, and of no other. */

const whenSaid = (item: CatalogueItem): HoursMeant =>
  hoursMeant({ ...CHOSEN.counted(item), due: dueBy(item) }, isBrought(item));

/** Those of some hours at which it was asked for. */
export function hoursSaid(item: CatalogueItem, offered?: readonly string[]): string[] {
  const meant = whenSaid(item);
  return offered ? offered.filter(at => isMeant(meant, at)) : meant.hours;
}

/** Work that has to be done by a day is begun on another one, and by an hour before it: the booking asks for that. */
export function dueBy(item: CatalogueItem): 'day' | 'hour' | undefined {
  const { day, due } = CHOSEN.counted(item);
  return item.cat === 'service' && (day || due === 'hour') ? due : undefined;
}

/**
 * The whole sentence, where something of it has no field in the booking: who sells, drives, carries or repairs reads it.
 * Without a field for its hour (`isTimed`) that is so, too.
 */
export function alsoSaid(item: CatalogueItem, isTimed = true): string {
  const { people = 1, hours, more, typed = '', unsure, day } = CHOSEN.counted(item);
  const isGoods = item.cat === 'shop';
  const isForEach =
    isGoods || item.cat === 'stay' || asksPeople(item) || quantityOf(item, { people: 2, named: true }) > 1;
  const { hours: when, part } = whenSaid(item);
  const lacks =
    more ||
    unsure ||
    dueBy(item) ||
    // Its shop says yes before anybody says when it is brought.
    (isGoods && item.bookType === 'request' && day) ||
    (!isForEach && people > 1) ||
    (hours && !isGoods && countedBy(item) !== 'hour') ||
    (!isTimed && (when.length > 0 || part));
  return lacks ? typed : '';
}

/**
 * The option of a thing that a sentence names, by what tells it from the others ("42" of "Size 42"); else the first that is
 * left.
 */
export function optionFor(options: readonly Variant[], said = ''): Variant | undefined {
  const left = options.filter(({ stock }) => stock !== 0);
  const names = options.map(({ name }) => plain(name).split(' '));
  const own = ({ name }: Variant): string | undefined =>
    plain(name)
      .split(' ')
      .findLast(word => options.length < 2 || !names.every(name => name.includes(word)));
  const words = plain(said).split(' ');
  const named = left.filter(option => words.includes(own(option) ?? ''));
  return named.length === 1 ? named[0] : left[0];
}

/** Whoever has bought something wants no more of it; what they named beside it is still to come. */
export function countedOff(item: CatalogueItem): void {
  const { counted } = CHOSEN;
  const { noun, others = [] } = counted(item);
  CHOSEN.counted = other => {
    const said = counted(other);
    return said.noun === noun ? {} : said;
  };
  const [next] = others;
  if (!next) return;
  const said = others.map(one => one.said).join(', ');
  const found = next.id ? call('openDetail', next.id) : call('xSearchOpen', said);
  k26Bar(html`You also wanted: ${said}`, 'Find it', () =>
    run([call('v30RClose'), call('closeSheet'), found]),
  );
}
