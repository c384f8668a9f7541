import { openingOf } from '../../places/catalogue/opening-shown';
import type { Danger } from '../../places/danger/danger';
import { call } from '../../shell/operations-table';
import { k29T, serverText } from '../../shell/text/words';
import type { Word } from '../../words';
import { nearestLine } from '../danger-help';
import type { Who } from './asked';
import { callsHost, callTo } from './own-bookings';
import { type Reply, saying, type Way } from './reply';
import { boatsStay } from './sea-and-sky';
import { askTeam } from './told-of';
import type { Topic } from './topics';
import { hours, shopsCalled } from './town-facts';
import { mayBeIll } from './worries';

/** Who knows what the app cannot know for sure, by what somebody worries about. */

interface Awake {
  says?: string;
  ways?: readonly Way[];
}

interface Knows {
  says: Word;
  ways?: readonly Way[];
  /** What is sure all the same; empty when nothing is. */
  known?(question: string): string;
  /** Who can be asked now. */
  now?(): Awake | Promise<Awake>;
  /** The team can ask for them. */
  team?: true;
  /** Where a question is surely about one of these, its answer is known. */
  facts?: readonly Topic[];
}

const DOCTOR: Way = ['Doctor & hospital', call('v335Health', 'doc')];

export const GRAVE_SIGNS: Word =
  'Go to the hospital now with a high fever (it can be malaria), after a blow on the head or something poisonous, also if they seem well, and whenever somebody swells up, is pale, confused or very sleepy, or cannot drink.';

/** The line of whoever comes soonest in such a danger. */
export function lineFor(danger: Danger): Way[] {
  const { name = '', phone } = nearestLine(danger) ?? {};
  return callTo(serverText(name), phone?.replace(/^\+/, ''));
}

/** Whoever needs medicine while the pharmacies sleep goes to the hospital. */
export const pharmaciesNow = (): Reply | undefined =>
  shopsCalled('pharmacy').some(shop => openingOf(shop) === 'open')
    ? hours('pharmacy open')
    : { says: k29T('No pharmacy is open now. The hospital helps at night, too.'), ways: [DOCTOR] };

const host = async () => ({ ways: await callsHost() });

export const KNOWS: Record<Who, Knows> = {
  doctor: {
    says: 'Only a doctor or a pharmacist can tell: ask before you do anything or take anything.',
    ways: [DOCTOR, ['Pharmacy', call('v335Health', 'rx')]],
    known: question => (mayBeIll(question) ? k29T(GRAVE_SIGNS) : ''),
    now: () => ({ says: saying(pharmaciesNow()?.says, k29T('In danger call 999 or 112.')) }),
    facts: [
      'diet',
      'emergency',
      'flyAfterDive',
      'health',
      'mosquitoes',
      'pharmacy',
      'specialist',
      'tapWater',
      'vaccination',
    ],
  },
  kitchen: {
    says: 'Ask in the kitchen how fresh it is and what is in it, and leave it when you are in doubt.',
    ways: [DOCTOR],
    facts: ['streetFood', 'tapWater'],
  },
  captain: {
    says: 'Ask a captain or at the jetty right before, and stay ashore when they doubt it or when it is dark. Nobody should be on the water alone, and children need a life jacket and an adult.',
    ways: [
      ['The sea today', call('v315Sea')],
      ['Tides', call('openTide')],
    ],
    known: boatsStay,
    facts: ['onBoard', 'swimming', 'wheelchair'],
  },
  unattended: {
    says: 'Leave no child alone by the water, in a boat or at night. Ask whoever offers it whether an adult stays with them.',
    ways: [['Babysitter / nanny', call('hireService', 'babysitter')]],
    now: host,
  },
  animals: {
    says: 'Your host knows which animals there are, and at sea a captain. Touch none. After a bite, a scratch or a sting see a doctor the same day.',
    ways: [DOCTOR],
    now: host,
    facts: ['mosquitoes', 'seaAnimals'],
  },
  law: {
    says: 'Ask at the police station or the county office before you do it.',
    now: () => ({ ways: lineFor('police') }),
    team: true,
    facts: [
      'carryPassport',
      'couples',
      'dress',
      'drone',
      'drugs',
      'mosque',
      'photos',
      'plasticBags',
      'ramadan',
      'smoking',
      'souvenirsOut',
      'visa',
    ],
  },
  host: { says: 'Ask the host before you book.', now: host, team: true },
  others: {
    says: 'Ask your host or the team before you rely on it.',
    now: host,
    team: true,
    facts: [
      'mosquitoes',
      'noise',
      'onBoard',
      'power',
      'safety',
      'seaAnimals',
      'streetFood',
      'swimming',
      'tapWater',
    ],
  },
};

/** Nobody is told more than is known: only who knows it, and how to reach them now. */
export async function whoKnows(who: Who, question: string): Promise<Reply> {
  const { says, known, ways = [], now, team } = KNOWS[who];
  const awake = await now?.();
  return {
    says: saying(known?.(question) || k29T('I do not know that for sure.'), k29T(says), awake?.says),
    ways: [...(awake?.ways ?? []), ...ways, ...(team ? [askTeam(question)] : [])],
  };
}
