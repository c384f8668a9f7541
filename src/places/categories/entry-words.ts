import type { FeedEntry } from '../types';

/** What an entry says of itself, to find out what it is. */
export const entryWords = ({ title, kind = '', sub, cat = '' }: FeedEntry): string =>
  `${title} ${kind} ${sub} ${cat}`.toLowerCase();
