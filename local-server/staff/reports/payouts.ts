import { money0 } from '../../../src/shell/text/money';
import type { PayoutDue, PayoutsSent } from '../../../src/staff/reports/types';
import { type Behind, behindBusiness } from '../../accounts/one-person';
import { admin, allowed } from '../../accounts/rights';
import { type Routes, refuse } from '../../asking/ask';
import { text } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import { type Account, accountsOf, dueOn, payOut } from '../../business/ledger/ledger';
import { noteTo, tellOwners, toStudio } from '../../me/notes/notes';
import { colleagueAt } from '../../store/at-it';
import type { Business, Person, Town } from '../../store/town';
import { isOwnWord, notOwnWord } from '../own-word';
import { askedOn, hasAnswered } from './called-on';

declare module '../../store/town' {
  interface Person {
    /** The number that the team has confirmed: what they have earned themselves is sent there. */
    paid_at?: string;
  }
}

/** What those who have earned something get, once the team has confirmed by a call where it goes. */
export const payoutRoutes: Routes = {
  'GET admin/payouts/due': (ask): PayoutDue[] => {
    const person = allowed(ask, admin);
    return payees(ask.town)
      .filter(({ due, waits }) => due > 0 || waits)
      .map(payee => {
        const row = rowOf(ask.town, payee);
        const own = isOwnWord(ask, ...behind(payee)) || undefined;
        return marked({ ...row, own, by: colleagueAt(ask.town, person, 'payouts', row.to!) }, goesTo(row));
      });
  },
  'POST admin/payouts/run': (ask): PayoutsSent => {
    allowed(ask, admin);
    const sums = payees(ask.town).map(payee => (rowOf(ask.town, payee).verified ? send(ask.town, payee) : 0));
    return { sent: sums.filter(Boolean).length, kes: sums.reduce((sum, one) => sum + one, 0) };
  },
  'POST admin/payouts/confirm': (ask): void => {
    allowed(ask, admin);
    const payee = payees(ask.town).find(({ account }) => account.to === text(ask.body, 'to'));
    if (!payee) return refuse(404, 'There is nobody to pay by this name');
    const row = rowOf(ask.town, payee);
    // The call was about the details that the caller saw.
    stillAs(ask.body, row, goesTo(row));
    if (!row.phone && (row.details?.method ?? 'mpesa') === 'mpesa')
      refuse(409, 'They have not said yet where their money goes');
    const { business, person } = payee;
    notOwnWord(ask, ...behind(payee));
    if (person) person.paid_at = person.phone;
    if (!business) return;
    Object.assign(business, {
      payout: { ...row.details, verified: true, changed_at: null },
      payout_by: undefined,
    });
    hasAnswered(ask.town, business);
  },
};

/** A business has changed where its money goes, and was promised a call. */
export const awaitsCall = (business?: Business): boolean =>
  !business?.payout?.verified && Boolean(business?.payout?.changed_at);

/** What a call is about: sums grow by themselves. */
const goesTo = ({ phone, details }: PayoutDue) => ({ phone, details });

/** Whose money it is, and who has said where it goes. */
const behind = ({ business, person }: Payee): Behind[] => [
  { people: [person?.id, business?.payout_by] },
  ...(business ? [behindBusiness(business)] : []),
];

interface Payee {
  account: Account;
  due: number;
  business?: Business;
  person?: Person;
  /** New details wait for a call. */
  waits: boolean;
}

/** Businesses, and people who earn for themselves, with a boat or by carrying; the largest sums first. */
function payees(town: Town): Payee[] {
  const accounts = accountsOf(town);
  const payee = (to: Account['to'], who: Pick<Payee, 'business' | 'person'>): Payee => {
    const account = accounts.get(to) ?? { to, lines: [] };
    return { ...who, account, due: dueOn(account.lines), waits: awaitsCall(who.business) };
  };
  return [
    ...town.businesses.map(business => payee(`business ${business.id}`, { business })),
    ...town.people.map(person => payee(`person ${person.id}`, { person })),
  ].sort((one, other) => other.due - one.due);
}

function rowOf(town: Town, { account: { to }, due, business, person }: Payee): PayoutDue {
  if (person) {
    const { name, phone, paid_at } = person;
    return {
      to,
      name,
      phone,
      call: paid_at || phone,
      verified: phone !== '' && paid_at === phone,
      due: Math.max(0, due),
    };
  }
  const { name, payout, phone, whatsapp } = business!;
  const number = payout?.phone || phone || whatsapp;
  const { verified = false, changed_at: _, ...details } = payout ?? {};
  const mobile = (details.method ?? 'mpesa') === 'mpesa';
  return {
    to,
    name,
    phone: number,
    // A number that was not confirmed itself may be another one by now.
    verified: verified && (!mobile || Boolean(payout?.phone)),
    due: Math.max(0, due),
    details: { method: 'mpesa', ...details, phone: payout?.phone || (mobile ? number : '') },
    call: askedOn(town, business!),
  };
}

function send(town: Town, { account, business, person }: Payee): number {
  const amount = payOut(town, account, Date.now());
  const title = 'Your money is on its way';
  if (amount && business)
    tellOwners(town, business, title, `${business.name} · ${money0(amount)}`, toStudio(business, 'pay'));
  if (amount && person)
    noteTo(town, person, {
      grp: 'business',
      title,
      body: money0(amount),
      link: account.lines.some(({ entry }) => entry.boat) ? '?go=captain' : '?go=carry',
    });
  return amount;
}
