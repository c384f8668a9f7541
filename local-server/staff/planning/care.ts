import { randomBytes } from 'node:crypto';
import type { CareLine } from '../../../src/market/basket/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { phoneNumber } from '../../../src/shell/text/phone';
import type { Caller, CareLink, OnDuty } from '../../../src/staff/planning/types';
import { addPerson, personBy } from '../../accounts/accounts';
import { isCalled, madeFor } from '../../accounts/care-plans';
import { nameIn } from '../../accounts/names';
import { allowed, isOfTeam, staffOnly } from '../../accounts/rights';
import { phoneIn } from '../../accounts/sign-in';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { day, flag, isHour, records, text, whole } from '../../asking/fields';
import { captainOf } from '../../boats/captains/sailors';
import { liveBoats } from '../../boats/kept-boats';
import { staysIn } from '../../boats/kept-in';
import { workersOf } from '../../hire/records';
import { liveItem } from '../../places/places';
import type { Person, Town } from '../../store/town';
import { bookingsOf } from './callers';

/** The desk of the care team: who calls, who is there to help, and a plan that the caller opens by a link. */
export const careRoutes: Routes = {
  'GET care/find': (ask): Caller => {
    allowed(ask, staffOnly);
    const { town, query } = ask;
    const typed = text(query, 'phone');
    const named = phoneNumber(typed) ? [] : withName(town, typed);
    // Several people are called so: the team asks for the number.
    if (named.length > 1) return { phone: '', orders: [], named };
    const phone = named[0]?.phone || phoneIn(query);
    const people = accountsOf(town, phone);
    return { phone, orders: [], ...(people.length && callerOf(town, people)) };
  },
  'GET care/now': (ask): OnDuty => {
    allowed(ask, staffOnly);
    return {
      groups: onDuty(ask.town).map(([group, names]) => ({ group, who: names.map(name => ({ name })) })),
    };
  },
  'POST care/links': (ask): CareLink => {
    allowed(ask, staffOnly);
    const { town, body, base } = ask;
    const phone = phoneIn(body);
    const known = personBy(town, phone);
    if (known && isOfTeam(known)) refuse(409, 'This number belongs to the team: they sign in by themselves');
    const lines = linesIn(ask);
    // Whoever has the link opens this plan with it, and nothing that was the caller's before.
    const name = nameIn(body) || (known?.name ?? '');
    const lent = flag(body, 'lent') || (known && !isCalled(known, name)) || undefined;
    const person = addPerson(town, phone, { name, unproved: phone, by_care: true, lent });
    const link = { id: randomBytes(12).toString('hex'), person: person.id, lines, at: Date.now() };
    town.care_links = [...(town.care_links ?? []), { ...link, note: text(body, 'note') }];
    // Nothing is sent from here: the team copies the link.
    return { sent: false, url: `${base}/app/?care=${link.id}` };
  },
};

const MOST_NAMED = 20;

/** Who is called so, as far as they have a number. */
const withName = ({ people }: Town, name: string): { name: string; phone: string }[] =>
  people
    .filter(one => name && one.phone && !one.by_care && one.name.toLowerCase().includes(name.toLowerCase()))
    .slice(0, MOST_NAMED)
    .map(({ name, phone }) => ({ name, phone }));

/** The caller's own account, and those that were made for plans of theirs. */
function accountsOf(town: Town, phone: string): Person[] {
  const own = personBy(town, phone);
  const made = madeFor(town, phone);
  return own ? [own, ...made] : made;
}

function callerOf(town: Town, people: Person[]): Omit<Caller, 'phone'> {
  const { id, name, since } = people[0]!;
  const { arrive, leave, area } = town.visits?.[id] ?? {};
  return {
    user: { name, since: since ? townDay(0, since) : '' },
    trip: arrive && leave && leave >= townDay() ? { arrive, leave, area: area ?? '' } : undefined,
    orders: bookingsOf(town, people),
  };
}

/** Who can be sent or asked now. */
const onDuty = (town: Town): [group: string, names: string[]][] => [
  ['Captains', [...new Set(liveBoats(town).map(boat => captainOf(town, boat).name))]],
  ['Runners', (town.runners ?? []).map(({ name }) => name)],
  [
    'Helpers',
    workersOf(town)
      .filter(({ status, available_now }) => status === 'live' && available_now)
      .map(({ name }) => name),
  ],
];

const MOST_LINES = 40;

/** What is planned; everything costs what its listing costs. */
function linesIn({ town, body }: Ask): CareLine[] {
  const lines = records(body, 'lines', MOST_LINES);
  if (!lines.length) refuse(400, 'Put something into the plan first');
  return lines.map(line => {
    const item = liveItem(town, line.item_id);
    const date_for = day(line, 'date_for') || undefined;
    const why = staysIn(town, item, date_for ?? townDay());
    if (why) refuse(409, why);
    const time = isHour(line.time) ? line.time : undefined;
    return { item_id: item.id, qty: whole(line, 'qty', 1, 1000), date_for, time };
  });
}
