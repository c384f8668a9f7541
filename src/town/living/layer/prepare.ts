import { inSlices } from '../../../shell/slices';
import { walkNetSoon } from '../../streets/model';
import { actorsAll } from '../model/actors';
import { buildRoute } from '../model/route';

/** Builds the ways of all figures that have none yet, a few at a time: the map goes on answering. */
export async function actorsPrep(): Promise<void> {
  const waiting = actorsAll().filter(actor => !actor._r);
  if (!waiting.length) return;
  await walkNetSoon();
  await inSlices(() => {
    const actor = waiting.shift();
    if (actor) actor._r ??= buildRoute(actor);
    return waiting.length > 0;
  });
}
