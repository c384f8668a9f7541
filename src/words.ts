import type adverts from './adverts/words.json';
import type boats from './boats/words.json';
import type business from './business/words.json';
import type community from './community/words.json';
import type conditions from './conditions/words.json';
import type discover from './discover/words.json';
import type explore from './explore/words.json';
import type hire from './hire/words.json';
import type lang from './lang/words.json';
import type map from './map/words.json';
import type market from './market/words.json';
import type me from './me/words.json';
import type media from './media/words.json';
import type places from './places/words.json';
import type plan from './plan/words.json';
import type server from './server/words.json';
import type shell from './shell/words.json';
import type staff from './staff/words.json';
import type town from './town/words.json';
import type wizard from './wizard/words.json';

/** Tests and the sample screens add theirs here. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by declaration merging.
export interface MoreWords {}

/** English in the rows of all folders, with what it is called in the other languages. */
type Row =
  | keyof typeof adverts
  | keyof typeof boats
  | keyof typeof community
  | keyof typeof conditions
  | keyof typeof discover
  | keyof typeof explore
  | keyof typeof lang
  | keyof typeof map
  | keyof typeof market
  | keyof typeof me
  | keyof typeof media
  | keyof typeof places
  | keyof typeof plan
  | keyof typeof server
  | keyof typeof shell
  | keyof typeof town
  | keyof typeof business
  | keyof typeof hire
  | keyof typeof wizard
  | keyof typeof staff
  | keyof MoreWords;

// biome-ignore format: one line reads better.
type Sign = '✓' | '⏳' | '🚶' | '⛵' | '★' | '●' | '↻' | '‹' | '⚠️' | '⛔' | '✅' | '✨' | '❄️' | '✈' | '📍' | '📲' | '📷' | '📨' | '🏷' | '🧳' | '🛍' | '🙂' | '🔥' | '🚤' | '🐟' | '⛴' | '🎉' | '🌊';

/** The rows that stand behind a sign in tables and arguments. With every row the compiler would have too much to hold. */
type Signed = Extract<
  Row,
  | '4 and up'
  | 'Add photos and stories (team)'
  | 'Airport boat'
  | 'Ask Yavo about it'
  | 'Back to Discover'
  | 'Boat there'
  | 'Book again'
  | 'Booking {1} — {2}'
  | 'Business'
  | 'by boat'
  | 'Check your phone'
  | 'Closed that day — pick another'
  | 'Cold — try the other end of the village'
  | 'Community boat times'
  | 'Events'
  | 'Finding you…'
  | 'Fish arrivals'
  | 'Free that day'
  | 'Full on that day — pick another'
  | 'Guest'
  | 'Live now'
  | 'Location permission was refused. Allow it in your phone settings to see yourself on the map.'
  | 'Manda Airport · ZDR'
  | 'No GPS fix yet. Step outside and try again.'
  | 'Not booked'
  | 'Not paid yet'
  | 'Offers'
  | 'Paid (test mode)'
  | 'Paid — the businesses know of it'
  | 'Payment received'
  | 'Request {1} — {2}'
  | 'Sent'
  | 'Tags (team)'
  | 'The payment did not go through'
  | 'Tide & prayer'
  | 'Today: {1}'
  | 'Too late that day'
  | 'Very close — next door!'
  | 'walk'
  | 'Warm — same quarter'
  | 'You are outside the Zandrel map — showing the dot when you arrive'
  | 'You are outside the Zandrel map — the dot shows when you arrive'
>;

/** A text of the app itself, as it stands in tables and arguments. Who writes a new one writes its row as well. */
export type Word = Row | `${Sign} ${Signed}`;
