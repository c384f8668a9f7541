import { kept } from '../../server/account/kept';
import { type LocalTrip, S } from '../../shell/state';

/** The days that somebody saved on the Plan tab. They stand among the trips, also when the app is opened again. */

const saved = kept<LocalTrip[]>('qz-saved-plans', [], (own, before) => [...own, ...before]);

export function keepPlan(plan: LocalTrip): void {
  saved.set([...saved.get(), plan]);
  listPlans();
}

/** The trips show the plans of whoever is signed in now. */
export function listPlans(): void {
  const others = S.trips.filter(({ kind }) => kind !== 'plan');
  S.trips = [...others, ...saved.get()];
}
