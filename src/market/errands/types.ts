import type { WhoComes } from '../../places/orders/somebody-else';
import type { FoodOrder } from '../food/types';

/** What one errand costs, whole shillings. */
export interface ErrandPrice {
  price: number;
}

/** Something that a runner collects from a restaurant or shop, which the guest pays there. */
export interface Errand {
  id: number;
  code: string;
  place: string;
  /** YYYY-MM-DD HH:MM in town time. */
  pickup_at: string;
  /** The name under which it was ordered there. */
  name_on: string;
  /** Where to bring it. */
  drop: string;
  status: 'awaiting_payment' | 'booked' | 'assigned' | 'picked' | 'delivered';
  runner: string | null;
  /** Whom to call there, and who still has it: it is taken from them. */
  client?: WhoComes;
  has?: WhoComes;
  /** For the team: which member it is, and what whoever chooses one has seen. */
  runner_id?: number;
  mark?: string;
}

/** What a runner has to carry; `me` is none for somebody who is not in the team. */
export interface RunnerJobs {
  /** Why they cannot work now; empty when they can. */
  me: { now: string } | null;
  orders: FoodOrder[];
  errands: Errand[];
}

/** A runner who saves for college. Amounts are whole shillings. */
export interface RunnerProfile {
  id: number;
  name: string;
  village: string;
  photo: string;
  course: string;
  college: string;
  goal: string;
  fee_paid: number;
  fee_total: number;
  left: number;
}
