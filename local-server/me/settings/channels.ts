/*
 * Reads and stores by which ways somebody wants each kind of message, kept on their person record.
 * Reading fills the gaps with the usual ways, so only what was chosen has to be stored.
 */
import { CHANNELS, type Channel, type ChannelPrefs } from '../../../src/me/types';
import { own } from '../../../src/shell/own';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import type { Person } from '../../store/town';

declare module '../../store/town' {
  interface Person {
    /** How they want to get each kind of message. */
    channels?: Record<string, Channel[]>;
  }
}

const TOPICS = {
  bookings: 'Bookings and payments',
  reminders: 'Reminders',
  messages: 'Messages',
  stock: 'Stock that runs low',
  papers: 'Papers that run out',
};

const USUAL: Channel[] = ['push', 'sms'];

/** The practice town sends nothing: it keeps the choice, and everything stands in the bell. */
export const channelRoutes: Routes = {
  'GET me/channels': (ask): ChannelPrefs => {
    const person = signedIn(ask);
    const { phone, email, channels } = person;
    // The stored choice is spread last and wins topic by topic; an empty list stays empty and does
    // not fall back to the usual.
    return {
      have: { push: true, sms: Boolean(phone), whatsapp: Boolean(phone), email: Boolean(email) },
      topics: TOPICS,
      channels: { ...Object.fromEntries(Object.keys(TOPICS).map(topic => [topic, USUAL])), ...channels },
    };
  },
  'PATCH me/channels': ask => {
    // The whole choice is replaced: a topic that is not sent is back to the usual ways at the next
    // reading.
    signedIn(ask).channels = channelsIn(ask.body.channels);
  },
};

function channelsIn(sent: unknown): Person['channels'] {
  const known = Object.entries((sent ?? {}) as object).filter(([topic]) => own(TOPICS, topic));
  return Object.fromEntries(
    known.map(([topic, chosen]) => {
      if (!Array.isArray(chosen)) refuse(400, 'Each kind of message has a list of ways');
      // Filtering CHANNELS and not the sent list keeps their fixed order and drops doubles and
      // unknown ways: sms, sms, fax becomes sms.
      return [topic, CHANNELS.filter(channel => chosen.includes(channel))];
    }),
  );
}
