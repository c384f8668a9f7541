/*
 * Shows a person's trip in order of time, and lets them share one day of it by link. Both views
 * are built anew from the same steps on each request, so a shared page follows later changes. The
 * link holds only a token; the town keeps whose day it is and which, and drops days gone by when
 * somebody next shares.
 */
import { html } from 'hono/html';
import type { Timeline, TimelineEvent } from '../../../src/me/trips/types';
import { nice, townDay } from '../../../src/shell/calendar/dates';
import { type Routes, signedIn } from '../../asking/ask';
import { secret } from '../../asking/codes';
import type { Pages } from '../../asking/folder';
import { page } from '../../asking/page';
import { dayOf, endOf, type Step, stepsOf } from './steps';

declare module '../../store/town' {
  interface Town {
    /** Days that somebody lets others follow. */
    shared_days?: { token: string; person: number; day: string }[];
  }
}

/** A trip as one line of things that happen, from today on. */
export const timelineRoutes: Routes = {
  'GET me/timeline': (ask): Timeline => {
    const steps = stepsOf(ask.town, signedIn(ask).id);
    // Something that began earlier and still goes on counts as ahead, since its last day decides.
    const [events, past] = [steps.filter(isAhead), steps.filter(step => !isAhead(step))];
    return { events: events.map(told), past: past.map(told) };
  },
  'POST me/day-share': (ask): { url: string } => {
    const { town, base } = ask;
    const { id: person } = signedIn(ask);
    // Nobody follows an empty day: it is the next one with something on it.
    const [next = ''] = stepsOf(town, person).filter(isAhead).map(dayOf);
    // The later of the two days wins. A stay that began three days ago gives today, a sail in two
    // days gives that day, and with nothing ahead it is today.
    const day = [next, townDay()].sort()[1]!;
    // What is over opens nothing any more.
    town.shared_days = (town.shared_days ?? []).filter(one => one.day >= townDay());
    // Sharing the same day again gives the same link, so one sent earlier stays good.
    const shared = town.shared_days.find(one => one.person === person && one.day === day) ?? {
      token: secret(),
      person,
      day,
    };
    if (!town.shared_days.includes(shared)) town.shared_days.push(shared);
    return { url: `${base}/day/${shared.token}/` };
  },
};

/**
 * Takes off the fields that only the server's other lists need, so that codes do not go out with
 * the timeline.
 */
const told = ({ qty: _, says: __, sea: ___, ref: ____, ...event }: Step): TimelineEvent => event;

const isAhead = (step: Step): boolean => endOf(step) >= townDay();

/** The page behind a shared day: what, when and how it stands. No codes, no prices, no numbers. */
export const sharedDayPages: Pages = {
  'GET /day/:token/': (c, { town }) => {
    const shared = town.shared_days?.find(({ token }) => token === c.req.param('token'));
    // A day still to come opens already; an unknown token and a past day get the same answer.
    if (!shared || shared.day < townDay()) return c.html(OVER, 404);
    const { person, day } = shared;
    // Only the first word of the name is shown, and the title does without one when there is none.
    const [name] = town.people.find(({ id }) => id === person)?.name.split(' ') ?? [];
    // Takes whatever touches the day: a stay from the 3rd to the 6th stands on the page of the
    // 4th.
    const steps = stepsOf(town, person).filter(step => endOf(step) >= day && dayOf(step) <= day);
    return c.html(page(name ? `${name}’s day in Zandrel` : 'A day in Zandrel', dayPage(steps, day)));
  },
};

const OVER = page('This day is over', html`<p>Whoever shared it can share a new one from the app.</p>`);

const LOOK = html`<style>
  .day { margin: 0; padding: 0; list-style: none; }
  .day li { display: flex; gap: 1rem; padding: .8rem 0; border-bottom: 1px solid #e4e6ea; }
  .day time { flex: none; width: 5rem; color: #626975; font-variant-numeric: tabular-nums; }
  .day b { display: block; }
  .day ~ p { color: #626975; font-size: .9rem; }
</style>`;

function dayPage(events: Step[], day: string) {
  // The browser loads the page again every 60 seconds, so after midnight an open page turns into
  // the one that says the day is over.
  const again = html`<meta http-equiv="refresh" content="60">`;
  if (!events.length)
    return html`${again}<p>Nothing is booked for ${nice(day)} yet. What comes will stand here.</p>`;
  return html`${again}${LOOK}<p>${nice(day)}</p><ul class="day">${events.map(
    event =>
      html`<li><time>${clockOf(event, day)}</time><span><b>${event.title}</b>${event.status}</span></li>`,
  )}</ul><p>It renews itself, and ends at midnight in the town.</p>`;
}

const clockOf = (event: Step, day: string): string => {
  if (dayOf(event) < day) return `until ${nice(endOf(event))}`;
  // Steps without a known hour are stored at 00:00, which must not be shown as midnight. Otherwise
  // the characters after the date are the clock: "2030-05-04 16:30" gives "16:30".
  return event.time_known === false ? 'that day' : event.at.slice(11);
};
