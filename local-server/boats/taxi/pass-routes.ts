/*
 * Lets a signed-in person see their Boat Pass, ask for money to fill it, and pay a boat from it.
 * Buying sends a request for money and answers with the pass as it stands at that moment, with the
 * request's code while it is waiting. Paying looks for a boat first and for a captain's phone
 * second, then either settles a waiting ride or takes the sum off the pass and writes it in
 * `boat_money`.
 */
import { LEAST_KES } from '../../../src/places/limits';
import { money0 } from '../../../src/shell/text/money';
import { kenyan, stuLocal } from '../../../src/shell/text/phone';
import { personBy } from '../../accounts/accounts';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { oneOf, text, whole } from '../../asking/fields';
import { askForMoney } from '../../market/paying/prompts';
import { asChosen } from '../../market/paying/shown-sum';
import { noteTo } from '../../me/notes/notes';
import type { Town } from '../../store/town';
import { fleetOf, type KeptBoat } from '../kept-boats';
import { passOf, payOn } from './pass';
import { payByPass, waitsForFare } from './rides';

declare module '../../store/town' {
  interface Town {
    /** What was paid to boats by their number. */
    boat_money?: BoatMoney[];
  }
}

/** What somebody paid to a boat from their pass. */
interface BoatMoney {
  person: number;
  /** The boat's id; null when the money went to a captain's phone. */
  boat: number | null;
  /**
   * Empty when a boat was found: either `boat` or `phone` says where the money went.
   */
  phone: string;
  amount: number;
  at: number;
}

const MOST = 100_000;

/**
 * Case, spaces and dashes do not count: 'ab-12 c' and 'AB12C' are the same number.
 */
const bare = (text: string): string => text.toUpperCase().replace(/[^A-Z0-9]/g, '');

/** A boat by the number painted on it, or by its code. */
const boatCalled = (town: Town, typed: string): KeptBoat | undefined =>
  fleetOf(town).find(({ number, code }) => [number, code].some(name => bare(name) === bare(typed)));

export const passRoutes: Routes = {
  'GET boats/pass': ask => passOf(ask.town, signedIn(ask).id),

  'POST boats/pass/buy': ask => {
    const { town, body } = ask;
    const { id: person } = signedIn(ask);
    const kind = oneOf(body, 'kind', ['day', 'month']);
    const total = asChosen(whole(body, 'amount', LEAST_KES.pass, MOST));
    const phone = kenyan(text(body, 'phone')) || refuse(400, 'Type a Kenyan mobile number');
    const { message, status, code } = askForMoney(town, { person, phone, total, pays: { pass: kind } });
    return { message, pass: passOf(town, person), asked: status === 'waiting' ? code : undefined };
  },

  'POST boats/pay': ask => {
    const { town, body } = ask;
    const { id: person } = signedIn(ask);
    const typed = text(body, 'boat') || refuse(400, 'Type the number of the boat');
    const amount = whole(body, 'amount', 1, MOST);
    const boat = boatCalled(town, typed);
    // A found boat wins, and the typed phone is then not even read.
    const phone = boat ? '' : kenyan(text(body, 'captain_phone'));
    if (!boat && !phone)
      refuse(
        404,
        `${typed} is not on Marhalo Zandrel. Type its captain’s M-Pesa number to pay all the same.`,
        'no captain',
      );
    // A sum that equals the price of the waiting ride pays that ride, and nothing goes into
    // `boat_money`. Any other sum is a plain payment.
    const ride = boat && waitsForFare(town, person, boat);
    if (ride && ride.price === amount) {
      payByPass(town, ride);
      return { message: 'Paid from your Boat Pass', pass: passOf(town, person) };
    }
    // This refuses when the pass is over or holds too little, so it comes before the record and
    // the note. Extra credit does not count here: of a balance of 1,000 with a bonus of 200, at
    // most 800 can go.
    payOn(town, person, amount);
    const paid = { person, boat: boat?.id ?? null, phone, amount, at: Date.now() };
    town.boat_money = [...(town.boat_money ?? []), paid];
    const to = boat ? `${boat.name} · ${boat.number}` : stuLocal(phone);
    // A captain's phone may belong to no account, and then there is no owner to pass on.
    const owner = boat ? town.people.find(({ id }) => id === boat.owner) : personBy(town, phone);
    noteTo(town, owner, {
      grp: 'business',
      title: 'Money for your boat',
      body: `${money0(amount)} · ${to}`,
      link: '?go=captain',
    });
    return { message: `${money0(amount)} paid to ${to}`, pass: passOf(town, person) };
  },
};
