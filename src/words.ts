import type boats from './boats/words.json';
import type business from './business/words.json';
import type community from './community/words.json';
import type discover from './discover/words.json';
import type explore from './explore/words.json';
import type lang from './lang/words.json';
import type map from './map/words.json';
import type market from './market/words.json';
import type me from './me/words.json';
import type places from './places/words.json';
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
  | keyof typeof boats
  | keyof typeof community
  | keyof typeof discover
  | keyof typeof explore
  | keyof typeof lang
  | keyof typeof map
  | keyof typeof market
  | keyof typeof me
  | keyof typeof places
  | keyof typeof server
  | keyof typeof shell
  | keyof typeof town
  | keyof typeof business
  | keyof typeof wizard
  | keyof typeof staff
  | keyof MoreWords;

/** Signs that may stand before a text. Only those in use: with every row, each makes thousands of types. */
// biome-ignore format: one line reads better.
type Sign = '✓' | '⏳' | '🧕' | '🚶' | '⛵' | '★' | '●' | '↻' | '‹' | '⚠️' | '⛔' | '✅' | '✨' | '❄️' | '✈' | '📍' | '📲' | '📷' | '📨' | '🏷' | '🧳' | '🛍' | '🙂' | '🔥' | '🚤' | '🌍';

/** A text of the app itself, as it stands in tables and arguments. Who writes a new one writes its row as well. */
export type Word = Row | `${Sign} ${Row}`;
