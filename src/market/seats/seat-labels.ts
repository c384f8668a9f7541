import type { SeatPlan } from './types';

/** Seats are named by their row and the letter of their column: "1A" is the first one at the bow. */

const COLUMNS = 'ABCDEFGH';

const seatRow = ({ cols }: SeatPlan, row: number): string[] =>
  [...COLUMNS.slice(0, cols)].map(column => `${row}${column}`);

/** Row by row, from the bow to the stern. */
export const seatRows = (plan: SeatPlan): string[][] =>
  Array.from({ length: plan.rows }, (_, row) => seatRow(plan, row + 1));
