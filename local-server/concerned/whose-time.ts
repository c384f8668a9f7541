import type { Stretch } from '../market/booking/same-thing';
import type { Town } from '../store/town';

/** Somebody by their account, or by their place in the register of people for hire: not everybody there has one. */
export type Who = number | `worker ${number}`;

/** Whether somebody is promised elsewhere then, but for one thing: "boat 7", "work H12". */
type IsBusy = (town: Town, who: Who, when: Pick<Stretch, 'from' | 'until'>, except?: string) => boolean;

let known: IsBusy;

/** The server hands over the list of all promises when it starts: the rooms that it is made of use this file themselves. */
export function knowBusy(asked: IsBusy): void {
  known = asked;
}

/** Nobody is offered, accepts or is booked for something while others count on them elsewhere. */
export const isBusy: IsBusy = (...asked) => known(...asked);
