import { LATE, type Side, type TookPlace } from '../../src/places/orders/took-place';
import { add, townDay } from '../../src/shell/calendar/dates';
import { may, staffOnly } from '../accounts/rights';
import type { Proof } from '../concerned/took-place/proof';
import { readWord, wordOn } from '../concerned/took-place/words';
import type { Town } from '../store/town';
import { hiresOf, type KeptHire, type KeptWorker, workerWith } from './records';
import { comesAt, guestOf, whichHire } from './states';

/**
 * Whether somebody who was hired came, and found their guest. The money goes from hand to hand: what waits for the word are the
 * stars and the job, in which a house that is not there would count like any other.
 */

const starsFor = (worker: KeptWorker | undefined, { code }: KeptHire) =>
  worker?.reviews.find(({ hire }) => hire === code);

/** Until the day after it, or after its stars: who reads them then can still say that nobody was there. */
function canSay(town: Town, hire: KeptHire): boolean {
  const { status, date_from, days, worker, code } = hire;
  const lastDay = add(date_from, days - 1);
  const rated = starsFor(workerWith(town, worker), hire)?.at ?? '';
  return (
    (status === 'confirmed' || status === 'done') &&
    comesAt(hire, '20:00') + LATE <= Date.now() &&
    [rated, lastDay].some(day => day >= townDay(-1)) &&
    !wordOn(town, 'hire', code)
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
  Object.assign(hire, { status: 'cancelled', ended: 'in vain', due: undefined });
}

export const hireProof: Proof<KeptHire> = {
  free: true,
  find: (town, code) => hiresOf(town).find(one => one.code === code),
  sideOf(ask, { person, worker }) {
    if (ask.person?.id === person) return 'guest';
    const account = workerWith(ask.town, worker)?.account;
    // The office speaks for those who have no account.
    const speaks = account ? ask.person?.id === account : worker !== null && may(ask, staffOnly);
    return speaks ? 'seller' : undefined;
  },
  may: (town, hire, side) => (canSay(town, hire) ? [side === 'guest' ? 'not had' : 'absent'] : []),
  had: () => {},
  stands(town, hire, says) {
    decided(town, hire, says === 'absent' ? 'seller' : 'guest');
    return '';
  },
  waits: (town, hire) => ({
    person: hire.person,
    phone: hire.phone,
    what: whichHire(town, hire),
    link: '?go=requests',
    since: hire.made,
  }),
  facts(town, hire) {
    const { code, status, reply, est_kes, phone } = hire;
    const { name = '', phone: number } = workerWith(town, hire.worker) ?? {};
    return {
      code,
      item: { title: whichHire(town, hire) },
      amount: reply?.kes ?? est_kes ?? 0,
      status: status === 'done' ? 'completed' : status === 'cancelled' ? 'cancelled' : 'confirmed',
      receipt: null,
      client: { name: guestOf(town, hire)?.name ?? '', phone },
      provider: { name, phone: number },
      voucher_amt: 0,
      points_used: 0,
      donation: 0,
      left: 0,
    };
  },
  refunds: () => [],
  back: () => {},
  decided: (town, hire, isPaid) => decided(town, hire, isPaid ? 'seller' : 'guest'),
};

/** How the words stand, as one side reads them. */
export const tookOf = (town: Town, hire: KeptHire, side: Side): TookPlace | undefined =>
  readWord(town, 'hire', hire.code, hireProof.may(town, hire, side));
