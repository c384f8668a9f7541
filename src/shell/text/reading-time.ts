/** For each letter somebody who reads slowly takes so long, ms. */
const LETTER = 80;
/** What is longer than this has to be read where it stays, ms. */
const LONGEST = 15_000;

/** How long a text has to stand that goes away by itself, ms. */
export const toRead = (text: string, least: number): number =>
  Math.max(least, Math.min(LONGEST, text.length * LETTER));
