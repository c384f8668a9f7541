import type { Desk } from '../server/account/desks';
import type { SignIn } from '../server/types';
import type { Html } from '../shell/markup';
import type { Action } from '../shell/operations-table';
import type { Word } from '../words';

/** What every road with a code answers first. */
export interface CodeSent {
  /** Where the code went, as the server writes it. */
  to: string;
  /** Only from a server that sends nothing: the code itself. */
  dev_code?: string;
  /** Nothing was sent now: the code of that hour, HH:MM, goes on. */
  earlier?: string;
}

/** The answer of GET auth/handoff/<id>: whether the person has finished in the browser. */
export type Handoff = ({ ready: true } & SignIn) | { ready: false };

/** The answer of POST auth/passkey/options: what the browser is asked for, its bytes as URL-safe Base64. */
export interface PasskeyOptions {
  publicKey: {
    challenge: string;
    user?: { id: string; name: string; displayName: string };
    excludeCredentials?: { type: 'public-key'; id: string }[];
    [option: string]: unknown;
  };
  /** Names the challenge when its answer is sent. */
  ch: string;
}

/** One entry of GET me/passkeys. */
export interface Passkey {
  id: number;
  name: string;
  created_at: string;
}

/** The answer of GET me/quiet. */
export interface QuietDays {
  ideas: { idea: string }[];
}

/** One row of the Me tab: an icon, a title, and what a tap does. */
export interface MeRow {
  /** The name of an icon, or an emoji. */
  icon: string;
  title: Word | Html;
  action: Action | readonly Action[];
  sub?: Word | Html;
}

/** A titled card of rows. Rows whose work isn't there are left out, and so is a group without rows. */
export interface MeGroup {
  title: Word | Html;
  rows: readonly (MeRow | false | null | undefined)[];
  /** Stands on the page itself; the others are under "Everything else". */
  main?: boolean;
  /** Shown beside the title when there are any. */
  count?: number;
}

/** What somebody does for the town's kitchens. */
export interface FoodWork {
  kitchen?: boolean;
  runner?: boolean;
  captain?: boolean;
}

/** The answer of GET provider/weekly: what a business gets to read on Mondays. */
export interface WeeklySummary {
  /** The text as it would go out now. */
  preview: string;
  on: boolean;
}

/** What a business gets to read at six in the morning. */
export interface MorningSummary extends WeeklySummary {}

/** What a note is about; the bell has a tab for each. */
export type NoteGroup = 'bookings' | 'messages' | 'business' | 'zandrel';

/** A note as GET me/notes tells it. */
export interface ServerNote {
  id: number;
  grp: NoteGroup;
  title: string;
  /** May be empty, like the link. */
  body: string;
  link: string;
  /** The path of a picture. */
  image?: string;
  is_read: boolean;
  /** YYYY-MM-DD HH:MM:SS in town time. */
  created_at: string;
  /** Comes up on the open screen, with a sound. Absent once that is settled. */
  urgent?: Urgency;
  /** A guest waits for an answer to it: whoever can give it hears that on every screen. */
  answer?: true;
  /** What holds by now in its place: a later word about the same thing, or that it is over. */
  since?: string;
  /** What it asks the town's team for: whoever follows it is at that, and the others read so. */
  waits?: { desk: Desk; code: string };
}

/** The answer of GET me/notes: the newest first, all that were not read among them. */
export interface NotesAnswer {
  /** None when they are still those of the mark that was sent. */
  notes?: ServerNote[];
  /** There are older ones: `limit` asks for so many. */
  more?: boolean;
  mark?: string;
}

/**
 * What an urgent note waits for. A call for help stands until one of those who are called answers it; one that offers
 * work or a way to follow, and the answer to a call, until they are read. What the person has answered is theirs (`mine`)
 * until they say that they cannot come.
 */
export type Urgency = 'call' | 'work' | 'answer' | 'mine';

/** The answer of GET me/alerts: the news that somebody gets by SMS. */
export interface SmsAlerts {
  /** With its country, without "+"; empty when the account has none. */
  phone: string;
  topics: { key: string; name: string; on: boolean }[];
}

/** The film that the team chose for this week, and the listing that it shows. */
export interface ReelOfTheWeek {
  /** The listing's server id. */
  item_id: number;
  title: string;
  photo?: string;
  provider?: string;
  why?: string;
}

export const CHANNELS = ['push', 'sms', 'whatsapp', 'email'] as const;
export type Channel = (typeof CHANNELS)[number];

/** How each kind of message reaches a person: the answer of GET me/channels. */
export interface ChannelPrefs {
  /** By which of them the person can be reached. */
  have: Record<Channel, boolean>;
  topics: Record<string, string>;
  channels: Record<string, Channel[]>;
}
