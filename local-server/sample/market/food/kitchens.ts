/*
 * Holds the sample town's food as plain data, built once when the module loads. Two small helpers
 * keep the menus short: one completes a kitchen's limits from defaults, the other turns compact
 * rows into goods for sale. `openKitchens` in `open.ts` then puts the data into a town. It gives
 * the neighbours' menu to a business that is already there, settles the other kitchens as new
 * ones, and uses the last table to give a food kind to listings that have none.
 */
import type { KitchenLimits } from '../../../../src/market/food/types';
import type { Trader, Ware } from '../../places/traders/trader';

/** The kitchens of the sample town and their menus. */

interface Kitchen extends Trader {
  /**
   * Required here, so a kitchen in the list below cannot be written without its limits. The
   * neighbours' entry picks just this field and `sells`, because name, place and hours already
   * belong to the business that receives them.
   */
  kitchen: KitchenLimits;
}

/**
 * Fills in what a kitchen does not say about itself. `more` is spread last, so its values win over
 * the defaults. For Mama Halima, `{ min_order: 400, bulk_qty: 15 }` replaces 0 and 20, while
 * `day_cap` stays 150, `bulk_hours` stays 4, `villages` stays empty and `paused` stays false. A
 * key that is passed with the value undefined would also replace its default, so leave out what
 * should not change.
 */
const limits = (open_time: string, last_time: string, more: Partial<KitchenLimits> = {}): KitchenLimits => ({
  ...{ open_time, last_time, day_cap: 150, min_order: 0, bulk_qty: 20, bulk_hours: 4 },
  ...{ villages: '', paused: false, ...more },
});

/**
 * One row of a menu, read by position, so title, kind, picture and description are four strings
 * that the compiler cannot tell apart when they are swapped. `kind` and `picture` are written
 * without their prefixes, which `menu` adds. A picture may serve several dishes: 'curry' stands
 * for coconut rice with fish, for octopus and for crab. `more` takes any further field of a ware,
 * here the stars and, for boxes, the unit.
 */
type Dish = [
  title: string,
  kind: string,
  price: number,
  picture: string,
  description: string,
  more?: Partial<Ware>,
];

/**
 * Turns rows into wares and keeps their order. The row for chicken biryani becomes kind
 * 'food.meal' with pictures 'dish-biryani', so writing 'food.meal' in the row would give
 * 'food.food.meal'. Every dish starts as category 'food' and halal, and a dish for which that is
 * not true has to say so in `more`. Because `more` is spread last, it can replace any field, even
 * the finished kind or picture name.
 */
const menu = (...dishes: Dish[]): Ware[] =>
  dishes.map(([title, type, price, picture, description, more]) => ({
    ...{ title, kind: `food.${type}`, price, description, cat: 'food', halal: true },
    pictures: `dish-${picture}`,
    ...more,
  }));

/** What the neighbours in the old town cook beside their Friday biryani. */
export const NEIGHBOURS: Pick<Kitchen, 'kitchen' | 'sells'> = {
  kitchen: limits('07:00', '20:00', { min_order: 300, villages: 'Zandrel Town, Shela' }),
  sells: menu(
    [
      'Coconut rice with fish',
      'meal',
      550,
      'curry',
      'The fish was in the channel this morning. The coconut was in the tree.',
      { stars: [4.8, 11] },
    ],
    [
      'Beans in coconut',
      'dish',
      250,
      'coconut',
      'What everybody’s grandmother makes when nobody has decided.',
      { stars: [4.7, 9] },
    ],
    [
      'Kahawa with ginger, a flask',
      'drink',
      200,
      'coffee',
      'Four small cups, or one long conversation.',
      { stars: [4.8, 7] },
    ],
    [
      'Korosho, roasted in the lane',
      'snack',
      300,
      'cashews',
      'Cashews from Mpeketoni, salted by somebody with opinions.',
      { stars: [4.9, 8] },
    ],
    [
      'Neighbours’ boat box',
      'box',
      650,
      'box',
      'Rice, salad and a samosa that survives the swell.',
      { unit: 'person', stars: [4.8, 6] },
    ],
    [
      'Viazi karai',
      'breakfast',
      150,
      'samosas',
      'Potatoes in a golden coat, with tamarind to dip.',
      { stars: [4.6, 5] },
    ],
    [
      'Pilau masala for your own kitchen',
      'takehome',
      400,
      'cashews',
      'Roasted, ground and sealed. The rest is up to you.',
      { stars: [4.7, 4] },
    ],
  ),
};

/**
 * The order counts: `openKitchens` makes the sample cook the owner of the first entry, which it
 * finds by the slug of its name. Another kitchen at the top would change what that account owns.
 * `at` is area, latitude and longitude. In each entry `last_time` comes before the end of `hours`,
 * as with 20:30 against 21:00 in the first. The last kitchen starts paused, so that this state is
 * there to be seen, and receives its `paused_on` day when the town is filled.
 */
export const KITCHENS: Kitchen[] = [
  {
    name: 'Mama Halima’s Pots',
    kind: 'Home kitchen',
    category: 'food',
    at: ['Shela', -2.29482, 40.91302],
    hours: '07:00-21:00',
    tagline: 'Nine women, four pots, one secret',
    bio: 'We cook in turns, so that everybody gets a Friday off. The biryani is never off.',
    languages: ['sw', 'en'],
    checked: true,
    kitchen: limits('07:00', '20:30', { min_order: 400, bulk_qty: 15 }),
    sells: menu(
      [
        'Chicken biryani',
        'meal',
        600,
        'biryani',
        'Saffron on top, patience below. Comes with kachumbari.',
        { stars: [4.9, 26] },
      ],
      [
        'Octopus in tamarind',
        'seafood',
        850,
        'curry',
        'Beaten on the rocks at low tide, forgiven by evening.',
        { stars: [4.8, 12] },
      ],
      [
        'Mchicha and chapati',
        'home',
        300,
        'greens',
        'Greens that taste as if somebody loved you as a child.',
        { stars: [4.7, 8] },
      ],
      [
        'Samosas, six with lime',
        'snack',
        180,
        'samosas',
        'Hot, folded by hand, counted twice.',
        { stars: [4.9, 19] },
      ],
      [
        'Mahamri and beans',
        'breakfast',
        220,
        'mahamri',
        'The island’s way to say good morning.',
        { stars: [4.9, 17] },
      ],
      ['Baobab juice', 'juice', 150, 'juice', 'Pink, cold, and gone before the ice.', { stars: [4.7, 6] }],
      [
        'Sunset sail box',
        'box',
        700,
        'box',
        'Biryani, salad and two kaimati, packed to be eaten with one hand.',
        { unit: 'person', stars: [4.9, 9] },
      ],
      [
        'Mango pickle, a jar',
        'takehome',
        350,
        'soup',
        'Loud at first. Then you cannot eat without it.',
        { stars: [4.8, 5] },
      ],
    ),
  },
  {
    name: 'Mikono Mitamu',
    kind: 'Bakery & sweets',
    category: 'food',
    at: ['Langoni', -2.27371, 40.89944],
    hours: '06:00-19:30',
    tagline: 'Sweet hands, short queues',
    bio: 'Twelve sisters, none of them related. The oven is older than the youngest.',
    languages: ['sw'],
    kitchen: limits('06:00', '19:00', { day_cap: 300, bulk_qty: 40, bulk_hours: 6 }),
    sells: menu(
      [
        'Kaimati, a dozen',
        'sweet',
        200,
        'sweets',
        'Round, sticky, and never a dozen by the time you are home.',
        { stars: [4.8, 14] },
      ],
      [
        'Samosas, a tray of thirty',
        'snack',
        750,
        'samosas',
        'For a meeting, a wedding, or a long afternoon.',
        { stars: [4.8, 10] },
      ],
      ['Korosho brittle', 'sweet', 250, 'cashews', 'Cashews that met sugar and stayed.', { stars: [4.6, 5] }],
      [
        'Cardamom bread, warm',
        'bakery',
        120,
        'coconut',
        'Out of the oven at six. Bring somebody to share it, or don’t.',
        { stars: [4.9, 13] },
      ],
      [
        'Coffee for two',
        'drink',
        150,
        'coffee',
        'From the brass pot. Dates come with it and are not discussed.',
        { stars: [4.7, 8] },
      ],
      [
        'Breakfast for two, at your door',
        'breakfast',
        650,
        'mahamri',
        'Bread, eggs, fruit and tea for two, at your door before the muezzin’s second cup.',
        { stars: [4.8, 7] },
      ],
    ),
  },
  {
    name: 'Bahari Yetu Kitchen',
    kind: 'Home kitchen',
    category: 'food',
    at: ['Zandrel Town', -2.27012, 40.90318],
    hours: '10:00-21:30',
    tagline: 'Our sea, your plate',
    bio: 'The husbands fish, the wives decide what is worth cooking.',
    languages: ['sw', 'en', 'it'],
    kitchen: limits('10:30', '20:00', {
      min_order: 500,
      day_cap: 60,
      bulk_qty: 10,
      villages: 'Zandrel Town, Shela, Manda',
    }),
    sells: menu(
      [
        'Prawns on the coals',
        'seafood',
        1100,
        'grill',
        'With lime, chilli, and nothing that would get in the way.',
        { stars: [4.9, 16] },
      ],
      [
        'Fish soup with chapati',
        'seafood',
        450,
        'soup',
        'It has raised the dead. Mostly on Sundays.',
        { stars: [4.7, 9] },
      ],
      ['Crab in coconut', 'seafood', 1250, 'curry', 'Bring an old shirt and no hurry.', { stars: [4.8, 7] }],
      [
        'Tamarind juice, a bottle',
        'juice',
        200,
        'juice',
        'Sour enough to open both eyes.',
        { stars: [4.6, 5] },
      ],
      [
        'Captain’s lunch box',
        'box',
        900,
        'box',
        'Grilled fish, rice and salad, sealed against the spray.',
        { unit: 'person', stars: [4.8, 6] },
      ],
      [
        'Smoked kingfish to take home',
        'takehome',
        950,
        'grill',
        'Keeps a week. It has never had to.',
        { stars: [4.7, 4] },
      ],
    ),
  },
  {
    name: 'Jiko la Matondoni',
    kind: 'Home kitchen',
    category: 'food',
    at: ['Matondoni', -2.26741, 40.83792],
    hours: '08:00-18:30',
    tagline: 'Cooked between two tides',
    bio: 'Today the whole kitchen is at a wedding. Tomorrow we cook what is left of our voices.',
    languages: ['sw'],
    kitchen: limits('08:00', '17:30', {
      min_order: 600,
      day_cap: 40,
      bulk_qty: 8,
      bulk_hours: 24,
      paused: true,
    }),
    sells: menu(
      ['Goat pilau', 'meal', 700, 'biryani', 'The goat was famous. So is the pilau.', { stars: [4.8, 8] }],
      ['Cassava in coconut', 'dish', 280, 'coconut', 'Soft, white and honest.', { stars: [4.6, 4] }],
      [
        'Vitumbua',
        'breakfast',
        150,
        'sweets',
        'Rice cakes with a crisp edge and a soft heart.',
        { stars: [4.7, 6] },
      ],
      [
        'Boatbuilder’s box',
        'box',
        550,
        'box',
        'What the men at the yard eat, if they hammered well.',
        { unit: 'person', stars: [4.6, 3] },
      ],
      ['Ginger tea, a flask', 'drink', 150, 'coffee', 'Strong enough to hold a plank.', { stars: [4.5, 3] }],
    ),
  },
];

/** The fine kinds of food that was on sale before; restaurants and cafés serve at their own tables. */
export const FOOD_KINDS: Record<string, string> = {
  'food-swahili-mama': 'food.meal',
  'Friday biryani': 'food.meal',
  'Samosas by the dozen': 'food.snack',
  'fnb-0001': 'food.cafe',
  'Tamarind juice': 'food.cafe',
  'fnb-0002': 'food.restaurant',
  'Octopus in coconut': 'food.restaurant',
  'Charcoal-oven pizza': 'food.restaurant',
  'Ginger tea and two mahamri': 'food.cafe',
  'Smoothie of the loudest fruit': 'food.cafe',
  'Shela breakfast plate': 'food.cafe',
  'Sample dish': 'food.restaurant',
};
