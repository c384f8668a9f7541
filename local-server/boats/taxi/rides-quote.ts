import { btFares, carries, type FareOption } from '../../../src/town/boats/fares';
import type { Jetty } from '../../../src/town/boats/jetty-list';
import type { Town } from '../../store/town';
import { liveBoats } from '../kept-boats';
import { minutesTo, ridesOn } from './rides';
import { nextRuns } from './runs';

/** What each class of boat costs on a route, how many are free now and how soon the next can be there. */
export function quote(town: Town, from: Jetty, to: Jetty) {
  const free = liveBoats(town).filter(boat => !ridesOn(town, boat).length);
  const fares = btFares(from, to);
  const withBoats = (option: FareOption): FareOption => {
    const boats = free.filter(boat => boat.class === option.class);
    const minutes = boats.map(boat => minutesTo(boat, from.id)!);
    return {
      ...option,
      boats_online: boats.length,
      take: boats.map(carries),
      pickup_min: boats.length ? Math.min(...minutes) : option.pickup_min,
    };
  };
  return {
    ...fares,
    options: fares.options.map(withBoats),
    runs: nextRuns(town, from.id, to.id).slice(0, 2),
  };
}
