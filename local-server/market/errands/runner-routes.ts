/*
 * Lists the runners who save for college with what each still needs, and lets somebody signed in
 * give to one by M-Pesa. Giving only asks for the money: the gift travels inside the prompt, and
 * the runner's sum grows in giftCame once the payment has come.
 */
import type { RunnerProfile } from '../../../src/market/errands/types';
import type { Payment } from '../../../src/market/types';
import { LEAST_KES } from '../../../src/places/limits';
import { kenyan } from '../../../src/shell/text/phone';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { flag, whole } from '../../asking/fields';
import { askForMoney, promptAnswer } from '../paying/prompts';
import { asChosen } from '../paying/shown-sum';
import type { KeptRunner } from './runners';

/** Anybody may give to a runner who saves for college. */

const HOLDER = 'The town’s college fund';

/**
 * A gift is not cut to what is missing: 500 given at 900 of 1,000 makes 1,400, and this then
 * answers 0 and not -400.
 */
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
    const amount = whole(body, 'amount', LEAST_KES.runner, 100_000);
    const phone = kenyan(person.phone) || refuse(409, 'Add a Kenyan phone number for M-Pesa');
    const gift = { person: person.id, runner: runner.id, amount, show_name: flag(body, 'show_name') };
    return promptAnswer(
      askForMoney(town, { person: person.id, phone, total: asChosen(amount), pays: { gift } }),
    );
  },
};
