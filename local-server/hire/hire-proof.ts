import { LATE, type Side } from '../../src/places/orders/took-place';
import { add, townDay } from '../../src/shell/calendar/dates';
import type { Proof } from '../concerned/took-place/proof';
import { wordOn } from '../concerned/took-place/words';
import type { Town } from '../store/town';
import { type KeptHire, type KeptWorker, workerWith } from './records';
import { comesAt, end, guestOf, whichHire } from './states';

const starsFor = (worker: KeptWorker | undefined, { code }: KeptHire) =>
  worker?.reviews.find(({ hire }) => hire === code);

/** Until the day after it, or after its stars: who reads them then can still say that nobody was there. */
function isOver(town: Town, hire: KeptHire): boolean {
  const { status, date_from, days, worker } = hire;
  const lastDay = add(date_from, days - 1);
  const rated = starsFor(workerWith(town, worker), hire)?.at ?? '';
  return (
    (status === 'confirmed' || status === 'done') &&
    comesAt(hire, '20:00') + LATE <= Date.now() &&
    [rated, lastDay].some(day => day >= townDay(-1))
  );
}

/** Who was wrong loses by it: the guest their stars, and whoever did not come the job. */
function decided(town: Town, hire: KeptHire, right: Side): void {
  const worker = workerWith(town, hire.worker);
  if (right === 'seller') {
    if (worker) worker.reviews = worker.reviews.filter(one => one !== starsFor(worker, hire));
    hire.reviewed = true;
  }
  if (wordOn(town, 'hire', hire.code)?.by !== right) return;
  if (worker && hire.status === 'done') worker.jobs--;
  end(hire, 'in vain');
}

/**
 * Whether somebody who was hired came, and found their guest. The money goes from hand to hand: what waits for the word are the
 * stars and the job, in which a house that is not there would count like any other.
 */
export const hireProof: Proof<KeptHire> = {
  free: () => true,
  may: (town, hire, side) => (isOver(town, hire) ? [side === 'guest' ? 'not had' : 'absent'] : []),
  missed(town, hire, says) {
    decided(town, hire, says === 'absent' ? 'seller' : 'guest');
    return '';
  },
  facts(town, hire) {
    const { status, reply, est_kes, phone } = hire;
    return {
      title: whichHire(town, hire),
      amount: reply?.kes ?? est_kes ?? 0,
      status: status === 'done' ? 'completed' : status === 'cancelled' ? 'cancelled' : 'confirmed',
      client: { name: guestOf(town, hire)?.name ?? '', phone },
      left: 0,
    };
  },
  decided: (town, hire, isPaid) => decided(town, hire, isPaid ? 'seller' : 'guest'),
};
