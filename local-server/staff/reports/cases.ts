import type { Side } from '../../../src/places/orders/took-place';
import { townTime } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import { joined } from '../../../src/shell/text/text';
import type { OrderCase } from '../../../src/staff/reports/types';
import { type Behind, behindBusiness } from '../../accounts/one-person';
import { admin, allowed, staffOnly } from '../../accounts/rights';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { flag, oneOf, text, whole } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import { type KindOf, kindOf } from '../../concerned/kind';
import { except, isGuest, tell } from '../../concerned/tell';
import { type AnyBooked, bookedWith, type Found, factsOf } from '../../concerned/took-place/proof';
import { codeIn, isUnsettled, type MoneyBack, settled, wordOn } from '../../concerned/took-place/words';
import { GOES_BACK } from '../../market/paying/sent-back';
import { withId } from '../../store/lists';
import type { Town } from '../../store/town';
import { notOwnWord } from '../own-word';

/** What whoever is right reads, and the other side. */
const AS_SAID = [
  'Our team has decided: it is as you say',
  'Our team has decided: it is as the other side says',
] as const;
const PAID_OUT = [
  'Our team has decided: the money is yours',
  'Our team has decided: nothing goes back',
] as const;

/** Their seller was wrong: the guest has it, or the rest of it, as it was booked. */
const STANDS = {
  guest: 'Our team has decided: you were there, and your booking stands',
  seller: 'Our team has decided: your guest was there, and the booking stands',
};

/** One booking of any kind with all that belongs to it, for when something went wrong. */
export const caseRoutes: Routes = {
  'GET team/orders/:code/case': (ask): OrderCase => {
    allowed(ask, staffOnly);
    const all = caseOf(ask.town, bookedIn(ask));
    return marked(all, decided(all));
  },
  'POST team/orders/:code/hold': ask => {
    allowed(ask, staffOnly);
    const found = bookedAsSeen(ask);
    const reason = text(ask.body, 'reason') || refuse(400, 'Say why');
    if (!flag(ask.body, 'on')) notOwnWord(ask, ...behind(ask.town, found));
    found.booked.payout_hold = flag(ask.body, 'on') ? reason : undefined;
  },
  /**
   * They say different things, and the team says who is right: all of the money is theirs. `there` is a guest who was missed
   * and has come: nobody let them down, and the booking goes on.
   */
  'POST team/orders/:code/right': ask => {
    const { id: by } = allowed(ask, staffOnly);
    const { town } = ask;
    const found = bookedAsSeen(ask);
    const right = oneOf(ask.body, 'right', ['guest', 'seller', 'there']);
    const { kind, booked, proof } = found;
    const isMissed = wordOn(town, kind, codeIn(booked))?.says === 'absent' && !proof.free?.(booked);
    if (!isDisputed(town, found) || (right === 'there' && !isMissed))
      refuse(409, 'There is nothing to decide any more');
    notOwnWord(ask, ...behind(town, found));
    const { left: amount } = factsOf(town, found);
    if (right === 'guest' && amount) {
      allowed(ask, admin);
      giveBack(town, found, { amount, reason: 'It is as the guest says', by, at: Date.now() });
    }
    delete found.booked.payout_hold;
    decide(town, found, right !== 'guest');
    const [yes, no] = right === 'seller' && amount ? PAID_OUT : AS_SAID;
    const title = (side: Side): string => (right === 'there' ? STANDS[side] : side === right ? yes : no);
    tell(town, [found.kind, found.booked] as never, one =>
      one.as === 'follows' || one.as === 'brings'
        ? undefined
        : { title: title(isGuest(one) ? 'guest' : 'seller') },
    );
  },
  'POST team/orders/:code/refund': (ask): { note: string } => {
    const { id: by } = allowed(ask, admin);
    const { town, body } = ask;
    const found = bookedAsSeen(ask);
    const { left } = factsOf(town, found);
    if (!left) refuse(409, 'Nothing of this booking can go back: it is not paid, or all of it went back');
    notOwnWord(ask, ...behind(town, found));
    const amount = whole(body, 'amount', 1, 10_000_000);
    if (amount > left) refuse(409, `At most ${money0(left)} can still go back`);
    const reason = text(body, 'reason') || refuse(400, 'Say why');
    giveBack(town, found, { amount, reason, by, at: Date.now() });
    // What both sides say differently is decided with that: the rest is for whoever provided it.
    if (isDisputed(town, found)) decide(town, found, amount < left);
    else if (amount === left) settled(town, found.kind, codeIn(found.booked));
    return { note: 'Recorded, and the guest knows. This practice town moves no money.' };
  },
};

const bookedIn = ({ town, params }: Ask): Found =>
  bookedWith(town, params.code) ?? refuse(404, 'There is no booking with this code');

/** Whoever pays, provides or does it: the money is theirs. The team, which leads some trips itself, earns nothing by them. */
function behind(town: Town, { kind, booked }: Found): Behind[] {
  const { people } = kindOf(kind) as KindOf<AnyBooked>;
  const seller = 'business' in booked ? withId(town.businesses, booked.business) : undefined;
  return [
    {
      people: people(town, booked).flatMap(({ as, person, of }) =>
        as === 'follows' || (as === 'provides' && !of) ? [] : person,
      ),
    },
    ...(seller ? [behindBusiness(seller)] : []),
  ];
}

const isDisputed = (town: Town, { kind, booked }: Found): boolean =>
  isUnsettled(town, kind, codeIn(booked)) && wordOn(town, kind, codeIn(booked))?.against !== undefined;

function decide(town: Town, { kind, booked, proof }: Found, isPaid: boolean): void {
  settled(town, kind, codeIn(booked));
  if (proof.decided) proof.decided(town, booked, isPaid);
  else if (isPaid) proof.had?.(town, booked);
}

/** Money goes back: whoever has paid it and whoever has earned it read how much. */
function giveBack(town: Town, found: Found, back: MoneyBack): void {
  const { kind, booked, proof } = found;
  const { amount, reason } = back;
  const isAll = amount === factsOf(town, found).left;
  const isOff = proof.back?.(town, booked, back);
  if (proof.caseTells) booked.refunds = [...(booked.refunds ?? []), back];
  if (isOff) return;
  const people = (kindOf(kind) as KindOf<AnyBooked>).people(town, booked);
  // A captain who sails for a business is paid by that.
  const earns = people.some(({ of }) => of) ? 'provides' : 'does';
  const title = isAll ? 'Your guest has the money back' : 'A part goes back to your guest';
  tell(town, [kind, booked] as never, one => {
    if (one.as === 'pays' && proof.caseTells)
      return { title: GOES_BACK, more: joined(money0(amount), reason) };
    return one.as === earns && except()(one) === true ? { title, more: money0(amount) } : undefined;
  });
}

/** What somebody decides upon: who gives money back has seen what went back before, and what both sides say. */
const decided = ({ order: { status, hold, left }, refunds, words }: OrderCase) => ({
  status,
  hold,
  left,
  refunds,
  words,
});

function bookedAsSeen(ask: Ask): Found {
  const found = bookedIn(ask);
  const now = caseOf(ask.town, found);
  stillAs(ask.body, now, decided(now));
  return found;
}

function caseOf(town: Town, found: Found): OrderCase {
  const { kind, booked, proof } = found;
  const { payout_hold, refunds = [] } = booked;
  const { title, ...facts } = factsOf(town, found);
  const person = 'person' in booked ? booked.person : undefined;
  const business = 'business' in booked ? booked.business : undefined;
  const chat = town.chats?.find(one => one.person === person && one.business === business);
  const nameOf = (by: number): string => town.people.find(({ id }) => id === by)?.name ?? 'Marhalo Zandrel';
  const word = wordOn(town, kind, codeIn(booked));
  const disputed = word?.against !== undefined && !word.over;
  return {
    order: {
      ...facts,
      code: codeIn(booked),
      item: { title },
      free: proof.free?.(booked) || undefined,
      hold: payout_hold !== undefined || disputed,
      hold_reason: payout_hold ?? (disputed ? 'Guest and seller say different things' : ''),
    },
    words: word && {
      says: word.says,
      by: word.by,
      at: townTime(word.at),
      against: word.against ? townTime(word.against) : undefined,
      over: word.over ? townTime(word.over) : undefined,
    },
    refunds: refunds.map(({ reason, by, amount }) => ({ reason, by_name: nameOf(by), amount })),
    chat: (chat?.messages ?? []).map(({ by, at, body }) => ({
      from_biz: by === 'business',
      body,
      created_at: townTime(at),
    })),
  };
}
