import type { SmsAlerts } from '../../src/me/types';
import { ALERT_TOPICS, type AlertTopic } from '../../src/staff/types';
import { allowed, team } from '../accounts/rights';
import { type Routes, refuse, signedIn } from '../asking/ask';
import { flag, oneOf, text } from '../asking/fields';
import { noteTo } from '../me/notes/notes';

declare module '../store/town' {
  interface Person {
    /** News that they get by SMS. */
    alerts?: AlertTopic[];
  }
}

/** Short messages to everybody who asked for that kind of news. */
export const alertRoutes: Routes = {
  'POST team/broadcast': (ask): { sent: number } => {
    allowed(ask, team);
    const topic = oneOf(ask.body, 'topic', ALERT_TOPICS);
    const body = text(ask.body, 'text', 300) || refuse(400, 'Write the message first');
    const phones = ask.town.people.filter(({ phone, alerts }) => phone && alerts?.includes(topic));
    for (const person of phones)
      noteTo(ask.town, person, { grp: 'zandrel', title: ABOUT[topic], body, link: '' });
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

const ABOUT: Record<AlertTopic, string> = {
  fish: 'Fish arrivals',
  boats: 'Community boat times',
  events: 'Events',
  offers: 'Offers',
  tide: 'Tide & prayer',
};
