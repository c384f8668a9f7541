/** What app and server agree on about the key that a write carries, so that it counts once however often it arrives. */

const DAY = 86_400_000;

/** How long a server knows what it answered to a key: ms. */
export const KEYS_KNOWN = 8 * DAY;

/** How long an app sends something again under its first key. */
export const SENT_AGAIN = KEYS_KNOWN - DAY;

/** Signed out, too slow or too often: nothing is wrong with what was sent. */
const LATER = [401, 408, 429];

/** The server has said its last word; else the same request may well succeed later. */
export const isFinal = (status: number): boolean => status < 500 && !LATER.includes(status);
