import type { Chat, ChatMessage, ChatThread } from '../../../src/community/types';
import { hourOf, momentOf, townTime } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { wakes } from '../../accounts/how-often';
import { worksFor } from '../../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { text } from '../../asking/fields';
import { peopleOf } from '../../concerned/people';
import { standsIn } from '../../concerned/tell';
import { openOrders } from '../../market/orders/open-orders';
import { noteTo, tellAnew } from '../../me/notes/notes';
import {
  type Answerable,
  answeredByHand,
  answersItself,
  practiceAnswers,
  practiceSays,
  waitForAnswer,
} from '../../server/practice-answers';
import type { Happening } from '../../store/happenings';
import { type Business, nextId, type Person, type Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    chats?: KeptChat[];
  }
}

/** Guests and businesses write to each other. Neither side learns the other's number, and nobody else reads it. */

export type Side = 'guest' | 'business';

export interface KeptChat extends Answerable {
  id: number;
  /** The guest. */
  person: number;
  business: number;
  messages: KeptMessage[];
  /** How many of the messages each side has read. */
  read: Record<Side, number>;
}

export interface KeptMessage {
  by: Side;
  at: number;
  /** When it was written, where it has waited for a signal since. */
  written?: number;
  body: string;
  ref?: string;
  /** The request for a payment that it brings. */
  pays?: string;
}

export const chatRoutes: Routes = {
  'GET chats': threadsOf,
  'GET chats/unread': (ask): { n: number } => ({
    n: threadsOf(ask).reduce((sum, { unread }) => sum + unread, 0),
  }),
  'POST chats': (ask): { id: number } => {
    const { town, body } = ask;
    const person = signedIn(ask);
    if (body.order) return { id: toGuest(ask, person, text(body, 'order')).id };
    const slug = text(body, 'shop');
    const business = town.businesses.find(one => one.slug === slug);
    // One that has closed still has those who have booked it.
    const answers =
      business?.status === 'live' ||
      openOrders(town).some(order => order.person === person.id && order.business === business?.id);
    if (!business || !answers) return refuse(404, 'This business is not here any more');
    return { id: firstMessage(town, person, business, messageIn(ask)).id };
  },
  'GET chats/:id': (ask): Chat => {
    const { chat, sides } = chatFor(ask);
    chat.read[sides.own] = chat.messages.length;
    for (const note of ask.town.notes ?? [])
      if (note.person === ask.person?.id && note.link === linkTo(chat)) note.is_read = true;
    return {
      with: sides.other.name,
      official: sides.other.official,
      as_biz: sides.own === 'business',
      shop: sides.business.slug,
      ...partOf(ask, chat.messages.map(messageFor(sides.own))),
    };
  },
  'POST chats/:id': ask => {
    const { chat, sides } = chatFor(ask);
    if (sides.own === 'business') answeredByHand(chat);
    write(ask.town, chat, { by: sides.own, ...messageIn(ask) });
  },
};

/** What is new after so many messages (`from`), or the latest (`limit`) of all or of those that stand first (`before`). */
function partOf({ query }: Ask, all: ChatMessage[]): Pick<Chat, 'messages' | 'from'> {
  const end = Number(query.before ?? all.length);
  const from = Number(query.from ?? Math.max(0, end - Number(query.limit ?? end)));
  return { messages: all.slice(from, end), from };
}

const messageIn = ({ body }: Ask): Pick<KeptMessage, 'body' | 'ref' | 'written'> => ({
  body: text(body, 'body', 'message') || refuse(400, 'Write a message'),
  ref: text(body, 'ref') || undefined,
  written: longAgo(momentOf(text(body, 'at'))),
});

const [MINUTES, WEEK] = [3 * 60_000, 7 * 86_400_000];

/** Who reads “in 20 minutes” has to know from when on. A message that came at once is as old as it looks. */
const longAgo = (at: number): number | undefined =>
  at < Date.now() - MINUTES && at > Date.now() - WEEK ? at : undefined;

// ---- the two sides ----

interface Sides {
  own: Side;
  business: Business;
  other: { name: string; pic: string; official?: boolean };
}

/** Who reads what a guest writes: whoever takes the bookings of the business; where nobody has an account, the town's team, which passes it on. */
function readersOf(town: Town, chat: KeptChat, business: Business): number[] {
  const people = peopleOf(business, '');
  const known = people.flatMap(({ person }) => person ?? []);
  return known.length || answersItself(town, business, chat) ? known : standsIn(town, people[0] ?? {});
}

/** A person's side of a chat; none when it is not theirs. */
function sidesOf(town: Town, chat: KeptChat, { id }: Person): Sides | undefined {
  const business = town.businesses.find(one => one.id === chat.business);
  if (!business) return undefined;
  if (chat.person === id) {
    const { name, logo, cover, towns_own } = business;
    const official = towns_own !== undefined || undefined;
    return { own: 'guest', business, other: { name, pic: logo || cover || '', official } };
  }
  if (!readersOf(town, chat, business).includes(id)) return undefined;
  const guest = town.people.find(one => one.id === chat.person);
  return { own: 'business', business, other: { name: guest?.name ?? '', pic: guest?.avatar ?? '' } };
}

/** A chat, by default that of the path, for its two sides; nobody else learns that it exists. */
export function chatFor(ask: Ask, wanted = Number(ask.params.id)): { chat: KeptChat; sides: Sides } {
  const person = signedIn(ask);
  const chat = ask.town.chats?.find(({ id }) => id === wanted);
  const sides = chat && sidesOf(ask.town, chat, person);
  return sides ? { chat, sides } : refuse(404, 'There is no such conversation');
}

/** All chats of a person, the latest first. */
function threadsOf(ask: Ask): ChatThread[] {
  const person = signedIn(ask);
  return (ask.town.chats ?? [])
    .flatMap(chat => {
      const sides = sidesOf(ask.town, chat, person);
      return sides ? { chat, sides } : [];
    })
    .sort((one, other) => lastAt(other.chat) - lastAt(one.chat))
    .map(({ chat, sides }) => threadIn(chat, sides));
}

const lastAt = ({ messages }: KeptChat): number => messages.at(-1)!.at;

const threadIn = (chat: KeptChat, { own, business, other }: Sides): ChatThread => ({
  id: chat.id,
  pic: other.pic,
  with: other.name,
  official: other.official,
  as_biz: own === 'business',
  shop_name: business.name,
  last: chat.messages.at(-1)!.body,
  unread: chat.messages.slice(chat.read[own]).filter(({ by }) => by !== own).length,
});

const messageFor =
  (own: Side) =>
  ({ by, at, written = at, body, ref, pays }: KeptMessage): ChatMessage => ({
    body: pays ? `${asTyped(body)} [pay:${pays}]` : asTyped(body),
    at: townTime(written),
    mine: by === own,
    ref: by === own ? ref : undefined,
  });

/** What people type looks the same and is never taken for a request to pay. */
const asTyped = (body: string): string => body.replaceAll('[pay:', '[\u2060pay:');

// ---- writing ----

const linkTo = ({ id }: KeptChat): string => `?chat=${id}`;

/** Writes to a business for the first time, or goes on in the chat that there is. */
export function firstMessage(
  town: Town,
  guest: Person,
  business: Business,
  message: Omit<KeptMessage, 'at' | 'by'>,
): KeptChat {
  if (business.owners.includes(guest.id)) refuse(409, 'This is your own business');
  if (!chatWith(town, guest.id, business.id)) wakes(town, 'questions', { by: guest.id });
  const chat = chatOf(town, guest.id, business.id);
  write(town, chat, { by: 'guest', ...message });
  return chat;
}

/** Whoever takes care of a booking writes to its guest. */
function toGuest(ask: Ask, { id }: Person, code: string): KeptChat {
  const { town } = ask;
  const order = town.orders.find(one => one.code === code);
  const business = town.businesses.find(one => one.id === order?.business);
  const guest = town.people.find(one => one.id === order?.person);
  if (!guest || !business || !worksFor(business, id, 'bookings'))
    return refuse(404, 'There is no such order');
  const chat = chatOf(town, guest.id, business.id);
  answeredByHand(chat);
  write(town, chat, { by: 'business', ...messageIn(ask) });
  return chat;
}

/** The one chat of a guest with a business, if they have written to each other. */
const chatWith = (town: Town, person: number, business: number): KeptChat | undefined =>
  town.chats?.find(one => one.person === person && one.business === business);

function chatOf(town: Town, person: number, business: number): KeptChat {
  const known = chatWith(town, person, business);
  if (known) return known;
  const chat = { id: nextId(town), person, business, messages: [], read: { guest: 0, business: 0 } };
  town.chats = [...(town.chats ?? []), chat];
  return chat;
}

/** Adds a message, and leaves the other side a note. */
export function write(town: Town, chat: KeptChat, message: Omit<KeptMessage, 'at'>): void {
  const { by } = message;
  chat.messages.push({ ...message, at: Date.now() });
  chat.read[by] = chat.messages.length;
  const business = town.businesses.find(({ id }) => id === chat.business)!;
  const guest = town.people.find(({ id }) => id === chat.person);
  if (by === 'business') tell(town, chat, chat.person, business.name, message);
  else {
    const { name, phone, whatsapp } = business;
    const number = phone || whatsapp;
    for (const reader of readersOf(town, chat, business)) {
      const pass =
        !worksFor(business, reader, 'bookings') && joined(`Pass it on to ${name}`, number && `+${number}`);
      tell(town, chat, reader, guest?.name ?? '', message, pass);
    }
    waitForAnswer(town, business, chat);
  }
}

/** One note for each chat, until it is read. */
function tell(
  town: Town,
  chat: KeptChat,
  id: number,
  from: string,
  { body, written }: Pick<KeptMessage, 'body' | 'written'>,
  more: string | false = false,
): void {
  const link = linkTo(chat);
  const title = joined(
    `New message from ${from || 'a guest'}`,
    written && `Written at ${hourOf(written)}`,
    more,
  );
  const known = town.notes?.find(note => note.person === id && note.link === link && !note.is_read);
  if (known) tellAnew(known, { title, body });
  else noteTo(town, { id }, { grp: 'messages', title, body, link });
}

// ---- the practice town ----

const ANSWER = practiceSays('Karibu, and thank you for writing. We have read your message.');

export const chatTimes: Happening = practiceAnswers(
  town => town.chats,
  (town, chat) => {
    const isThere = town.businesses.some(({ id }) => id === chat.business);
    if (isThere) write(town, chat, { by: 'business', body: ANSWER });
  },
);
