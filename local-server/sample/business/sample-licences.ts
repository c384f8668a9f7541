/*
 * Builds the checklist of licences for each trade, and fills a town with requests for help and
 * with tourism licence numbers. The checklist is worked out once, when the module loads, from two
 * tables: one describes each licence, the other names those that a trade needs. The town's part
 * reuses the same licence names, and it needs people and businesses to be there already.
 */
import type { Checklist, LicenceLine } from '../../../src/business/licences/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import { nextId, type Town } from '../../store/town';

/** Licences that trades need. The amounts are samples: nobody has asked an office yet. */

type Sample = [name: string, office: string, kes: number, needs: string];

/**
 * The keys are kept as exact names while each row is checked as a Sample, so a misspelt key in the
 * tables below does not compile.
 */
const LICENCES = {
  permit: ['Business permit', 'County trade office', 5000, 'Your ID and where you work'],
  kitchen: ['Kitchen inspection', 'County health office', 3000, 'A visit to your kitchen'],
  health: ['Food handler’s certificate', 'County health office', 1200, 'Your ID and a health check'],
  fire: ['Fire safety certificate', 'County fire office', 0, 'A visit to your house or shop'],
  fishing: ['Fishing licence', 'County fisheries office', 1500, 'Your ID and the boat’s number'],
  tourism: ['Tourism licence', 'National tourism office', 12_000, 'Your business permit and ID'],
  guiding: ['Guide’s licence', 'National tourism office', 4000, 'Your ID, two photos and a first aid course'],
  captain: ['Captain’s certificate', 'National boat office', 6000, 'Your ID, two photos and an eye test'],
  boat: ['Boat registration', 'National boat office', 3500, 'The boat’s number and who owns it'],
  safety: ['Boat safety check', 'National boat office', 0, 'The boat, with its life jackets'],
} satisfies Record<string, Sample>;

const TRADES: Record<string, (keyof typeof LICENCES)[]> = {
  'Boat captain': ['captain', 'boat', 'safety', 'tourism'],
  Fisherman: ['fishing', 'boat', 'safety'],
  'Tour guide': ['guiding', 'permit'],
  'Guest house': ['permit', 'fire', 'tourism'],
  Cook: ['permit', 'kitchen', 'health'],
  'Street food': ['permit', 'health'],
  Shop: ['permit', 'fire'],
  'Henna artist': ['permit', 'tourism'],
};

function line([name, office, kes, needs]: Sample): LicenceLine {
  // The first word of the office decides: "National boat office" gives national, and whatever else
  // gives county. A new office has to be named with that in mind.
  const who = office.startsWith('National') ? 'national' : 'county';
  // An amount of 0 stands for one not known, not for a free licence. The 0 itself still goes into
  // kes.
  const fee = kes ? `${money0(kes)} a year` : 'Ask at the office';
  return { name, office, fee, needs, kes, who, src: 'Sample amount', tbc: 1 };
}

/**
 * Licences keep the order in which their trade lists them. Each trade gets line objects of its
 * own, even for the permit that six of them share.
 */
export const DRAFT: Checklist = Object.fromEntries(
  Object.entries(TRADES).map(([trade, all]) => [trade, all.map(key => line(LICENCES[key]))]),
);

/** Who is being helped, by the end of their phone number. */
const HELP: [
  phone: string,
  trade: string,
  licence: keyof typeof LICENCES | '',
  status: string,
  last4?: string,
][] = [
  ['0612', 'Tour guide', 'guiding', 'asked'],
  ['0652', 'Fisherman', '', 'asked'],
  ['0600', 'Cook', 'kitchen', 'papers'],
  ['0651', 'Boat captain', 'captain', 'office'],
  ['0619', 'Boat captain', 'boat', 'confirmed', '40K7'],
  ['0007', 'Cook', 'health', 'confirmed', '2218'],
  ['0650', 'Street food', 'permit', 'confirmed', '9031'],
];

/** Tourism licences: the number, and in how many days it ends. */
const NUMBERS: Record<string, [no: string, days: number]> = {
  'nyota-sails': ['SAMPLE-2071', 210],
  'kasa-beach-hotel': ['SAMPLE-1148', 95],
  'fort-lane-house': ['SAMPLE-1630', 300],
  'mwanaidi-and-the-wind': ['SAMPLE-0956', -24],
};

const DAY = 86_400_000;

export function helpToLicences(town: Town): void {
  const agent = town.people.find(({ role }) => role === 'agent')?.id;
  // The list is replaced as a whole. A row whose phone ending fits nobody is left out and uses up
  // no id.
  town.licence_help = HELP.flatMap(([phone, trade, licence, status, last4], i) => {
    const person = town.people.find(one => one.phone.endsWith(phone))?.id;
    if (!person) return [];
    // Age follows the row's place in HELP, also when earlier rows were left out: the first was
    // made one day ago, the seventh seven days. An agent is set only once a request is past
    // "asked", and last4 and seen_on come together or not at all.
    return {
      id: nextId(town),
      person,
      trade,
      status,
      made: Date.now() - (i + 1) * DAY,
      licence: licence ? LICENCES[licence][0] : 'Not sure which one',
      ...(status !== 'asked' && { agent }),
      ...(last4 && { last4, seen_on: townDay(-20) }),
    };
  });
  for (const business of town.businesses) {
    // A business without a number gets an empty list here, so no is undefined and its tourism
    // stays as it was. Negative days give a licence that has ended: -24 sets the end 24 days ago.
    const [no, days] = NUMBERS[business.slug] ?? [];
    if (no) business.tourism = { no, until: townDay(days) };
  }
}
