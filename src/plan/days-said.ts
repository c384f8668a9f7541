import { V42 } from '../market/state';
import { kept } from '../server/account/kept';

/** The first and the last day in town. */
export interface Days {
  from: string;
  to: string;
}

/** The days that a planner was told last, also by whoever signs in after it. */
const said = kept<Days | null>('qz-days', null, (_, before) => before);

export const daysSaid = (): Days | null => said.get();

const search = (): Days => ({ from: V42.a, to: V42.b });
const sameDays = (one: Days, other?: Days): boolean => one.from === other?.from && one.to === other.to;

/** The search as it was then: it is older than what was said. */
let before: Days | undefined;

/** From now on all planners begin with these days. */
export function sayDays(days: Days): void {
  if (days.to <= days.from || sameDays(days, said.get() ?? undefined)) return;
  said.set(days);
  before = search();
}

/** The days that were searched for since. */
export const daysSearched = (): Days | undefined => (sameDays(search(), before) ? undefined : search());
