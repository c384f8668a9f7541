import { now } from '../shell/clock';
import { storedText } from '../shell/storage/stored';

/** Who sent the guest here: the code of a link is kept for a month and goes with every order. */

const code = storedText('qz-ref');
const since = storedText('qz-ref-at');
const CODE = /^[a-z\d-]{2,60}$/i;
const MONTH = 30 * 86_400_000;

export function keepReferral(given = new URLSearchParams(location.search).get('ref')): void {
  if (given && CODE.test(given)) {
    code.set(given);
    since.set(String(now()));
  }
  if (Number(since.get()) < now() - MONTH) {
    code.remove();
    since.remove();
  }
}

export const referral = (): string | undefined => code.get() || undefined;
