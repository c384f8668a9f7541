import { writer } from '../server/account/person';
import { RequestFailure } from '../server/requests/failure';
import { sendCaptions } from './media/captions';
import { keptMedia, sendKept } from './media/sending';
import { holdOptions, keptOptions } from './options/options';
import { leftBehind, readDraft } from './queue';
import { qzwSess } from './state';

/** Listings that this person was asked about since the app was opened: from then on their queues send what is left. */
const begun = new Set<string>();

/** What an earlier day left on the phone goes out, whatever is open. */
export async function sendLeftBehind(): Promise<void> {
  void sendCaptions();
  for (const id of new Set([...leftBehind(), ...keptMedia(), ...keptOptions()])) {
    const own = `${writer()} ${id}`;
    if (begun.has(own)) continue;
    begun.add(own);
    try {
      const draft = await readDraft(id);
      void sendKept(draft);
      // An open listing holds its own.
      if (!qzwSess) holdOptions(draft);
    } catch (error) {
      // One that is gone is not asked for again.
      if (!(error instanceof RequestFailure && error.status === 404)) begun.delete(own);
    }
  }
}
