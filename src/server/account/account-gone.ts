import { hookPoint } from '../../shell/hooks';
import { drop, outbox } from '../requests/outbox';

/** An account has been deleted: what the phone kept for it goes too, also what a sign-out leaves. */
export const accountGone = hookPoint('accountGone', (id?: number): void => {
  for (const unsent of outbox()) if (unsent.who === id) drop(unsent);
});
