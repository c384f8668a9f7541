import { inArea } from '../feed/filter';
import { landingCalled } from './landings';
import { plain } from './letters';
import { meanings, otherWordFor } from './match';
import type { Indexed } from './word-index';

/** Whether something is, or leads, where it is wanted. */

export const IN_AREA = 12;

/** Whether one area lies in another, by both names. */
const lies = new Map<string, boolean>();

/** How well it answers an area that was named. */
export function areaScore({ area, name }: Indexed, asked: string): number {
  const both = `${area} in ${asked}`;
  let here = lies.get(both);
  if (here === undefined) {
    here = inArea(area, asked) || ` ${plain(area)} `.includes(` ${plain(asked)} `);
    lies.set(both, here);
  }
  // A boat "to Shela" leads there, wherever it starts.
  if (here || name.includes(`to ${plain(asked)}`)) return IN_AREA;
  return name.includes(plain(asked)) ? IN_AREA / 3 : 0;
}

/** What says where it leads leads nowhere else; a boat that is called by a jetty, or lies there, comes from it. */
export function leadsElsewhere({ name, group, area }: Indexed, bound?: string): boolean {
  if (!bound) return false;
  const [from, to] = name.split(' to ');
  const named = (text: string): boolean => text.split(' ').some(word => landingCalled(word) === bound);
  return to ? !named(to) : group === 'boats' && named(`${from} ${plain(area)}`);
}

export const leadsTo = ({ name }: Indexed, word: string): boolean => {
  const [, to] = name.split(' to ');
  return to?.split(' ').some(one => meanings(otherWordFor(word) ?? word).includes(one)) ?? false;
};
