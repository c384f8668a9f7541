import { asReturn } from '../back/returning';
import { type Action, call } from '../operations-table';
import { S, type TabId } from '../state';
import { drawAgain } from './draw-again';
import { go } from './views';

/** Screens that open themselves, and how they are drawn again. */
const OPENS: Record<TabId, Action> = {
  discover: call('v30Discover'),
  saved: call('v30Saved'),
  cart: call('v30Cart'),
  plan: call('planAgain'),
  k42r: call('v42Results'),
  k31cmp: call('k31Cmp'),
  k42t: call('v42Trips'),
  k42c: call('v42Ck'),
  k42set: call('v42Settings'),
  k322l: call('v322Listings'),
  k12p: call('v342Again'),
  k29d: call('pickDaysAgain'),
  k44p: call('showDatesPlanAgain'),
  foodMine: call('v346Mine'),
  foodOrder: call('v346Track'),
  foodKitchen: call('v346Kitchen'),
  foodTeam: call('v346Team'),
  foodJobs: call('v346Jobs'),
};

/** Draws the current screen again from its beginning, after something like the language has changed. */
export function redraw(): void {
  const open = OPENS[S.tab];
  asReturn(() => (open ? drawAgain(S.tab, open) : go(S.tab)));
}
