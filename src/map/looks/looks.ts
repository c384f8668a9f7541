import { now } from '../../shell/clock';
import { S } from '../../shell/state';
import { storedText } from '../../shell/storage/stored';
import { MC } from '../mc';
import type { LookKey } from '../types';
import { MC_LOOKS, type Palette } from './palettes';

const chosen = storedText('qz-look', 'flat');

/** The chosen look, as it was stored: it may be none of ours. */
export const lookNow = (): string => chosen.get();

type OverlayKey = 'heritage' | 'activity' | 'boats';

/** Whether heritage pins, living figures or boats show; on until switched off. */
export const overlayOn = (key: OverlayKey): boolean => storedText(`qz-ov-${key}`, '1').get() === '1';

/** The look in which the canvas paints; remembered for half a second, since painters ask all the time. */
export function mcLookKey(): LookKey {
  if (!MC.lk || now() - MC.lkAt > 500) {
    MC.lk = (S.lookTemp ?? lookNow()) as LookKey;
    MC.lkAt = now();
  }
  return MC.lk;
}

export const mcPal = (): Palette => MC_LOOKS[mcLookKey()] ?? MC_LOOKS.flat;
