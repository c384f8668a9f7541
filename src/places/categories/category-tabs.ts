import type { Html } from '../../shell/markup';
import { type Action, call } from '../../shell/operations-table';
import { storedText } from '../../shell/storage/stored';
import type { Word } from '../../words';

/** The sections of the town's shop window, in the order in which everything shows them. */
export const V45_ORD = ['boats', 'stay', 'shop', 'exp', 'her', 'svc'] as const;
export type CategoryKey = (typeof V45_ORD)[number];

/** A quick way into a category: its icon, what it does, and a few words under it. */
export interface QuickTile {
  icon: string;
  title: Word | Html;
  line: Word | Html;
  action: Action;
}

interface ExploreTab {
  k: CategoryKey;
  /** Its name where there is room for it. */
  n: Word;
  /** Icon name. */
  ic: string;
  /** The question over its section. */
  ask: Word;
  chips: QuickTile[];
}

export const tile = (icon: string, title: Word, line: Word, action: Action): QuickTile => ({
  icon,
  title,
  line,
  action,
});

/** The category tabs; the team's own words for the tiles are laid over them when they arrive. */
export const V39_T: ExploreTab[] = [
  {
    k: 'boats',
    n: 'Boats',
    ic: 'dhow',
    ask: 'Where to, by boat?',
    chips: [
      tile('boat', 'Boat taxi', 'Request now', call('openBoat')),
      tile('sunset', 'Sunset sail', 'Seat or boat', call('k23Sail', 'sunset')),
      tile('plan', 'Plan my day', 'Pick your days', call('k30Plan')),
    ],
  },
  {
    k: 'stay',
    n: 'Stays',
    ic: 'house',
    ask: 'Where will you sleep?',
    chips: [
      tile('calendar', 'Pick dates', 'See what is free', call('v42Search', 'stay')),
      tile('house', 'Long stays', 'By the month', call('v341Home', 'prop')),
      tile('plan', 'Plan my days', 'Around the tide', call('v342Plan', 0)),
    ],
  },
  {
    k: 'shop',
    n: 'Shop Zandrel',
    ic: 'shopzandrel',
    ask: 'Take Zandrel home',
    chips: [
      tile('kikapu', 'Made in Zandrel', 'Crafts first', call('v341Home', 'shop', 'zandrel')),
      tile('fish', 'Fresh fish', 'Today’s catch', call('fishOpen')),
      tile('shop', 'Markets', 'Food and home', call('v341Home', 'mkt')),
    ],
  },
  {
    k: 'exp',
    n: 'Things to do',
    ic: 'rosette',
    ask: 'What shall we do?',
    chips: [
      tile('calendar', 'Events', 'What is on', call('openEvents')),
      tile('plan', 'Plan my day', 'In three taps', call('v342Plan', 0)),
      tile('walk', 'Audio walks', 'The old town', call('v3Walks')),
    ],
  },
  { k: 'her', n: 'History', ic: 'eye', ask: 'Which part of Zandrel’s story?', chips: [] },
  {
    k: 'svc',
    n: 'Services',
    ic: 'kofia',
    ask: 'Need a hand?',
    chips: [
      tile('people', 'Hire help', 'Checked people', call('hireOpen')),
      tile('donkey', 'Bring it to me', 'Delivery', call('v316Bring')),
      tile('tools', 'Garage & farm', 'Mainland', call('v341Home', 'farm')),
    ],
  },
];

export const tabOf = (key: string): ExploreTab | undefined => V39_T.find(({ k }) => k === key);

/** The selected category of the explore sheet outlives a restart. */
export const tabStore = storedText('qz39-tab');
const isTab = (key: string): key is CategoryKey => tabOf(key) !== undefined;
const stored = tabStore.get();

/** The category that Explore shows. */
export const V39 = { tab: isTab(stored) ? stored : ('boats' as CategoryKey) };
