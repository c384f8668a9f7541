import type { FeedEntry } from '../../places/types';
import type { EventRecord } from '../../server/types';
import { type Html, html } from '../../shell/markup';
import type { Word } from '../../words';
import type { InterestKey } from './state';

/** What people feel like, and what of the town fits that. */

export interface Interest {
  name: Word;
  /** Icon name. */
  icon: string;
  /** The category that has it, and its group there; events have none. */
  category?: string;
  group?: string;
  fits?(entry: FeedEntry): boolean;
  /** Words of the events that fit. */
  events: RegExp;
  none(): Html;
  /** So many listings follow. */
  below?(count: number): Html;
}

const isFood = ({ cat, sk }: FeedEntry): boolean => cat === 'food' || sk === 'food';

export const K24_I: Record<InterestKey, Interest> = {
  food: {
    name: 'Food',
    icon: 'dele',
    category: 'exp',
    group: 'food',
    fits: isFood,
    events: /food|taste|stall|cook|chakula|dinner|feast|market/i,
    none: () => html`No food events today.`,
    below: count => html`${count} [kitchen or place|kitchens and places] to eat to choose from below.`,
  },
  exp: {
    name: 'Things to do',
    icon: 'rosette',
    category: 'exp',
    fits: entry => !isFood(entry),
    events: /walk|tour|workshop|class|race|dhow|show|craft/i,
    none: () => html`No walks, workshops or shows today.`,
    below: count => html`${count} [thing|things] to do to choose from below.`,
  },
  ev: { name: 'Events', icon: 'bell', events: /./, none: () => html`No events today.` },
  boats: {
    name: 'Boats',
    icon: 'dhow',
    category: 'boats',
    events: /dhow|race|regatta|sail|boat/i,
    none: () => html`No boat events today.`,
    below: count => html`${count} [boat|boats] to choose from below.`,
  },
  shop: {
    name: 'Shopping',
    icon: 'kikapu',
    category: 'shop',
    events: /market|craft|fair|bazaar|stall|soko/i,
    none: () => html`No markets or fairs today.`,
    below: count => html`${count} [shop|shops] to choose from below.`,
  },
};

/** The events of a day that fit what somebody feels like. */
export const k24Events = (all: readonly EventRecord[], day: string, words: RegExp): EventRecord[] =>
  all.filter(
    ({ title, kind, body = '', starts, ends }) =>
      starts <= day && (ends || starts) >= day && words.test(`${title} ${kind} ${body}`),
  );
