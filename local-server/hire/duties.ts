/*
 * Keeps an account from leaving while somebody counts on its work, and tells the workers of agreed
 * hires when their guest does leave.
 */
import { type Personal, runAlone } from '../store/personal';
import type { Town } from '../store/town';
import { hiresOf, type KeptHire, workersOf } from './records';
import { tellWorker } from './states';
import { jobsOf } from './work/shifts';

const agreedIn = (town: Town): KeptHire[] => hiresOf(town).filter(({ status }) => status === 'confirmed');

/** Work that is agreed and still ahead. Nothing is paid for it yet: a guest who leaves calls it off. */
export const hireDuties: Personal = {
  holds(town, person) {
    const worker = workersOf(town).find(({ account }) => account === person)?.id;
    if (worker !== undefined && agreedIn(town).some(hire => hire.worker === worker))
      return 'A guest counts on you: do the work, or say that you cannot come first';
    const own = runAlone(town, person).map(({ id }) => id);
    const shifts = jobsOf(town).filter(({ kind, status }) => kind === 'shift' && status !== 'done');
    // A shift binds both sides: the worker who was picked, and whoever runs the business alone.
    // Having only applied holds nobody.
    const counts = shifts.some(({ business, apps }) =>
      apps.some(app => app.status === 'picked' && (app.worker === worker || own.includes(business))),
    );
    return counts ? 'You have a shift that is still ahead: it has to be over first' : '';
  },
  forgets(town, person) {
    // Requests that nobody has confirmed yet are passed over here.
    for (const hire of agreedIn(town))
      if (hire.person === person) tellWorker(town, hire, 'The guest has cancelled');
  },
};
