import { btPrice } from '../../../src/town/boats/fares';
import { BEATS } from '../../sample/boats/sample-boats';
import type { Happening } from '../../store/happenings';
import type { Town } from '../../store/town';
import { berthOf, jettyOf, sailTo } from '../kept-boats';
import { ridesOn } from '../taxi/rides';

const REST = 90_000;
/** Later than this nobody has looked: by now a boat is somewhere on its way. */
const AWAY = 5 * 60_000;

/** Boats of the practice town that have no ride go to and fro on their usual way. */
function cruise(town: Town, at = Date.now()): void {
  for (const boat of town.boats) {
    const end = BEATS[boat.id];
    const leg = boat.out?.leg;
    if (!end || !leg || at < leg.arrives + REST || ridesOn(town, boat).length) continue;
    const home = boat.home_jetty;
    const to = leg.to.lat === berthOf(home).lat ? end : home;
    const takes = btPrice(jettyOf(home), jettyOf(end), boat.class).minutes * 60_000;
    const since = at - leg.arrives > AWAY ? ((boat.id * 0.37) % 1) * takes : 0;
    sailTo(boat, to, at - since, takes);
  }
}

export const cruiseTimes: Happening = {
  tend: cruise,
};
