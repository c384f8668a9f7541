import { FUN as tides } from '../../town/conditions/tides';
import type { BizStory, CultureSound, SeaInfo } from './types';

/** The festival of today. */
export interface Festival {
  /** The look that the app takes for it. */
  key: string;
  emoji: string;
  name: string;
  line: string;
}

/** What the screens of sea and culture know, in one record with the tides. */
export const FUN = Object.assign(tides, {
  stories: [] as BizStory[],
  /** When the stories were last asked for. */
  sAt: 0,
  sounds: [] as CultureSound[],
  /** When the sounds were last asked for. */
  nAt: 0,
  fest: null as Festival | null,
  sea: null as SeaInfo | null,
  /** The festival check has asked for the sea; it asks once. */
  seaAsk: 0,
});
