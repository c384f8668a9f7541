/*
 * Sets up jobs, teams and proven skills among the town's businesses, and sends a few sample guests
 * travelling around today's date. workTogether writes the first part and needs the businesses to
 * be there. travel keeps the guests' visits, books their boats and reports a late flight, at most
 * once for each day, which it remembers in town.travelled. askForPackage needs an account that
 * travel makes, so it comes after it, and travelling repeats travel when a new day has come.
 */
import { townDay } from '../../../src/shell/calendar/dates';
import type { Skill } from '../../../src/staff/planning/types';
import { addPerson } from '../../accounts/accounts';
import type { Happening } from '../../store/happenings';
import { nextId, type Town } from '../../store/town';
import { book } from '../me/sample-stay';

/**
 * Adds a field to the Town type from here and does nothing at run time. It is optional, so towns
 * without it stay valid.
 */
declare module '../../store/town' {
  interface Town {
    /** The day for which the sample guests travel; none where nobody does. */
    travelled?: string;
  }
}

/** What the office plans with: jobs that were given, businesses that work together, and today's guests. */

const DAY = 86_400_000;

/** Days since the last job. */
const JOBS: [kind: string, business: string, ago: number][] = [
  ['boat', 'first-wave', 2],
  ['boat', 'channel-boats', 9],
  ['boat', 'nyota-sails', 5],
  ['guide', 'alley-walkers', 1],
  ['guide', 'old-town-stories', 12],
  ['cook', 'helping-lane', 3],
  ['cook', 'jiko-la-majirani', 6],
];

/**
 * The leader is listed among the members as well, with a skill like the others.
 */
const TEAMS: [name: string, leader: string, members: [business: string, skill: Skill][]][] = [
  [
    'One house, top to bottom',
    'coral-lime',
    [
      ['coral-lime', 'services.mason'],
      ['bakari-electric', 'services.electrician'],
      ['maji-matamu-plumbing', 'services.plumber'],
      ['rangi-rangi', 'services.painter'],
    ],
  ],
  [
    'Weddings on the sand',
    'nyumba-njema',
    [
      ['nyumba-njema', 'services.cook'],
      ['picha-na-grace', 'services.photographer'],
      ['auntie-mwajuma', 'services.babysitter'],
    ],
  ],
];

/** These have shown a certificate. */
const CHECKED: [business: string, skill: Skill, proof: string][] = [
  ['bakari-electric', 'services.electrician', 'Certificate, seen at the office'],
  ['nyumba-njema', 'services.cook', 'Cooked lunch for nine of us'],
];

/**
 * Every slug in the lists above must exist in the town, or reading its id throws. Turns and teams
 * are replaced, not added to.
 */
export function workTogether(town: Town): void {
  const called = (slug: string) => town.businesses.find(business => business.slug === slug)!;
  town.turns = JOBS.map(([kind, slug, ago]) => ({
    kind,
    business: called(slug).id,
    at: Date.now() - ago * DAY,
  }));
  town.teams = TEAMS.map(([name, leader, members]) => ({
    name,
    leader: called(leader).id,
    members: members.map(([slug, skill]) => ({ business: called(slug).id, skill })),
  }));
  // Replaces all skills of the business by this single one.
  for (const [slug, skill, proof] of CHECKED) called(slug).skills = { [skill]: { proof, at: Date.now() } };
}

interface Row {
  name: string;
  people: number;
  area: string;
  /** Days from today. */
  arrive: number;
  /**
   * Counted like arrive: -5 and 0 mean somebody who came five days ago and leaves today.
   */
  leave: number;
  airline: string;
  flight: string;
  land: string;
  fly: string;
  boat?: true;
}

/**
 * Shared by two guests and by the note in travel, so that the delay names the very flight they are
 * on.
 */
const LATE = { airline: 'Jambojet', flight: 'JM 8150', land: '17:40' };

/** Two are on the flight that is late, and one of them has no boat yet. */
const GUESTS: Row[] = [
  {
    name: 'Grace Wanjiru',
    people: 3,
    area: 'Shela',
    arrive: 0,
    leave: 4,
    ...LATE,
    fly: '13:15',
    boat: true,
  },
  { name: 'Tom Keller', people: 2, area: 'Zandrel Old Town', arrive: 0, leave: 6, ...LATE, fly: '' },
  {
    name: 'Njeri Kamau',
    people: 4,
    area: 'Manda',
    arrive: 0,
    leave: 3,
    boat: true,
    airline: 'Safarilink',
    flight: 'F2 704',
    land: '11:20',
    fly: '15:00',
  },
  {
    name: 'Paolo Conti',
    people: 2,
    area: 'Shela',
    arrive: -5,
    leave: 0,
    boat: true,
    airline: 'Skyward Express',
    flight: 'OW 211',
    land: '10:05',
    fly: '15:10',
  },
  {
    name: 'Amani Odhiambo',
    people: 5,
    area: 'Shela',
    arrive: 2,
    leave: 7,
    airline: 'Safarilink',
    flight: 'F2 706',
    land: '16:10',
    fly: '09:30',
  },
];

/**
 * Replaces the first space only, which is enough for names of two words. travel finds its guests
 * again by this address, so a changed name makes a new person.
 */
const emailOf = (name: string): string => `${name.toLowerCase().replace(' ', '.')}@zandrel.example`;

/** Sends the sample guests on their way, today as on every other day. */
export function travel(town: Town): void {
  const [today, transfer] = [townDay(), town.items.find(({ title }) => title === TRANSFER)];
  // Without this, each further call on the same day would book the boats and add the flight note
  // again.
  if (town.travelled === today) return;
  town.travelled = today;
  // Takes name and boat out, so they do not end up in the visit.
  for (const { name, people, area, boat, ...row } of GUESTS) {
    const email = emailOf(name);
    const guest = town.people.find(one => one.email === email) ?? addPerson(town, email, { name });
    const [arrive, leave] = [townDay(row.arrive), townDay(row.leave)];
    // The row still has arrive and leave as numbers of days. It is spread first so that the dates
    // replace them.
    town.visits = { ...town.visits, [guest.id]: { ...row, by: 'fly', people, area, arrive, leave } };
    // Who is here already needs the boat for leaving, the others for coming: Paolo came five days
    // ago and gets it for his last day, Grace for her first.
    if (boat && transfer) book(town, guest, transfer, arrive < today ? leave : arrive, people);
  }
  const { airline, flight } = LATE;
  const note = { airline, flight, delay: 50, note: 'Fog in Nairobi. The boats wait.' };
  town.flight_notes = [...(town.flight_notes ?? []), { day: today, ...note }];
}

/**
 * May stand below travel, which reads it only when called.
 */
const TRANSFER = 'Airport boat to Shela';

/** One of them would like a house with a cook at one price, and nobody has answered yet. */
export function askForPackage(town: Town): void {
  // Found only after travel has run; without the person or the house nothing is asked. Each call
  // adds another request.
  const person = town.people.find(({ email }) => email === emailOf('Amani Odhiambo'))?.id;
  const item = town.items.find(({ title }) => title === 'Tower house for six')?.id;
  if (!person || !item) return;
  const wish = { nights: 5, extras: ['cook', 'music'], note: 'My mother turns seventy.', made: Date.now() };
  town.package_asks = [...(town.package_asks ?? []), { id: nextId(town), person, item, ...wish }];
}

/**
 * Goes on only where travel has run before, so a town that began without these guests does not get
 * them later.
 */
export const travelling: Happening = {
  tend: town => {
    if (town.travelled) travel(town);
  },
};
