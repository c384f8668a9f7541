import { hoursText, openingOf } from '../../places/catalogue/opening-shown';
import type { Danger } from '../../places/danger/danger';
import { call } from '../../shell/operations-table';
import { k29T, serverText } from '../../shell/text/words';
import type { Word } from '../../words';
import { linesFor } from '../danger-help';
import { firstAid } from '../first-aid';
import type { Who } from './asked';
import { callsHost } from './own-bookings';
import { type Reply, saying, type Way } from './reply';
import { boatsStay } from './sea-and-sky';
import { askTeam } from './told-of';
import type { Topic } from './topics';
import { hours, shopsCalled } from './town-facts';
import { onlyAsks } from './worries';

/** Who knows what the app cannot know for sure, by what somebody worries about. */

interface Awake {
  says?: string;
  ways?: readonly Way[];
}

interface Knows {
  says: Word;
  /** What would be the matter with whoever is in danger; nobody is who only asks a host. */
  danger?: Danger;
  /** It holds whatever is the case. */
  isSure?: true;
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

/** Whoever is worried may be in danger, whatever was understood. */
export const CALL: Word = 'In danger call 999 or 112.';
const EMERGENCY: Way = ['Emergency', call('openSOS')];
const DOCTOR: Way = ['Doctor & hospital', call('v335Health', 'doc')];

/** Whom to call: each button says when. */
export const lineFor = (danger: Danger): Way[] =>
  linesFor(danger).map(({ name, phone, when }) => [
    k29T(when, serverText(name)),
    call('openExt', `tel:${phone.replace(/[^+\d]/g, '')}`),
  ]);

/** Whoever needs medicine while the pharmacies sleep goes to the hospital. */
export const pharmaciesNow = (): Reply | undefined =>
  shopsCalled('pharmacy').some(shop => openingOf(shop) === 'open')
    ? hours('pharmacy open')
    : {
        says: saying(
          k29T('No pharmacy is open now. The hospital helps at night, too.'),
          ...shopsCalled('pharmacy')
            .filter(shop => shop.hours)
            .slice(0, 1)
            .map(shop => `${shop.name}: ${hoursText(shop.hours)}.`),
        ),
        ways: [DOCTOR],
      };

const host = async () => ({ ways: await callsHost() });

export const KNOWS: Record<Who, Knows> = {
  doctor: {
    danger: 'hurt',
    says: 'Only a doctor or a pharmacist can tell: ask before you do anything or take anything.',
    ways: [DOCTOR, ['Pharmacy', call('v335Health', 'rx')]],
    now: () => ({ says: pharmaciesNow()?.says }),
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
    danger: 'hurt',
    isSure: true,
    says: 'Leave what is raw, what smells, what stood warm for hours, and ice of unknown water. Else ask in the kitchen how fresh it is and what is in it. Who has eaten it already mostly stays well: with vomiting, blood or a fever go to the hospital.',
    ways: [DOCTOR],
    facts: ['streetFood', 'tapWater'],
  },
  captain: {
    danger: 'sea',
    isSure: true,
    says: 'Stay ashore when the sea is rough, when it is dark, and when there is no life jacket that fits each of you. Nobody goes alone, and no child without an adult. Else ask a captain or at the jetty right before.',
    ways: [
      ['The sea today', call('v315Sea')],
      ['Tides', call('openTide')],
    ],
    known: boatsStay,
    facts: ['swimming', 'wheelchair'],
  },
  unattended: {
    danger: 'sea',
    isSure: true,
    says: 'Go together at night, and leave no child alone by the water, in a boat or in the dark: stay with them until their people come.',
    ways: [['Babysitter / nanny', call('hireService', 'babysitter')]],
    now: host,
  },
  animals: {
    danger: 'hurt',
    isSure: true,
    says: 'Your host knows which animals there are, and at sea a captain. Touch none, and do not run from a dog. After a bite, a scratch or a sting see a doctor the same day.',
    ways: [DOCTOR],
    now: host,
    facts: ['mosquitoes', 'seaAnimals'],
  },
  law: {
    danger: 'police',
    says: 'Ask at the police station or the county office before you do it. When it has happened already, ask your embassy first.',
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
    danger: 'police',
    says: 'Ask your host or the team before you rely on it.',
    now: host,
    team: true,
    facts: ['mosquitoes', 'noise', 'power', 'safety', 'seaAnimals', 'streetFood', 'swimming', 'tapWater'],
  },
};

/** Whoever feels something already hears first what must not wait. */
function aidFor(who: Who, question: string): string {
  if (onlyAsks(question)) return '';
  const aid = firstAid(question, who === 'doctor' ? 'hurt' : undefined);
  return aid ? k29T(aid) : '';
}

/** Nobody is told more than is known: only who knows it, how to reach them now, and who helps if it is worse than it sounds. */
export async function whoKnows(who: Who, question: string): Promise<Reply> {
  const { says, danger, isSure, known, ways = [], now, team } = KNOWS[who];
  const awake = await now?.();
  const aid = aidFor(who, question);
  const sure = known?.(question);
  const told =
    aid || saying(sure || (!isSure && k29T('I do not know that for sure.')), k29T(says), awake?.says);
  return {
    says: saying(told, danger && k29T(CALL)),
    ways: [
      ...(awake?.ways ?? []),
      ...ways,
      ...(danger ? [...lineFor(danger).slice(0, 1), EMERGENCY] : []),
      ...(team ? [askTeam(question)] : []),
    ],
  };
}
