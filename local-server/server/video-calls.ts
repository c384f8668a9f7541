import { randomBytes } from 'node:crypto';
import { takesCalls } from '../../src/server/papers/call-hours';
import { momentOf } from '../../src/shell/calendar/dates';
import { refuse } from '../asking/ask';
import { type Fields, text } from '../asking/fields';

/** A video call with the team, at which somebody shows who they are. */
export interface BookedCall {
  /** YYYY-MM-DD HH:MM */
  slot: string;
  room: string;
}

/** The call that a request books: on a working day, when somebody sits there. */
export function bookedCall(body: Fields): BookedCall {
  const slot = text(body, 'slot');
  if (!/^\d{4}-\d\d-\d\d \d\d:\d\d$/.test(slot) || Number.isNaN(momentOf(slot)))
    return refuse(400, 'Choose a time for the video call');
  if (!takesCalls(slot)) refuse(409, 'The team takes calls from Monday to Saturday, 8 am to 6 pm');
  if (momentOf(slot) < Date.now()) refuse(409, 'This time is over. Choose another one');
  return { slot, room: `zandrel-${randomBytes(8).toString('hex')}` };
}
