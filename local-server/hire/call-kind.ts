/*
 * Describes a call for help at once in the terms that all kinds of orders share: who is concerned,
 * what waits, what stands in a day or a trip, and who owes what. The state is read from the call
 * itself: taken names who comes, over ends it, and made or taken_at gives the day. Calling off
 * goes back to the call-outs, which change the call and tell the others.
 */
import { townClock, townDay, townTime } from '../../src/shell/calendar/dates';
import { joined } from '../../src/shell/text/text';
import { apart } from '../business/owner/apart';
import { guest, type KindOf, type Owed, worker } from '../concerned/kind';
import { stepOn } from '../me/trips/steps';
import type { Town } from '../store/town';
import {
  calledOff,
  callText,
  callWaits,
  comesUntil,
  isOver,
  type KeptCallOut,
  linkTo,
  othersAsked,
  roughly,
} from './call-outs';
import { workerAs } from './hire-people';
import { workerWith } from './records';

export const callKind: KindOf<KeptCallOut> = {
  proof: 'Its guest pays from hand to hand, and gives no stars',
  boats: 'It needs no boat',
  all: ({ callouts = [] }) => callouts,
  // While nobody has accepted, everyone who was asked is concerned; afterwards only the one who
  // comes, beside the guest.
  people(town, call) {
    const { person, taken, asked = [] } = call;
    const link = linkTo(call);
    return [
      { as: 'pays', person, link },
      ...(taken === undefined
        ? asked.map(account => ({ as: 'does', person: account, link }) as const)
        : workerAs(town, taken, link)),
    ];
  },
  // Notes stay when it is over: whoever was asked reads no house in them.
  needs: (_, call, { as }, more) => joined(as === 'pays' ? callText(call) : roughly(call), more),
  owed,
  earns: 'Its guest pays whoever comes, and nobody writes down how much',
  told: (_, call, caller) => {
    const day = townDay(0, call.taken_at ?? call.made);
    // A call keeps no mark for being done, so the day decides: accepted yesterday it reads
    // completed, today confirmed.
    const status = day < townDay() ? 'completed' : 'confirmed';
    const isComing = call.taken !== undefined && !call.over;
    return call.person === caller && isComing ? [{ title: callText(call), status, day }] : [];
  },
  steps(town, call, person) {
    const { name, phone } = workerWith(town, call.taken ?? null) ?? {};
    if (call.person !== person || call.over || !name) return [];
    const [day, time] = townTime(call.taken_at ?? call.made).split(' ');
    const about = { title: callText(call), who: name, phone, opens: linkTo(call) };
    return [stepOn(day!, time, { ...about, kind: 'booking', status: 'On the way', code: `call-${call.id}` })];
  },
  waits: (town, call) => (call.over || call.taken !== undefined ? [] : [callWaits(town, call)]),
  day(town, call, day) {
    const { over, taken, taken_at: from = 0, id, person, phone } = call;
    // It stands only on the day it was accepted: taken at 23:30 it lasts until 00:30, yet the next
    // day does not show it.
    if (over || taken === undefined || townDay(0, from) !== day) return [];
    const when = { time: townClock(from), takes: { from, until: comesUntil(call) } };
    const about = { title: callText(call), person, phone, qty: 1, paid: false, ...when };
    const whose = { hands: [worker(taken)] };
    return [apart(town, { ...about, of: ['call', String(id)], whose })];
  },
};

const DAY = 86_400_000;

/** Who was called and has accepted is there within the day. */
function owed(town: Town, call: KeptCallOut): Owed[] {
  // An accepted call does not run out in isOver, so its age ends it here: made 25 hours ago, it is
  // owed no more.
  if (isOver(call) || call.made <= Date.now() - DAY) return [];
  const coming = workerWith(town, call.taken ?? null);
  const by = coming ? [worker(coming.id)] : [];
  // When whoever accepted goes, the others are asked again; when the guest goes, the call ends.
  const off = (gone: string): void =>
    coming && gone === by[0] ? othersAsked(town, call, coming) : calledOff(town, call);
  return [{ what: 'work', by, needs: [...by, guest(call.person)], off }];
}
