import { momentary } from '../accounts/momentary';
import type { Town } from './town';

const answers = momentary<unknown>();

/** What is long to find and the same for everybody: it is found once, until the town changes or is looked after. */
export function lately<T>(town: Town, name: string, find: () => T): T {
  const known = answers(town);
  if (!known.has(name)) known.set(name, find());
  return known.get(name) as T;
}

export const changed = (town: Town): void => answers(town).clear();
