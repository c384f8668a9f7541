import { writer } from '../server/account/person';
import { RequestFailure } from '../server/requests/failure';
import { sendCaptions } from './media/captions';
import { keptMedia, sendKept } from './media/sending';
import { leftBehind, readDraft } from './queue';

/** Listings that this person was asked about since the app was opened: from then on their queues send what is left. */
const begun = new Set<string>();

/** What an earlier day left on the phone goes out, whatever is open. */
export async function sendLeftBehind(): Promise<void> {
  void sendCaptions();
  for (const id of new Set([...leftBehind(), ...keptMedia()])) {
    const own = `${writer()} ${id}`;
    if (begun.has(own)) continue;
    begun.add(own);
    try {
      void sendKept(await readDraft(id));
    } catch (error) {
      // One that is gone is not asked for again.
      if (!(error instanceof RequestFailure && error.status === 404)) begun.delete(own);
    }
  }
}
