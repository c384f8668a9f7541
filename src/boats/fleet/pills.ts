import type { Html } from '../../shell/markup';
import { html } from '../../shell/markup';
import { tag } from '../../shell/parts/parts';
import type { OwnBoat, PapersState } from './types';

const PILLS: Record<PapersState, () => Html> = {
  ok: () => tag(html`Papers checked ✓`, 'good'),
  waiting: () => tag(html`Papers being checked`, 'gold'),
  rejected: () => tag(html`Papers: fix needed`, 'bad'),
  expired: () => tag(html`Papers ran out`, 'bad'),
  '': () => tag(html`Papers not sent`),
};

/** How the papers of a boat or of a person stand. */
export const papersPill = (state: PapersState): Html => PILLS[state]();

/** The same of a boat: nobody looks at its papers before it is sent. */
export const boatPapersPill = ({ papers, sent, live, active }: OwnBoat): Html =>
  papers === 'waiting' && active && !sent && !live ? tag(html`Not sent for checking`) : papersPill(papers);
