import { api } from '../../server/requests/api';
import { RequestFailure } from '../../server/requests/failure';
import { wait } from '../../shell/clock';

/** Somebody lets others follow their phone: on a boat, with its crew, on the way home. */

/** Ends it. Without signal the phone tells the town later: then this answers false. */
export async function endFollowed(token: string): Promise<boolean> {
  const answer = await api<{ queued?: true } | null>('POST', `trips/share/${token}/end`).catch(error => {
    // The town does not know it any more.
    if (error instanceof RequestFailure && error.status === 404) return null;
    throw error;
  });
  return !answer?.queued;
}

const PATIENCE = 3000;

/** The same for somebody who signs out: they do not wait long for it. */
export const leaveFollowed = (token: string): Promise<unknown> =>
  Promise.race([endFollowed(token).catch(() => {}), wait(PATIENCE)]);
