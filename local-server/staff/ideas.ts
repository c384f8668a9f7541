/*
 * Lets the team plan short messages to people who have said yes, and puts them among those
 * people's notes when the time comes. A request only stores an idea with its moment; sendOut,
 * called through ideaTimes, later decides who gets it. The answers in idea_wishes are shared by
 * both sides: the routes set yes or no, and sending writes when each person last got one. The page
 * of the team also gets ready-made starts from sails, events and new things in the shops.
 */
import { isBought } from '../../src/places/orders/states';
import { momentOf, nice, townDay, townTime } from '../../src/shell/calendar/dates';
import type { IdeaAudience, IdeaStart, Ideas, SentIdea } from '../../src/staff/ideas/types';
import { allowed, staffOnly } from '../accounts/rights';
import { type Routes, refuse, signedIn } from '../asking/ask';
import { flag, oneOf, text } from '../asking/fields';
import { leaves, sailsOf } from '../boats/sails/kept-sails';
import { freeSeats, nameOf } from '../boats/sails/sails';
import { eventsIn } from '../community/events/listed';
import { noteTo } from '../me/notes/notes';
import { live } from '../places/on-sale';
import { type Happening, waits } from '../store/happenings';
import { nextId, type Town } from '../store/town';

/**
 * Both lists are missing until the first answer or idea is stored, so readers fall back to an
 * empty list.
 */
declare module '../store/town' {
  interface Town {
    ideas?: KeptIdea[];
    idea_wishes?: IdeaWish[];
  }
}

/** Ideas that the team sends to the phones of people who said yes. */

interface KeptIdea extends Omit<SentIdea, 'send_at'> {
  body: string;
  link: string;
  image: string;
  /**
   * The planned moment, already moved into the day. It stays after sending, when goes is removed,
   * and is what the team sees as send_at.
   */
  at: number;
  /** When it still has to go out. */
  goes?: number;
}

/** What somebody answered, and when they got the last idea. */
interface IdeaWish {
  person: number;
  on: boolean;
  last?: number;
}

const AUDIENCES: IdeaAudience[] = ['all', 'guests'];
const DAY = 86_400_000;
/** Nobody gets two within so many days. */
const APART = 3 * DAY;
/** By day only, town time. */
const [MORNING, EVENING] = ['08:00', '21:00'];

/**
 * The fallback is a new list that the town does not hold, so a first wish has to be assigned to
 * the town and not pushed here.
 */
const wishesOf = (town: Town): IdeaWish[] => town.idea_wishes ?? [];

const hasBooked = (town: Town, who: number): boolean =>
  town.orders.some(order => order.person === who && isBought(order));

/**
 * This gives the stored wishes themselves, not copies, which lets sendOut write to them.
 */
const audienceOf = (town: Town, audience: IdeaAudience): IdeaWish[] =>
  wishesOf(town).filter(({ on, person }) => on && (audience === 'all' || hasBooked(town, person)));

/** Those who have had none for long enough by then. */
const reached = (town: Town, { audience, at }: Pick<KeptIdea, 'audience' | 'at'>): IdeaWish[] =>
  audienceOf(town, audience).filter(({ last = 0 }) => at - last >= APART);

/** The same moment by day, else the next morning. */
function byDay(at: number): number {
  const [day = '', clock = ''] = townTime(at).split(' ');
  // Both sides are hours and minutes with leading zeros, so comparing them as text follows the
  // clock. 21:00 itself is already too late.
  if (clock >= MORNING && clock < EVENING) return at;
  // 06:15 becomes 08:00 of the same day; 23:30 becomes 08:00 of the day after.
  return momentOf(`${clock < MORNING ? day : townTime(at + DAY).slice(0, 10)} ${MORNING}`);
}

/** It tells of a sail that has left since somebody wrote it. */
const isOver = (town: Town, { link, at }: KeptIdea): boolean =>
  sailsOf(town).some(sail => link.endsWith(`?sail=${sail.token}`) && leaves(sail) < at);

/**
 * Removing goes first means that the idea is no longer due, whether it is stopped or sent. The
 * audience is worked out anew here, so whoever has said no since the planning gets nothing.
 */
function sendOut(town: Town, idea: KeptIdea): void {
  delete idea.goes;
  if (isOver(town, idea)) {
    idea.status = 'stopped';
    return;
  }
  const people = reached(town, idea);
  for (const wish of people) {
    // The planned moment counts, not the clock, so the three days are measured between planned
    // times.
    wish.last = idea.at;
    const { title, body, link, image } = idea;
    noteTo(town, { id: wish.person }, { grp: 'zandrel', title, body, link, image });
  }
  // An idea that found nobody is still marked as sent, with 0.
  Object.assign(idea, { status: 'sent', sent: people.length });
}

export const ideaTimes: Happening[] = [
  waits(
    town => town.ideas,
    ({ goes }) => goes,
    sendOut,
  ),
];

const MOST = 3;
const SOON = 6;

/** What is on, as ideas to start from. */
function fromTown(town: Town): IdeaStart[] {
  // Days are compared as text, year first, and the last day is included.
  const [today, last] = [townDay(), townDay(SOON)];
  // Sorting comes before the second map, because the finished idea no longer holds the time of
  // leaving.
  const sails = sailsOf(town)
    .filter(sail => !sail.sample && sail.mode === 'shared' && sail.day <= last)
    .map(sail => ({ sail, left: freeSeats(town, sail) }))
    .filter(({ left }) => left > 0)
    .sort((one, other) => leaves(one.sail) - leaves(other.sail))
    .map(({ sail, left }) => ({
      kind: 'sail',
      // It may go out tomorrow morning, and be read the day after.
      title: `${nameOf(sail)} ${nice(sail.day)}`,
      body: `${left === 1 ? '1 seat' : `${left} seats`} free. It leaves ${sail.jetty} at ${sail.at}.`,
      link: `?sail=${sail.token}`,
    }));
  // An event counts when any of its days falls in the span. The later of its start and today is
  // named, so one that began yesterday and still runs is shown with today.
  const events = eventsIn(town)
    .filter(({ starts, ends }) => starts <= last && (ends || starts) >= today)
    .map(({ id, title, starts, venue, photo }) => ({
      kind: 'event',
      title,
      body: [nice([starts, today].sort()[1]!), venue].filter(Boolean).join(', '),
      link: `?event=${id}`,
      image: photo,
    }));
  // Ids grow, so the highest is the newest. Only listings with a photo pass, which the first photo
  // below relies on.
  const made = live(town)
    .filter(({ cat, photos }) => cat === 'shop' && photos?.length)
    .sort((one, other) => other.id - one.id)
    .map(({ id, title, business, photos }) => ({
      kind: 'new',
      title,
      body: `New from ${town.businesses.find(one => one.id === business)!.name}.`,
      link: `?item=${id}`,
      image: photos![0],
    }));
  // The cut is made for each kind on its own, so many sails cannot push out the events; at most
  // nine come back.
  return [sails, events, made].flatMap(list => list.slice(0, MOST));
}

const told = ({ id, title, status, at, sent, audience }: KeptIdea): SentIdea => ({
  id,
  title,
  status,
  sent,
  audience,
  send_at: `${townTime(at)}:00`,
});

/** The time that was typed; none for now. */
function wantedAt(typed: string): number {
  if (!typed) return Date.now();
  // Seconds must be typed as 00 and are then cut off. Anything else becomes NaN and is refused.
  const at = /^\d{4}-\d\d-\d\d \d\d:\d\d:00$/.test(typed) ? momentOf(typed.slice(0, 16)) : Number.NaN;
  if (Number.isNaN(at)) refuse(400, 'Choose a day and an hour');
  // A minute of grace lets the current minute through: 10:00 chosen at 10:00:40 is still good.
  return at < Date.now() - 60_000 ? refuse(409, 'That time has passed') : at;
}

export const ideaRoutes: Routes = {
  'POST me/ideas': ask => {
    const { id } = signedIn(ask);
    const on = flag(ask.body, 'on');
    const wish = wishesOf(ask.town).find(({ person }) => person === id);
    // An old wish is changed in place and keeps its last, so saying no and then yes again does not
    // shorten the three days.
    if (wish) wish.on = on;
    else ask.town.idea_wishes = [...wishesOf(ask.town), { person: id, on }];
  },
  'GET team/ideas': (ask): Ideas => {
    allowed(ask, staffOnly);
    const { town } = ask;
    return {
      ideas: fromTown(town),
      reach: { all: audienceOf(town, 'all').length, guests: audienceOf(town, 'guests').length },
      // There is no push service: ideas wait in the bell of the app.
      push_on: false,
      sent: (town.ideas ?? []).map(told).reverse(),
    };
  },
  'POST team/ideas': (ask): { reach: number } => {
    allowed(ask, staffOnly);
    const { town, body } = ask;
    const [title, words, link] = [text(body, 'title'), text(body, 'body'), text(body, 'link')];
    if (!title || !words) return refuse(400, 'A title and a text, please');
    // It opens something in the app, never another site.
    if (link && !/^\/?(app\/)?\?\w/.test(link))
      return refuse(400, 'A link in the app looks like /app/?item=12');
    const audience = oneOf(body, 'audience', AUDIENCES);
    // The check for a past time comes before the move into the day. An idea for now, sent in at
    // 22:00, waits until 08:00.
    const at = byDay(wantedAt(text(body, 'send_at')));
    const idea: KeptIdea = {
      id: nextId(town),
      title,
      body: words,
      link,
      image: text(body, 'image'),
      audience,
      at,
      goes: at,
      status: 'scheduled',
      sent: 0,
    };
    town.ideas = [...(town.ideas ?? []), idea];
    // This is a forecast. Two ideas planned a day apart may both count the same person, though
    // only the first will reach them.
    return { reach: reached(town, idea).length };
  },
  'POST team/ideas/:id/stop': ask => {
    allowed(ask, staffOnly);
    const idea = ask.town.ideas?.find(({ id }) => id === Number(ask.params.id));
    if (!idea) return refuse(404, 'This idea is not here any more');
    // A stopped idea ends here too, not only one that was sent.
    if (idea.status !== 'scheduled') return refuse(409, 'It has gone out already');
    delete idea.goes;
    idea.status = 'stopped';
  },
};
