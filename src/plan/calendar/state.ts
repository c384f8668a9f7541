import type { Action } from '../../shell/operations-table';

/** The open calendar: the month on the screen, YYYY-MM, and what it was opened for. */
export const CO = {
  month: '',
  pick: undefined as 1 | undefined,
  done: undefined as Action | undefined,
};
