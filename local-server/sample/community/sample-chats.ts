/*
 * Gives the sample guest three chats with businesses and one payment request that hangs on the
 * last of them. The long chat is stamped with fixed clock times on past town days, the two short
 * ones count back from the present moment. fillChats wraps these messages in chats and puts them
 * on the town, replacing the chats and payment requests it held. The guest and the three
 * businesses must be in the town before that.
 */
import { momentOf, townDay } from '../../../src/shell/calendar/dates';
import type { KeptChat, KeptMessage, Side } from '../../community/chat/chats';
import { nextId, type Town } from '../../store/town';

/** What the sample guest and three businesses have written to each other. */

type Line = [by: Side, body: string];

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

/**
 * The remainder wraps the index, so short lists serve a large count: at 19, WHEN with its seven
 * entries gives 19 % 7 = 5, 'the day after tomorrow'. An empty list would still yield undefined;
 * the exclamation mark only quiets the type check.
 */
const pick = <T>(list: readonly T[], at: number): T => list[at % list.length]!;

const WHEN = [
  'on Saturday',
  'tomorrow',
  'on Friday',
  'next Tuesday',
  'on Sunday',
  'the day after tomorrow',
  'on Monday',
];
const TIME = ['four', 'half past three', 'seven in the morning', 'five', 'nine'];
const STOPS = ['the sandbank', 'Manda beach', 'the mangroves', 'the fort at Siyu'];
const MET = ['the Shela jetty', 'the town jetty', 'the steps by the mosque'];
const FOOD = [
  'No, my brother grills a fish on board.',
  'Only fruit. We make chai on the way.',
  'Bring what you like, we have ice.',
  'My mother is making coconut rice for you.',
  'A little water. The rest is in the boat.',
];

/** A sail is talked over in ten messages. */
const aboutSail = (at: number): Line[] => [
  ['guest', `Habari Salim! Is the boat free ${pick(WHEN, at)}? We are ${2 + (at % 5)}.`],
  ['business', `Habari yako! It is. The tide is best at ${pick(TIME, at)}.`],
  ['guest', 'Perfect. Where do we meet?'],
  ['business', `At ${pick(MET, at)}. Look for the blue sail.`],
  ['guest', `Can we stop at ${pick(STOPS, at)}?`],
  ['business', 'Of course. Take something for your head, there is no shade.'],
  ['guest', 'Shall we bring food?'],
  ['business', pick(FOOD, at)],
  [
    'guest',
    `We are home again. ${pick(['That was beautiful', 'The children talk of nothing else', 'What a wind'], at)}, asante sana!`,
  ],
  ['business', 'Karibu tena. Greet the family.'],
];

/**
 * A larger number adds sails further back in time; the newest one keeps its day.
 */
const SAILS = 20;

/** One after another on the afternoon of a day; what comes after the sail is written a day later. */
const sails = (): KeptMessage[] =>
  Array.from({ length: SAILS }, (_, at) => {
    const begins = momentOf(`${townDay(4 * (at + 1 - SAILS) - 2)} 15:20`);
    return aboutSail(at).map(([by, body], line) => ({
      by,
      body,
      at: begins + line * 3 * MINUTE + (line < 8 ? 0 : 26 * HOUR),
    }));
  }).flat();

/**
 * Written with 1 and 0.2, these land 1.4, 1.2 and 1 hours ago.
 */
const TABLE: Line[] = [
  ['guest', 'Do you have a table for six on Friday?'],
  ['business', 'Karibu! We do, on the roof. At seven?'],
  ['business', 'And tell us if somebody does not eat fish.'],
];

/**
 * These land 6 and 5 hours ago, which leaves the payment message, 4 hours old, as the last in its
 * chat.
 */
const NIGHTS: Line[] = [
  ['guest', 'We would like the courtyard room for two nights. Can you keep it for us?'],
  ['business', 'Gladly. A small deposit keeps it until you are here.'],
];

/** Messages that end so many hours ago, one after another. */
const written = (lines: Line[], ago: number, apart: number): KeptMessage[] =>
  lines.map(([by, body], at) => ({
    by,
    body,
    at: Date.now() - (ago + (lines.length - 1 - at) * apart) * HOUR,
  }));

export function fillChats(town: Town): void {
  const guest = town.people.find(({ email }) => email === 'guest@zandrel.example')!;
  // Throws when no business has the slug. The read counts are taken here, so a message pushed
  // later is not counted in them.
  const chat = (slug: string, messages: KeptMessage[]): KeptChat => ({
    id: nextId(town),
    person: guest.id,
    messages,
    business: town.businesses.find(one => one.slug === slug)!.id,
    read: { guest: messages.length, business: messages.length },
  });
  const house = chat('fort-lane-house', written(NIGHTS, 5, 1));
  const request = { id: 'PRLANE2', title: 'Deposit for the courtyard room', amount: 3000 };
  // The message points to its payment request by id, and shares its title as text.
  house.messages.push({ by: 'business', at: Date.now() - 4 * HOUR, body: request.title, pays: request.id });
  // Counted again after the push: both sides go from 2 read messages to 3.
  house.read = { guest: house.messages.length, business: house.messages.length };
  town.chats = [chat('salim-and-brothers', sails()), chat('jiko-la-majirani', written(TABLE, 1, 0.2)), house];
  town.pay_requests = [{ ...request, chat: house.id, person: guest.id }];
}
