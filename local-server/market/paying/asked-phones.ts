import { byWhen } from '../../../src/shell/calendar/deadline';
import { money0 } from '../../../src/shell/text/money';
import { personBy } from '../../accounts/accounts';
import { mayWake, wakes, wasWanted } from '../../accounts/how-often';
import { refuse } from '../../asking/ask';
import { officeOf } from '../../business/town-office';
import { noteTo } from '../../me/notes/notes';
import { withId } from '../../store/lists';
import type { Town } from '../../store/town';
import { stillUntil } from '../../town/standstill';

/** The phone that is asked to pay need not belong to whoever asks. */

interface Asked {
  /** 0 for somebody without an account. */
  person: number;
  /** International digits, or "card". */
  phone: string;
}

/** What others ask of a phone keeps its owner from nothing. */
const sidesOf = (town: Town, { person, phone }: Asked) => ({
  by: person || phone,
  to: personBy(town, phone)?.id === person ? undefined : phone,
});

function mustWork(town: Town): void {
  const works = stillUntil(town, 'mpesa');
  if (works) refuse(409, `M-Pesa does not work now: pay after ${byWhen(works)}`);
}

/** Refuses before anything is booked what `asksPhone` would refuse. */
export function mayAskPhone(town: Town, asked: Asked): void {
  mustWork(town);
  mayWake(town, 'payments', sidesOf(town, asked));
}

export function asksPhone(town: Town, asked: Asked): void {
  mustWork(town);
  wakes(town, 'payments', sidesOf(town, asked));
}

/** Somebody has typed their PIN: who did so by mistake reads for what. */
export function phoneHasPaid(town: Town, asked: Asked, total: number): void {
  wasWanted(town, 'payments', sidesOf(town, asked));
  const owner = personBy(town, asked.phone);
  if (!total || !owner || owner.id === asked.person) return;
  const buyer = withId(town.people, asked.person)?.name || 'somebody else';
  noteTo(town, owner, {
    grp: 'bookings',
    title: `Your phone has paid ${money0(total)} for ${buyer}`,
    body: 'Was it a mistake? Write to our team',
    link: `?shop=${officeOf(town).slug}`,
  });
}
