import type { Html } from '../../shell/markup';
import { qzwPill } from '../../shell/panel/panel';
import type { OwnBoat, PapersState } from './types';

const PILLS: Record<PapersState, () => Html> = {
  ok: () => qzwPill('Papers checked ✓', 'good'),
  waiting: () => qzwPill('Papers being checked', 'wait'),
  rejected: () => qzwPill('Papers: fix needed', 'bad'),
  expired: () => qzwPill('Papers ran out', 'bad'),
  '': () => qzwPill('Papers not sent', 'off'),
};

/** How the papers of a boat or of a person stand. */
export const papersPill = (state: PapersState): Html => PILLS[state]();

/** The same of a boat: nobody looks at its papers before it is sent. */
export const boatPapersPill = ({ papers, sent, live, active }: OwnBoat): Html =>
  papers === 'waiting' && active && !sent && !live
    ? qzwPill('Not sent for checking', 'off')
    : papersPill(papers);
