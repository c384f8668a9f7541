import { SV } from '../../server/state';
import type { CurrentStay } from './types';

let read: { by: string; answer: CurrentStay } | undefined;

/** Where the person who is signed in stays now, as it was last read. */
export const V313 = {
  get now(): CurrentStay | undefined {
    return read?.by === SV.token ? read.answer : undefined;
  },
  set now(answer: CurrentStay) {
    read = { by: SV.token, answer };
  },
};

/** Where the phone's database keeps the story that somebody has recorded and not sent yet. */
export const storyPlace = (person?: number): string => `elder:${person ?? ''}`;
