import type { KeptVisits } from '../../plan/trip/visit';
import type { Town } from '../../store/town';

/** A trip to the town that somebody has planned. */
export interface Visit {
  person: number;
  trip: KeptVisits[number];
}

export const visitsIn = ({ visits = {} }: Town): Visit[] =>
  Object.entries(visits).map(([person, trip]) => ({ person: Number(person), trip }));
