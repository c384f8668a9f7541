import { add, momentOf } from '../../src/shell/calendar/dates';
import { joined } from '../../src/shell/text/text';
import { type Entry, gave } from '../business/ledger/entries';
import { allOf, apart } from '../business/owner/apart';
import { guest, type KindOf, type Owed, worker } from '../concerned/kind';
import { stepOn } from '../me/trips/steps';
import type { Town } from '../store/town';
import { hireNeeds, hirePeople } from './hire-people';
import { hireProof } from './hire-proof';
import { hiresOf, type KeptHire, workerWith } from './records';
import { hireWaits, takenBack } from './requests';
import { hoursOf, myHire, serviceName, taskOf, whichHire } from './states';

/** Somebody who is hired for hours or days. */
export const hireKind: KindOf<KeptHire> = {
  proof: hireProof,
  all: hiresOf,
  people: hirePeople,
  needs: hireNeeds,
  owed,
  waits: (town, hire) => [hireWaits(town, hire)],
  earns,
  steps(town, hire, person) {
    if (hire.person !== person || hire.status !== 'confirmed') return [];
    const {
      code,
      date: day,
      days,
      service_name: title,
      who,
      state: status,
      reply,
      phone,
    } = myHire(town, hire);
    const time = /^\d\d:\d\d$/.exec(reply?.time ?? '')?.[0];
    const about = { kind: 'booking', title, who: who ?? undefined, status, code, ref: code, phone } as const;
    const until = add(day, days - 1);
    const opens = '?go=requests';
    return [stepOn(day, time, { ...about, until, qty: hire.people ?? 1, says: '?go=asks', opens })];
  },
  day(town, hire, day) {
    const { date_from, days, status, code, place, person, phone } = hire;
    if (status !== 'confirmed' || date_from > day || add(date_from, days) <= day) return [];
    const kept = apart(town, {
      of: ['work', code],
      title: joined(serviceName(town, hire), taskOf(town, hire)?.task, place),
      time: hire.reply?.time || hire.hours,
      qty: 1,
      person,
      phone,
      paid: false,
      takes: hoursOf(hire, [day])[0] ?? allOf(day),
      whose: { hands: [workerWith(town, hire.worker)?.account] },
    });
    return [{ ...kept, note: hire.note }];
  },
};

function owed(town: Town, hire: KeptHire): Owed[] {
  const by = hire.worker === null ? [] : [worker(hire.worker)];
  if (hire.status === 'done' || hire.status === 'cancelled') return [{ what: 'past', by }];
  return [
    {
      what: hire.status === 'confirmed' ? 'work' : 'asked',
      by,
      to: [hire.person],
      called: {
        code: hire.code,
        says: whichHire(town, hire),
        day: hire.date_from,
        takes: [hire.date_from, add(hire.date_from, hire.days - 1)],
        ends: true,
      },
      needs: [...by, guest(hire.person)],
      off: () => takenBack(town, hire),
    },
  ];
}

/** Guests pay those whom they hire themselves. */
function earns(_: Town, hire: KeptHire): Entry[] {
  const { code, worker: id, person: by, made: at, reply, est_kes, status } = hire;
  if (status !== 'done' && status !== 'confirmed') return [];
  const paid = reply?.kes ?? est_kes ?? 0;
  const had = momentOf(`${hire.date_from} 12:00`);
  const held = status !== 'done';
  return [gave('hire', code, `worker ${id ?? 0}`, { by, at, had, held, paid, cash: true })];
}
