/** What posts are sorted by and answered with. The server takes nothing else; the screens give each its words. */

/** In the order of the tabs. */
export const SECTIONS = ['moments', 'teams', 'together', 'ask', 'thanks'] as const;
export type Section = (typeof SECTIONS)[number];

/** How far a question has come. */
export const ASK_STATES = ['open', 'seen', 'handling', 'done'] as const;
export type AskState = (typeof ASK_STATES)[number];

/** What an event can be, in the order of the editor. */
export const EVENT_KINDS = [
  'culture',
  'religious',
  'race',
  'music',
  'food',
  'sport',
  'market',
  'wellness',
  'community',
] as const;
export type EventKind = (typeof EVENT_KINDS)[number];

/** In the order of every picker and every summary. */
export const REACTIONS = ['penda', 'marhalo', 'asante', 'hongera', 'nzuri', 'amani'] as const;
export type Reaction = (typeof REACTIONS)[number];

/** Each has its picture in `img/stickers/<key>.webp`. */
export const STICKERS = ['dhow', 'donkey', 'sun', 'wave', 'mango', 'fish', 'palm', 'marhalo'] as const;
export type Sticker = (typeof STICKERS)[number];
