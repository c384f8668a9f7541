/** Something that somebody has booked. */
export interface Trip {
  title: string;
  /**
   * Compared letter for letter by `on`, as with 'stay' or 'transport'.
   */
  cat: string;
  /** The kind of sea trip; empty ashore. */
  sea: string;
}

type Fits = (trip: Trip) => boolean;

/**
 * Fits when the kind of sea trip is one of those named. A booking ashore has an empty `sea` and so
 * matches none of the lists below.
 */
const at =
  (...kinds: string[]): Fits =>
  ({ sea }) =>
    kinds.includes(sea);
/**
 * The category alone is not enough: a trip with a kind of sea trip is left out. A snorkelling
 * 'experience' therefore gets no advice on clothes for the old town.
 */
const on =
  (cat: string): Fits =>
  trip =>
    trip.cat === cat && !trip.sea;
/**
 * Looks at the title alone, ashore or at sea, so 'Dawn photo walk' asks for good shoes. Patterns
 * should have no `g` flag, since `test` would then remember its position from one title to the
 * next.
 */
const words =
  (pattern: RegExp): Fits =>
  ({ title }) =>
    pattern.test(title);
const onTheWater: Fits = ({ sea }) => sea !== '';
const ashore = on('experience');
const any: Fits = () => true;
/**
 * For things that no single booking calls for; their rows carry a reason for everybody instead.
 */
const none: Fits = () => false;

/** What to bring, for which kinds of bookings, and the reason why everybody needs it. */
export const NEEDED: [what: string, fits: Fits, always?: string][] = [
  ['ID or passport', none, 'Police and hotels ask for it'],
  ['Cash in small notes', none, 'Boats and small shops have no change'],
  ['Light clothes that cover shoulders and knees', ashore, 'The old town is a religious place'],
  ['Sun cream that spares the reef', onTheWater, 'The sun is strong all year'],
  ['A hat that stays on in the wind', onTheWater],
  ['A water bottle to refill', any, 'Plastic bags and bottles are not welcome here'],
  ['Shoes that may get wet', onTheWater],
  ['A dry bag for phone and camera', onTheWater],
  ['Swimwear and a towel', at('snorkel', 'island', 'dhow_day', 'day', 'lunch', 'kayak', 'kite')],
  ['Mask and snorkel, if you have your own', at('snorkel')],
  ['A long-sleeved shirt against the sun', at('snorkel', 'fishing', 'kayak', 'mangrove')],
  ['Something warm for the way back', at('sunset', 'overnight', 'voyage')],
  ['A sleeping bag or a light blanket', at('overnight', 'voyage')],
  ['Tablets against seasickness', at('fishing', 'overnight', 'voyage', 'dolphins')],
  ['Insect repellent', at('mangrove', 'overnight'), 'Mosquitoes come out at dusk'],
  ['Good walking shoes', words(/walk|tour|ruin|museum|photo/i)],
  ['A scarf for the head', words(/mosque|museum|heritage|alley/i)],
  ['An apron, or a shirt that may get spots', words(/\bcook/i)],
  ['Binoculars', words(/dolphin|bird|mangrove/i)],
  ['A torch for the lanes at night', on('stay')],
  ['An adapter for British plugs', on('stay')],
  ['Earplugs: donkeys and the first prayer are early', on('stay')],
  ['Only a bag that you can carry', on('transport'), 'There are no cars in the lanes'],
];
