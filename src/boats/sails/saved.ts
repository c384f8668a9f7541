import { storedJson } from '../../shell/storage/stored';
import type { Sail } from './types';

/** Sails that were kept for later on this phone, the newest first. */
export const savedSails = storedJson<Pick<Sail, 'token' | 'kind' | 'title' | 'day' | 'at' | 'jetty'>[]>(
  'qz23-saved',
  [],
  [{ token: '', title: '', day: '', at: '', jetty: '' }],
);

export const isSaved = (token: string): boolean => savedSails.get().some(sail => sail.token === token);
