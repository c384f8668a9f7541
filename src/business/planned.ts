import type { Action } from '../shell/operations-table';

/** What its screens lead to and later features bring. */
export interface Planned {
  /** The pin picker over the map; `done` gets no place when it is cancelled. */
  QZPICK(
    start: { lat?: number | null; lng?: number | null; title?: string },
    done: (place?: [lat: number, lng: number]) => void,
  ): void;
  /** The listing wizard: with a listing of the server, or a new one. */
  qzwOpen(how?: { id?: number; step?: number; as?: string; onDone?: Action }): void;
}
