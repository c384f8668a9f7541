export type PartOfDay = 'morning' | 'afternoon' | 'evening';

/** Something that an event takes, and that a plan brings along. */
export type EventNeed = 'boat' | 'guide' | 'photo' | 'transfer' | 'ticket';

/** An event that somebody saved. */
export interface SavedEvent {
  id: number;
  title: string;
  /** The first and the last day; empty when they are not known. */
  starts: string;
  ends: string;
  venue: string;
}
