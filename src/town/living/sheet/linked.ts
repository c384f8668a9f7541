import { wait } from '../../../shell/clock';
import { call, run } from '../../../shell/operations-table';
import { anySheet } from '../../../shell/sheets/sheets';
import { actorsLoadServer } from '../editor/sources';
import { actorsPrep } from '../layer/prepare';
import { actorById } from '../model/actors';
import { startLiving } from '../start';
import { QZV } from '../state';
import { actorFollow, startRun } from './follow';

/** The map has reached the figure. */
const THERE_MS = 1400;

/** A shared figure: it runs, the map follows it, and its sheet opens, unless the person has gone on by then. */
export async function actorLinked(id: string): Promise<void> {
  startLiving();
  if (!actorById(id)) await actorsLoadServer();
  if (!actorById(id)) return run(call('linkGone'));
  await actorsPrep();
  startRun(id);
  actorFollow(id, true);
  await wait(THERE_MS);
  if (QZV.follow === id && !anySheet()) void run(call(id.startsWith('lf-') ? 'openLife' : 'actorCard', id));
}
