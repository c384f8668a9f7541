import { money0 } from '../../../src/shell/text/text';
import type { PayoutDue, PayoutsSent } from '../../../src/staff/reports/types';
import { admin, allowed } from '../../accounts/rights';
import type { Routes } from '../../asking/ask';
import { ledgerOf } from '../../business/ledger';
import { tellOwners, toStudio } from '../../me/notes/notes';
import type { Business, Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    payouts?: KeptPayout[];
  }
}

/** Money sent to a business. */
interface KeptPayout {
  business: number;
  amount: number;
  at: number;
  /** Why it did not arrive. */
  failed?: string;
}

/** What businesses get for bookings whose day has passed. */
export const payoutRoutes: Routes = {
  'GET admin/payouts/due': (ask): PayoutDue[] => {
    allowed(ask, admin);
    return due(ask.town).map(({ business, due }) => ({
      ...{ name: business.name, phone: numberOf(business), verified: isChecked(business), due },
    }));
  },
  'POST admin/payouts/run': (ask): PayoutsSent => {
    allowed(ask, admin);
    const sent = due(ask.town).filter(({ business }) => isChecked(business));
    for (const { business, due } of sent) send(ask.town, business, due);
    return { sent: sent.length, kes: sent.reduce((sum, { due }) => sum + due, 0) };
  },
};

/** The businesses that have money to come today, the largest sums first. */
function due(town: Town): { business: Business; due: number }[] {
  return town.businesses
    .map(business => {
      const { balance, held } = ledgerOf(town, business);
      return { business, due: balance - held };
    })
    .filter(({ due }) => due > 0)
    .sort((one, other) => other.due - one.due);
}

const isChecked = ({ payout }: Business): boolean => payout?.verified === true;

const numberOf = ({ payout, phone, whatsapp }: Business): string => payout?.phone || phone || whatsapp;

function send(town: Town, business: Business, amount: number): void {
  business.paid_out = (business.paid_out ?? 0) + amount;
  town.payouts = [...(town.payouts ?? []), { business: business.id, amount, at: Date.now() }];
  tellOwners(
    town,
    business,
    'Your money is on its way',
    `${business.name} · ${money0(amount)}`,
    toStudio(business, 'pay'),
  );
}
