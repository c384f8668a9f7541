import { kept } from '../../server/account/kept';
import { S } from '../../shell/state';

/** The days that somebody saved on the Plan tab. They stand among the trips, also when the app is opened again. */

interface SavedPlan {
  /** The token of its link. */
  id: string;
  name: string;
  kind: 'plan';
  members: string[];
  joined: number;
  seats: number;
}

const saved = kept<SavedPlan[]>('qz-saved-plans', [], (own, before) => [...own, ...before]);

export function keepPlan(plan: SavedPlan): void {
  saved.set([...saved.get(), plan]);
  listPlans();
}

/** The trips show the plans of whoever is signed in now. */
export function listPlans(): void {
  const others = S.trips.filter(trip => (trip as SavedPlan).kind !== 'plan');
  S.trips = [...others, ...saved.get()];
}
