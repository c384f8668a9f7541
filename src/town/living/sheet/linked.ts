import { wait } from '../../../shell/clock';
import { call, run } from '../../../shell/operations-table';
import { actorsPrep } from '../layer/prepare';
import { actorById } from '../model/actors';
import { QZV } from '../state';
import { actorFollow, startRun } from './follow';

/** The map has reached the figure. */
const THERE_MS = 1400;

/** A shared figure: it runs, the map follows it, and its sheet opens, unless the person has gone on by then. */
export async function actorLinked(id: string): Promise<void> {
  if (!actorById(id)) return run(call('linkGone'));
  await actorsPrep();
  startRun(id);
  actorFollow(id, true);
  await wait(THERE_MS);
  if (QZV.follow === id) void run(call(id.startsWith('lf-') ? 'openLife' : 'actorCard', id));
}
