import type { Payment, RunnerProfile } from '../../../src/market/types';
import { kenyan } from '../../accounts/phones';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { flag, whole } from '../../asking/fields';
import type { Town } from '../../store/town';
import { askForMoney, promptAnswer } from '../paying/prompts';

declare module '../../store/town' {
  interface Town {
    /** Runners who save for college, and what people gave them. */
    runners?: KeptRunner[];
    gifts?: Gift[];
  }
}

/** Runners save for college, and anybody may help. */

export type KeptRunner = Omit<RunnerProfile, 'left'>;

/** What somebody gave; others see a first name on the receipt only when the giver wants it. */
export interface Gift {
  person: number;
  runner: number;
  amount: number;
  show_name: boolean;
}

const HOLDER = 'The town’s college fund';

const left = ({ fee_paid, fee_total }: KeptRunner): number => Math.max(0, fee_total - fee_paid);

export const runnerRoutes: Routes = {
  'GET runners': ({ town }): { runners: RunnerProfile[]; holder: string } => ({
    runners: (town.runners ?? []).map(runner => ({ ...runner, left: left(runner) })),
    holder: HOLDER,
  }),
  'POST runners/:id/give': (ask): Payment => {
    const { town, body } = ask;
    const person = signedIn(ask);
    const runner = town.runners?.find(({ id }) => id === Number(ask.params.id));
    if (!runner) return refuse(404, 'This runner is not here any more');
    if (!left(runner)) refuse(409, 'The goal is reached already. Thank you!');
    const amount = whole(body, 'amount', 50, 100_000);
    const phone = kenyan(person.phone) || refuse(409, 'Add a Kenyan phone number for M-Pesa');
    const gift = { person: person.id, runner: runner.id, amount, show_name: flag(body, 'show_name') };
    return promptAnswer(askForMoney(town, { person: person.id, phone, total: amount, pays: { gift } }));
  },
};

/** The money of a gift has come. */
export function giftCame(town: Town, gift: Gift): boolean {
  const runner = town.runners?.find(({ id }) => id === gift.runner);
  if (!runner) return false;
  runner.fee_paid += gift.amount;
  town.gifts = [...(town.gifts ?? []), gift];
  return true;
}
