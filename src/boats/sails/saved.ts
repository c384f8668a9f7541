import { kept, newFirst } from '../../server/account/kept';
import type { Sail } from './types';

/** Sails that were kept for later by whoever is signed in, the newest first. */
export const savedSails = kept<Pick<Sail, 'token' | 'kind' | 'title' | 'day' | 'at' | 'jetty'>[]>(
  'qz23-saved',
  [],
  newFirst(({ token }) => token),
  [{ token: '', title: '', day: '', at: '', jetty: '' }],
);

export const isSaved = (token: string): boolean => savedSails.get().some(sail => sail.token === token);
