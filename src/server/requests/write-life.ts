/** What app and server agree on about the key that a write carries, so that it counts once however often it arrives. */

const DAY = 86_400_000;

/** How long a server knows what it answered to a key: ms. */
export const KEYS_KNOWN = 8 * DAY;

/** How long an app sends something again under its first key. */
export const SENT_AGAIN = KEYS_KNOWN - DAY;

/** Signed out, too many or broken: the same request may well succeed later. Every other answer is the last one. */
export const isFinal = (status: number): boolean => status < 500 && status !== 401 && status !== 429;
