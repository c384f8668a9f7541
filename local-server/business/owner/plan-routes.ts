/*
 * Starts the payment for a plan: it checks the business and the choice, works out the sum and
 * sends a prompt to the owner's phone. The plan itself begins later, when the money has come and
 * `planPaid` reads what `pays` holds.
 */
import type { Payment } from '../../../src/market/types';
import { kenyan } from '../../../src/shell/text/phone';
import { ownBusiness } from '../../accounts/rights';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { oneOf, whole } from '../../asking/fields';
import { askForMoney, promptAnswer } from '../../market/paying/prompts';
import { asShown } from '../../market/paying/shown-sum';
import { PLANS } from './plans';

/** A business pays for its plan. */
export const planRoutes: Routes = {
  'POST provider/tier': (ask): Payment => {
    const { town, body } = ask;
    const business = ownBusiness(ask);
    if (business.status === 'suspended') refuse(409, 'Your business is closed: nobody would see this plan');
    const plan = oneOf(body, 'tier', ['featured', 'premium']);
    const months = whole(body, 'months', 1, 12);
    const { id: person, phone: own } = signedIn(ask);
    const phone = kenyan(own) || refuse(400, 'Add a Kenyan phone number to your account for M-Pesa');
    // The price is worked out here from the plan list, never taken from the request: featured for
    // 3 months is 3 × 1500 = 4500.
    const total = asShown(ask, { what: plan, sum: months * PLANS.find(({ id }) => id === plan)!.kes });
    return promptAnswer(
      askForMoney(town, { person, phone, total, pays: { plan, business: business.id, months } }),
    );
  },
};
