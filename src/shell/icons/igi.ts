/*
 * Makes the outline icons as functions that take whether the icon is on and give its markup. The
 * shapes come from lucide nodes, from paths written here or from the shared icon table, and nearly
 * all are wrapped by `outline`. An icon shows that it is on by a fill, a thicker line or another
 * drawing; some look the same either way.
 */
import {
  BadgeCheck,
  Bookmark,
  ChevronLeft,
  Ellipsis,
  Grid3x3,
  Heart,
  MapPin,
  MessageCircle,
  Search,
  Send,
  Star,
  User,
  Volume2,
  VolumeX,
  X,
} from 'lucide';
import { type Html, ownMarkup } from '../markup';
import { shapesIn } from './drawings';
import { line } from './line-drawing';

/** The outline icons of the screens' headers and of the Discover cards; many are filled while they are on. */
type Outline = (on?: boolean) => Html;

/**
 * All three values go into the markup as they stand, so they must come from code and not from
 * typed text.
 */
const outline = (drawing: string, width = 2, classes = ''): Html =>
  ownMarkup(
    `<svg class="ig-i${classes && ` ${classes}`}" viewBox="0 0 24 24" stroke-width="${width}" aria-hidden="true">${drawing}</svg>`,
  );

/** A drawing of the icon table in the lines of this set. */
const v37Svg = (name: string, classes = ''): Html => outline(shapesIn(name), 1.8, classes);

const plain =
  (drawing: string): Outline =>
  () =>
    outline(drawing);

/** A shape that is filled when on; what is drawn inside it then turns white. */
const filling =
  (shape: string, inside = ''): Outline =>
  on =>
    outline(on ? `<g fill="currentColor">${shape}</g><g stroke="#fff">${inside}</g>` : shape + inside);

/**
 * The function puts off `shapesIn` until the basket is first drawn; the table then keeps the
 * finished markup.
 */
const basket: Outline = () => v37Svg('kikapu', 'qz-kik');

/**
 * Does not go through `outline`, which hides its icon from screen readers: this one carries a
 * label. The first node is the badge, the rest the tick in white.
 */
const vetted: Outline = () =>
  ownMarkup(
    `<svg class="ig-i" viewBox="0 0 24 24" stroke-width="2" role="img" aria-label="Vetted by Marhalo Zandrel"><g class="a">${line(
      BadgeCheck.slice(0, 1),
    )}</g><g stroke="#fff">${line(BadgeCheck.slice(1))}</g></svg>`,
  );

/**
 * `satisfies` checks each entry but keeps the exact names, so a misspelt icon fails to compile.
 */
export const IGI = {
  home: filling(
    '<path d="M3 10.2 12 3l9 7.2V19a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2z"/>',
    '<path d="M9.5 21v-6h5v6"/>',
  ),
  map: filling(line(MapPin.slice(0, 1)), line(MapPin.slice(1))),
  search: on => outline(line(Search), on ? 3 : 2),
  reels: filling(
    '<rect x="3" y="3" width="18" height="18" rx="4.5"/>',
    '<path d="M3 8.3h18M8.4 3l2.8 5.3M14.2 3 17 8.3M10.2 12.2v5l4.3-2.5z"/>',
  ),
  plan: filling(
    '<rect x="3" y="4" width="18" height="17" rx="2.5"/><path d="M8 2v4M16 2v4"/>',
    '<path d="M3.5 9.5h17"/><circle cx="12" cy="15.2" r="1"/>',
  ),
  heart: filling(line(Heart)),
  comment: plain(line(MessageCircle)),
  send: plain(line(Send)),
  save: filling(line(Bookmark)),
  more: plain(line(Ellipsis)),
  bag: basket,
  grid: on => outline(line(Grid3x3), on ? 2.2 : 1.8),
  star: filling(line(Star)),
  user: filling(line(User)),
  back: plain(line(ChevronLeft)),
  close: plain(line(X)),
  // Without an argument this draws the muted speaker.
  sound: on => outline(line(on ? Volume2 : VolumeX)),
  pin: plain(
    '<path d="M20 10c0 5-5.5 10.2-8 12-2.5-1.8-8-7-8-12a8 8 0 0 1 16 0"/><circle cx="12" cy="10" r="1" fill="currentColor"/>',
  ),
  check: vetted,
} satisfies Record<string, Outline>;
