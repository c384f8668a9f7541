import type { CalendarPick } from '../../shell/calendar/calendar';
import type { PlannedDays } from './types';

/** The dates planner, as long as the app is open. */
export const V44P = {
  /** The chosen days. */
  pick: null as CalendarPick | null,
  /** Other ideas for the same days: one more each time. */
  shift: 0,
  /** Which day gives its boat trips to which, by their places in the plan. */
  moves: {} as Record<number, number>,
  /** The plan that is shown. */
  plan: null as PlannedDays | null,
  /** Done when nothing in it will change by itself any more. */
  stands: Promise.resolve(),
  /** Its lines in the cart, so that it is there only once. */
  inCart: [] as string[],
};
