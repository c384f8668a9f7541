/*
 * Answers for a sail what the town asks of each kind of booking: who waits, what is promised to
 * whom, what a day holds and what the weather may stop. The answers are worked out from the kept
 * sails and seats at each call, while the callbacks in owed and boats change them later, when a
 * party is gone or the weather turns. A lost boat goes through lacksBoat, which tries another boat
 * of the same business before the sail is given back.
 */
import type { OrderStatus } from '../../../src/market/types';
import { joined } from '../../../src/shell/text/text';
import { sailEarns } from '../../business/ledger/entries';
import { eachGuest, type Kept } from '../../business/owner/apart';
import { business, type CountedOn, guest, type KindOf, type Owed, type Party } from '../../concerned/kind';
import { tellOwners } from '../../me/notes/notes';
import { stepOn } from '../../me/trips/steps';
import { byDay } from '../../store/by-day';
import { withId } from '../../store/lists';
import type { Town } from '../../store/town';
import { untilSeen, type Waiting } from '../../store/waiting';
import { giveBackSail, goesAfterAll, seatsWait, takeOff } from './cancelling';
import { HOUR, isBack, type KeptSail, type KeptSailSeat, leaves, sailsOf, seatsIn } from './kept-sails';
import { mySeats } from './my-seats';
import { changeBoat } from './sail-boats';
import { sailNeeds, sailPeople } from './sail-people';
import { sailProof } from './sail-proof';
import { businessWith, isOpen, lacksCaptain, nameOf, noSailOn, seatsOn, told } from './sails';

/** A sail that guests have started, for themselves or with a price for each seat. */
export const sailKind: KindOf<KeptSail> = {
  all: sailsOf,
  people: sailPeople,
  needs: sailNeeds,
  owed,
  waits: (town, sail) => [...seatsWait(town, sail), ...captainWanted(town, sail)],
  day: onDay,
  earns: sailEarns,
  told: (town, sail, caller) =>
    seatsIn(town)
      .filter(({ sail: token, person }) => token === sail.token && person === caller)
      .map(seat => ({ title: nameOf(sail), status: seatStatus(seat), amount: seat.amount, day: sail.day })),
  steps(town, sail, person) {
    const seat = mySeats(town, person).find(({ token, refund }) => token === sail.token && !refund);
    if (!seat || sail.off) return [];
    const { token, title, captain: who, state: status, seats, care, receipt, jetty: where } = seat;
    // The caregiver comes on top of the seats: 2 seats with care make 3 places.
    const qty = seats + Number(care ?? false);
    const { phone, whatsapp } = businessWith(town, sail.captain) ?? {};
    const about = { kind: 'boat', title, who, status, qty, where, sea: sail.kind } as const;
    // A captain knows a seat by the money service's code for its payment.
    const opens = { opens: `?sail=${token}`, code: `sail-${token}`, says: receipt, ref: receipt };
    return [stepOn(sail.day, sail.at, { ...about, ...opens, phone: phone || whatsapp })];
  },
  proof: sailProof,
  boats,
};

/** How a seat stands, in the words of orders. */
function seatStatus({ paid, refund }: KeptSailSeat): OrderStatus {
  // Money that is offered or due already reads as cancelled; only money that was sent reads as
  // refunded.
  if (refund) return refund === 'done' ? 'refunded' : 'cancelled';
  return paid ? 'paid' : 'awaiting_payment';
}

/**
 * captainWanted aims its reminders a day and three hours before the sail is decided: for 15:45 on
 * a Friday, 15:45 on Thursday and 12:45 on Friday, before byDay is applied.
 */
const DAY = 86_400_000;

/** The team finds its captain when none of those who were asked takes it. */
function captainWanted(town: Town, sail: KeptSail): Waiting[] {
  if (!lacksCaptain(town, sail) || !isOpen(sail)) return [];
  const { token: code, host, decides: due = 0 } = sail;
  const person = seatsOn(town, sail)[0]?.person ?? host;
  const about = untilSeen({ kind: 'wanted captain', code, person, what: told(sail), link: `?sail=${code}` });
  return [{ ...about, due, remind: [due - DAY, due - 3 * HOUR].map(at => byDay(at, 0, due)) }];
}

/** Another boat of its business sails instead, or another captain. */
export function lacksBoat(town: Town, sail: KeptSail): void {
  // changeBoat has already written the new boat into the sail when it gives true, so the rest runs
  // only when the business has no other boat.
  const sailing = businessWith(town, sail.captain);
  if (!sailing || changeBoat(town, sail)) return;
  const says = 'You have no boat for this sail: it was given back';
  tellOwners(town, sailing, says, told(sail), `?sail=${sail.token}`);
  giveBackSail(town, sail, sailing);
}

/**
 * Lists what hangs on whom until the sail leaves. A private sail adds a second entry: without its
 * host the whole sail is taken off.
 */
function owed(town: Town, sail: KeptSail): Owed[] {
  if (sail.off || leaves(sail) <= Date.now()) return [];
  const { captain, boat, host, mode, others } = sail;
  const sailing = businessWith(town, captain);
  const aboard: Party[] = boat ? [`boat ${boat}`] : [];
  const by = sailing ? [business(sailing.id), ...aboard] : [];
  const counts = seatsOn(town, sail).flatMap(({ paid, person }) => (paid ? person : []));
  const isPrivate = mode === 'private';
  // A private sail is promised as soon as a business has it, even with nothing paid; a shared one
  // needs a paid seat or a guest without an account.
  const isPromised = counts.length > 0 || others > 0 || (isPrivate && sailing !== undefined);
  const off = (gone: Party): void => {
    if (aboard.includes(gone)) lacksBoat(town, sail);
    else if (sailing) giveBackSail(town, sail, sailing);
  };
  const called = { code: sail.token, says: told(sail), day: sail.day };
  return [
    isPromised ? { what: 'sail', by, to: counts, called, needs: aboard, off } : { by, needs: by, off },
    ...(isPrivate ? [{ needs: [guest(host)], off: () => void takeOff(town, sail, 'team') }] : []),
  ];
}

function boats(town: Town, sail: KeptSail): CountedOn[] {
  const isWanted = seatsOn(town, sail).length > 0 || sail.others > 0;
  // Of the sails that are off, only those with the weather's mark stay, since they can still go
  // again. One that is on counts once somebody has a place.
  if (sail.off ? !sail.kept_in : !isWanted) return [];
  return [
    {
      leaves: leaves(sail),
      staysIn: () => noSailOn(town, sail),
      kept_in: sail.kept_in === true,
      // Without the mark the sail would drop out of this list at the next look, and again could
      // not be reached.
      off(why) {
        takeOff(town, sail, 'weather', why);
        sail.kept_in = true;
      },
      again: () => goesAfterAll(town, sail),
    },
  ];
}

/**
 * The time taken runs until the boat is back: a day sail at 08:00 holds it until 14:00, six hours
 * later.
 */
function onDay(town: Town, sail: KeptSail, day: string): Kept[] {
  const { token, at: time, boat, captain } = sail;
  if (sail.day !== day || sail.off) return [];
  const title = joined(nameOf(sail), boat && withId(town.boats, boat)?.name);
  const takes = { from: leaves(sail), until: isBack(sail) };
  const whose = { business: captain, boat };
  const seats = seatsOn(town, sail).map(({ seats, care, person, phone, paid }) => ({
    person,
    phone,
    paid,
    qty: seats + Number(care),
  }));
  return eachGuest(town, { of: ['sail', token], title, time, takes, whose }, seats, sail.others);
}
