import type { ServerNote } from '../types';

/** One note of the list; its id is a text, also where it is the server's number. */
export interface AlertNote extends Omit<ServerNote, 'id' | 'created_at'> {
  id: string;
  /** Milliseconds. */
  created_at: number;
  /** Made on this phone. */
  local?: 1;
}

/** The notifications. */
export const V38 = {
  /** The server's notes and those of the phone, the newest first. */
  notes: [] as AlertNote[],
  server: [] as AlertNote[],
  /** The server has older ones. */
  more: false,
  /** So many of its newest are asked for; 0 for as many as it sends by itself. */
  limit: 0,
  /** How many of each group were not read, and of all together. */
  unread: {} as Record<string, number>,
  total: 0,
  /** The group that the panel shows. */
  grp: 'all',
  /** When the server was last asked, for whom, and whether it has answered since. */
  at: 0,
  who: 0,
  asking: false,
  answered: false,
  /** Draws the panel again while it is open. */
  redraw: (): void => {},
};
