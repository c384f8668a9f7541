import type { Action } from '../shell/operations-table';

/** What its screens lead to and later features bring. */
export interface Planned {
  /** The listing wizard: with a listing of the server, or a new one. */
  qzwOpen(how?: { id?: number; step?: number; as?: string; onDone?: Action }): void;
}
