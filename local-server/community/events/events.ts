/*
 * Serves the town's events, and lets the team add, change and hide them. Reading needs no right
 * here, but the team's copies of the town's own events go through marked, and a change hands its
 * body to stillAs before anything is written. New and changed events share draftIn, so both meet
 * the same checks.
 */
import { EVENT_KINDS } from '../../../src/community/kinds';
import type { EventDraft } from '../../../src/community/types';
import type { EventRecord } from '../../../src/server/types';
import { allowed, may, team } from '../../accounts/rights';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { day, type Fields, oneOf, text, webAddress, whole } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import { ownUpload } from '../../media/uploads';
import { calendarEvent } from '../../plan/my-days/days';
import { nextId } from '../../store/town';
import { eventsIn, forGuests, type KeptEvent, shownAs } from './listed';

export const eventRoutes: Routes = {
  'GET events': (ask): EventRecord[] => eventsFor(ask),
  'GET events/:id': (ask): EventRecord =>
    eventsFor(ask).find(({ id }) => id === Number(ask.params.id)) ??
    calendarEvent(ask.town, Number(ask.params.id)) ??
    refuse(404, 'This event is not here any more'),

  'POST team/events': (ask): EventRecord => {
    allowed(ask, team);
    const event = { ...draftIn(ask), id: nextId(ask.town) };
    // Only the stored copy gets the time, by which newSince finds it; the answer goes out without
    // it.
    ask.town.events.push({ ...event, made: Date.now() });
    return event;
  },
  'PATCH team/events/:id': (ask): EventRecord => {
    allowed(ask, team);
    const event = ask.town.events.find(({ id }) => id === Number(ask.params.id));
    if (!event || shownAs(event) === 'off') return refuse(404, 'This event is not here any more');
    stillAs(ask.body, forGuests(event));
    // A body with a status does nothing but hide: its other fields are not read, and "hidden" is
    // the one value allowed. The right side is worked out before Object.assign writes, so a
    // refused draft leaves the event untouched.
    return Object.assign(
      event,
      ask.body.status ? { status: oneOf(ask.body, 'status', ['hidden']) } : draftIn(ask, event),
    );
  },
};

const eventsFor = (ask: Ask): EventRecord[] =>
  may(ask, team) ? eventsIn(ask.town).map(event => marked(event)) : eventsIn(ask.town);

const DEAREST = 1_000_000;

/** An event as it is sent; what is not sent of a known one stays as it is shown: a yearly one on its next days. */
function draftIn(ask: Ask, known?: KeptEvent): EventDraft {
  // Sent fields win over shown ones, empty ones too. The photo is read from ask.body instead, so a
  // kept picture is not put through ownUpload again.
  const body: Fields = { ...(known && forGuests(known)), ...ask.body };
  const title = text(body, 'title') || refuse(400, 'Give the event a title');
  const starts = day(body, 'starts') || refuse(400, 'Choose the day on which it starts');
  const ends = day(body, 'ends');
  // Days compare as text because the year comes first: "2030-03-09" is before "2030-03-10". The
  // same day for both is fine.
  if (ends && ends < starts) refuse(400, 'It cannot end before it starts');
  return {
    title,
    starts,
    ends,
    kind: oneOf(body, 'kind', EVENT_KINDS),
    time: text(body, 'time'),
    venue: text(body, 'venue'),
    body: text(body, 'body', 'event'),
    price: whole(body, 'price', 0, DEAREST),
    link: webAddress(body, 'link'),
    ...(ask.body.photo !== undefined && { photo: ownUpload(ask, ask.body.photo, 'photo') }),
  };
}
