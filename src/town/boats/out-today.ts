import { townDay } from '../../shell/calendar/dates';

/** Whether boats go out for pleasure today, for the first screen, which does without all that the answer rests on. */

let staysIn = '';

/** The weather keeps them in today, as far as it has been read. */
export const sailsStayIn = (): boolean => staysIn === townDay();

export async function readOutToday(): Promise<void> {
  const { keepsIn } = await import('./known-sea');
  const day = townDay();
  staysIn = (await keepsIn(day)) ? day : '';
}
