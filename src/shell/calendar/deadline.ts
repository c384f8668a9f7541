import { now, phone } from '../clock';
import { k29T } from '../text/words';
import { add, hourOf, moment, momentOf, townMoment, townTime } from './dates';

/** Until when something can be done is a moment, wherever people are who read it. */

/** Whether whoever reads it may live by other clocks than those of the town. Its server never knows who reads. */
export const awayFromTown = (): boolean => !phone.isHere || new Date(now()).getTimezoneOffset() !== -180;

/** A time of the town with the words for whoever is away. */
const ofTown = (time: string): string => (awayFromTown() ? k29T('{1} (Zandrel time)', time) : time);

/** The last moment of a town time, YYYY-MM-DD HH:MM; a day alone lasts until it ends in the town. */
export const deadlineOf = (time: string): number =>
  time.length > 10 ? momentOf(time) : townMoment(add(time, 1)) - 1;

/** By when something has to be done: Sat 26 Dec, 14:30. Takes a town time, too. */
export const byWhen = (at: number | string): string =>
  ofTown(moment(townTime(typeof at === 'string' ? deadlineOf(at) : at)));

/** The last moment for something, as a fact of its own: until Sat 26 Dec, 14:30. */
export const untilWhen = (at: number | string): string => k29T('until {1}', byWhen(at));

/** An hour, with its day when that is over, on a page that people read far away. */
export const hourThere = (at: number): string => ofTown(hourOf(at));
