import { RequestFailure } from '../server/requests/failure';
import { sendCaptions } from './media/captions';
import { keptMedia, sendKept } from './media/sending';
import { leftBehind, qzwFlushAll, readDraft } from './queue';

/** Listings that were asked for since the app was opened: from then on their queues send what is left. */
const begun = new Set<number>();

/** What an earlier day left on the phone goes out, whatever is open, and what waited while somebody else was signed in. */
export async function sendLeftBehind(): Promise<void> {
  qzwFlushAll();
  void sendCaptions();
  for (const id of new Set([...leftBehind(), ...keptMedia()])) {
    if (begun.has(id)) continue;
    begun.add(id);
    try {
      void sendKept(await readDraft(id));
    } catch (error) {
      // One that is gone is not asked for again.
      if (!(error instanceof RequestFailure && error.status === 404)) begun.delete(id);
    }
  }
}
