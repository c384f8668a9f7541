import { randomBytes, randomInt } from 'node:crypto';

const SIGNS = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';

/** A reference that people can read aloud: no 0 beside O, no 1 beside I. */
export const reference = (start: string, length: number): string =>
  start + Array.from({ length }, () => SIGNS[randomInt(SIGNS.length)]).join('');

/** Four digits that are said at a door. */
export const fourDigits = (): string => String(randomInt(10_000)).padStart(4, '0');

/** What opens a page without signing in. */
export const secret = (): string => randomBytes(18).toString('base64url');
