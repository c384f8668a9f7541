import type { Answer } from './once';
import type { Store } from './store';
import type { Town } from './town';

/** A town at work. */
export interface OpenTown {
  town: Town;
  store: Store;
  /** Writes that have no saved answer: still at work, or with an answer that is not for the file. */
  running: Map<string, Promise<Answer>>;
  /** Until then nothing happens in it by itself, unless it is changed. */
  quiet: number;
  /** Done when the town is kept as it is now. */
  save(): Promise<void>;
}
