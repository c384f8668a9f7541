/*
 * Sends short news to the people who chose its topic, and lets each person choose. The team reads
 * the desk with a mark, and sending first hands the same desk and count to stillAs, so that a
 * message sent in between is noticed. Then the readers are found, each gets a note, and the
 * message joins today's list.
 */
import type { SmsAlerts } from '../../src/me/types';
import { townDay } from '../../src/shell/calendar/dates';
import { ALERT_TOPICS, type AlertDesk, type AlertTopic, type SentAlert } from '../../src/staff/types';
import { allowed, team } from '../accounts/rights';
import { type Routes, refuse, signedIn } from '../asking/ask';
import { flag, oneOf, text } from '../asking/fields';
import { marked, stillAs } from '../asking/mark';
import { noteTo } from '../me/notes/notes';
import type { Person, Town } from '../store/town';

declare module '../store/town' {
  interface Person {
    /** News that they get by SMS. */
    alerts?: AlertTopic[];
  }

  interface Town {
    /** Those of the last day on which one was sent. */
    alerts_sent?: SentAlert[];
  }
}

/** Short messages to everybody who asked for that kind of news. */
export const alertRoutes: Routes = {
  'GET team/broadcast': (ask): AlertDesk => {
    allowed(ask, team);
    return marked(deskOf(ask.town), todaysIn(ask.town).length);
  },
  'POST team/broadcast': (ask): { sent: number } => {
    const { name: by } = allowed(ask, team);
    // These values must stay the same as those marked in the route above, or an unchanged desk
    // would not match.
    stillAs(
      ask.body,
      deskOf(ask.town),
      todaysIn(ask.town).length,
      'A colleague has just sent one: read it first',
    );
    const topic = oneOf(ask.body, 'topic', ALERT_TOPICS);
    const body = text(ask.body, 'text') || refuse(400, 'Write the message first');
    const phones = phonesFor(ask.town, topic);
    for (const person of phones)
      noteTo(ask.town, person, { grp: 'zandrel', title: ABOUT[topic], body, link: '' });
    // Built from today's messages only, so older ones drop out with the next sending and the list
    // does not grow from day to day.
    ask.town.alerts_sent = [...todaysIn(ask.town), { topic, text: body, by, at: Date.now() }];
    return { sent: phones.length };
  },
  'GET me/alerts': (ask): SmsAlerts => {
    const { phone, alerts = [] } = signedIn(ask);
    return {
      phone: phone ?? '',
      topics: ALERT_TOPICS.map(key => ({ key, name: ABOUT[key], on: alerts.includes(key) })),
    };
  },
  'POST me/alerts': ask => {
    const person = signedIn(ask);
    const topic = oneOf(ask.body, 'topic', ALERT_TOPICS);
    const others = (person.alerts ?? []).filter(one => one !== topic);
    person.alerts = flag(ask.body, 'on') ? [...others, topic] : others;
  },
};

/**
 * Choosing a topic is not enough: somebody without a phone number is neither counted at the desk
 * nor written to.
 */
const phonesFor = ({ people }: Town, topic: AlertTopic): Person[] =>
  people.filter(({ phone, alerts }) => phone && alerts?.includes(topic));

/**
 * Goes by the calendar day, not by 24 hours: a message from 23:50 is no longer among them at
 * 00:10.
 */
const todaysIn = ({ alerts_sent = [] }: Town): SentAlert[] =>
  alerts_sent.filter(({ at }) => townDay(0, at) === townDay());

const deskOf = (town: Town): AlertDesk => ({
  phones: Object.fromEntries(ALERT_TOPICS.map(topic => [topic, phonesFor(town, topic).length])),
  today: todaysIn(town),
});

const ABOUT: Record<AlertTopic, string> = {
  fish: 'Fish arrivals',
  boats: 'Community boat times',
  events: 'Events',
  offers: 'Offers',
  tide: 'Tide & prayer',
};
