/*
 * Opens a general store in the town and fills its counter. openCounter adds the owner, has settle
 * create the business and then makes listings through one inner function, add, which knows the
 * business and its place. Shelf goods come first, one listing per pack; then worn goods, one
 * listing with variants; then drafts from waitingProducts. Stock, expiry, barcode and status of
 * the shelf goods are computed from the length of town.items, so they vary without chance, and the
 * same town gives the same numbers. Anything that adds listings earlier shifts them.
 */
import { townDay } from '../../../src/shell/calendar/dates';
import { addPerson } from '../../accounts/accounts';
import { type Listing, nextId, type Town } from '../../store/town';
import { becomes } from '../../wizard/kinds';
import { settle } from '../places/put-on-sale';

/** A shop that has a little of everything, with a full counter: what its owner does with it needs many products. */

const SHOP = {
  name: 'Duka la Saida',
  kind: 'General store',
  category: 'shop',
  hours: 'mon-sun 07:00-21:00',
  tagline: 'Two hundred things, and she knows where each one is',
  languages: ['sw', 'en'],
  checked: true,
  verified: true,
};

/**
 * All packs of a product stand in one string, each as a label, a space and a whole price, parted
 * by a comma and a space. PACK takes them apart again.
 */
type Goods = [kind: string, name: string, brand: string, about: string, packs: string];

/** Each pack with its price. */
const SHELVES: Goods[] = [
  [
    'store.groceries',
    'Basmati rice',
    'Shambani',
    'Every grain keeps to itself.',
    '1 kg 240, 2 kg 470, 5 kg 1150, 10 kg 2200',
  ],
  [
    'store.groceries',
    'Brown rice',
    'Shambani',
    'For aunts who read labels.',
    '1 kg 260, 2 kg 500, 5 kg 1200',
  ],
  [
    'store.groceries',
    'Wheat flour',
    'Kaskazi',
    'Chapati begins here.',
    '1 kg 95, 2 kg 185, 5 kg 450, 10 kg 880',
  ],
  [
    'store.groceries',
    'Maize flour',
    'Kaskazi',
    'Ugali for two, or for one fisherman.',
    '1 kg 80, 2 kg 155, 5 kg 380, 10 kg 740',
  ],
  [
    'store.groceries',
    'Green grams',
    'Shambani',
    'Soak them tonight, thank her tomorrow.',
    '500 g 110, 1 kg 210, 2 kg 410',
  ],
  [
    'store.groceries',
    'Red beans',
    'Shambani',
    'They wait longer than you do.',
    '500 g 100, 1 kg 190, 2 kg 370',
  ],
  [
    'store.groceries',
    'Brown sugar',
    'Kaskazi',
    'Tea without it is an opinion.',
    '500 g 90, 1 kg 175, 2 kg 340, 5 kg 840',
  ],
  [
    'store.groceries',
    'Table salt',
    'Bahari Safi',
    'The sea, without the water.',
    '250 g 20, 500 g 35, 1 kg 60',
  ],
  [
    'store.groceries',
    'Coconut oil',
    'Kaskazi',
    'For the pan and for the hair.',
    '250 ml 190, 500 ml 360, 1 litre 690, 5 litres 3300',
  ],
  [
    'store.groceries',
    'Sunflower oil',
    'Kaskazi',
    'Quiet, and good at frying.',
    '500 ml 170, 1 litre 330, 3 litres 960, 5 litres 1550',
  ],
  [
    'store.groceries',
    'Coconut milk',
    'Kaskazi',
    'When the grater has the day off.',
    '200 ml 95, 400 ml 170, 1 litre 390',
  ],
  [
    'store.groceries',
    'Black tea',
    'Kilele',
    'Strong enough to hold the spoon.',
    '50 g 45, 100 g 85, 250 g 200, 500 g 380',
  ],
  [
    'store.groceries',
    'Ginger tea',
    'Kilele',
    'The cure for a wet crossing.',
    '25 bags 140, 50 bags 260, 100 bags 490',
  ],
  [
    'store.groceries',
    'Ground coffee',
    'Kilele',
    'Neighbours come by themselves.',
    '100 g 220, 250 g 520, 500 g 990',
  ],
  [
    'store.groceries',
    'Long-life milk',
    'Malisho',
    'It has never met the fridge.',
    '250 ml 45, 500 ml 80, 1 litre 150',
  ],
  [
    'store.groceries',
    'Milk powder',
    'Malisho',
    'A cow that keeps for a year.',
    '150 g 180, 400 g 460, 900 g 990',
  ],
  ['store.groceries', 'Spaghetti', 'Kaskazi', 'Zandrel eats it with cumin.', '250 g 70, 500 g 130, 1 kg 250'],
  [
    'store.groceries',
    'Tomato paste',
    'Shambani',
    'Six tomatoes in a bad mood.',
    '70 g 35, 210 g 95, 400 g 170',
  ],
  [
    'store.groceries',
    'Pilau spice',
    'Marashi',
    'Open it and the lane turns round.',
    '25 g 60, 50 g 110, 100 g 200, 250 g 460',
  ],
  ['store.groceries', 'Cardamom pods', 'Marashi', 'Count them. She has.', '10 g 90, 25 g 210, 50 g 400'],
  [
    'store.groceries',
    'Cinnamon sticks',
    'Marashi',
    'Bark worse than its bite.',
    '25 g 70, 50 g 130, 100 g 240',
  ],
  [
    'store.groceries',
    'Honey biscuits',
    'Keki Njema',
    'Sold as twelve, eaten as one.',
    '100 g 60, 200 g 110, 400 g 200',
  ],
  [
    'store.groceries',
    'Mango juice',
    'Bustani',
    'Three mangoes and no stone.',
    '250 ml 60, 500 ml 110, 1 litre 200',
  ],
  [
    'store.groceries',
    'Drinking water',
    'Bahari Safi',
    'Cold, if you ask.',
    '500 ml 40, 1 litre 65, 5 litres 190, 10 litres 320',
  ],
  [
    'store.cosmetics',
    'Bar soap',
    'Povu Jema',
    'Blue, honest, and as long as your forearm.',
    '200 g 45, 400 g 85, 800 g 160, 1 kg 190',
  ],
  [
    'store.cosmetics',
    'Hand soap',
    'Povu Jema',
    'Smells of limes that had a good life.',
    '250 ml 160, 500 ml 290, 1 litre 540',
  ],
  [
    'store.cosmetics',
    'Body cream',
    'Ua la Pwani',
    'For skin that has met the wind.',
    '100 ml 190, 200 ml 340, 400 ml 620',
  ],
  [
    'store.cosmetics',
    'Henna powder',
    'Ua la Pwani',
    'The bride brings the patience.',
    '50 g 90, 100 g 170, 200 g 320',
  ],
  [
    'store.cosmetics',
    'Shampoo',
    'Ua la Pwani',
    'Takes out the salt, leaves the curls.',
    '100 ml 150, 250 ml 330, 500 ml 590',
  ],
  [
    'store.cosmetics',
    'Toothpaste',
    'Meno Safi',
    'Tastes of mint and good intentions.',
    '50 ml 80, 100 ml 150, 150 ml 210',
  ],
  [
    'store.cosmetics',
    'Sun cream',
    'Ua la Pwani',
    'For guests, and for their noses.',
    '50 ml 450, 100 ml 820, 200 ml 1490',
  ],
  [
    'store.perfume',
    'Oud attar',
    'Marashi',
    'One drop. The other eleven are for Friday.',
    '3 ml 700, 6 ml 1300, 12 ml 2400',
  ],
  ['store.perfume', 'Incense sticks', 'Marashi', 'The house says thank you.', '20 g 80, 40 g 150, 100 g 340'],
  [
    'store.perfume',
    'Rose water',
    'Marashi',
    'For cakes, guests and arguments.',
    '100 ml 130, 250 ml 290, 500 ml 540',
  ],
  [
    'store.kitchen',
    'Cooking pot',
    'Jiko Bora',
    'Comes with a lid and expectations.',
    '2 litres 850, 4 litres 1350, 8 litres 2400, 15 litres 4100',
  ],
  [
    'store.kitchen',
    'Plastic bucket',
    'Ndoo',
    'Water, washing, drumming.',
    '5 litres 150, 10 litres 250, 20 litres 420',
  ],
  [
    'store.kitchen',
    'Water jerrycan',
    'Ndoo',
    'Carried by everybody’s cousin.',
    '5 litres 180, 10 litres 300, 20 litres 480',
  ],
  [
    'store.kitchen',
    'Mosquito net',
    'Usingizi',
    'The best wall in the house.',
    'single 650, double 890, large 1150',
  ],
  [
    'store.kitchen',
    'Candles',
    'Mwanga Wetu',
    'For evenings when the power goes to bed early.',
    'of 4 90, of 6 130, of 12 240',
  ],
  [
    'store.electronics',
    'Solar lamp',
    'Mwanga Wetu',
    'Works all day to shine all night.',
    'small 950, with two lights 1900, with a radio 3200',
  ],
  [
    'store.electronics',
    'Torch',
    'Mwanga Wetu',
    'The lanes know you. The steps do not.',
    'small 250, large 480, for the head 650',
  ],
  [
    'store.electronics',
    'Batteries',
    'Mwanga Wetu',
    'For the radio, before the match.',
    'AA, four 180, AAA, four 180, D, two 220',
  ],
  [
    'store.baby',
    'Nappies',
    'Mtoto Lala',
    'You will be back.',
    'small, 30 690, medium, 30 740, large, 30 790',
  ],
  [
    'store.hardware',
    'Wall paint',
    'Rangi Safi',
    'White, until the children come home.',
    '1 litre 650, 4 litres 2300, 10 litres 5400, 20 litres 9900',
  ],
  [
    'store.hardware',
    'Steel nails',
    'Fundi',
    'Two more than you need.',
    '2 cm, 500 g 140, 5 cm, 500 g 150, 10 cm, 500 g 170',
  ],
  [
    'store.hardware',
    'Boat varnish',
    'Rangi Safi',
    'Three coats between wood and sea.',
    '500 ml 780, 1 litre 1450, 4 litres 5200',
  ],
  [
    'store.fishing',
    'Fishing line',
    'Wimbi',
    'The fish was that big.',
    '50 m 120, 100 m 220, 200 m 400, 500 m 900',
  ],
  [
    'store.fishing',
    'Steel hooks',
    'Wimbi',
    'Mind your thumb.',
    'small, ten 90, medium, ten 120, large, ten 170',
  ],
  [
    'store.fishing',
    'Nylon rope',
    'Wimbi',
    'Holds a dhow, a goat or a swing.',
    '10 m 280, 20 m 530, 50 m 1250, 100 m 2400',
  ],
  [
    'store.groceries',
    'Chickpeas',
    'Shambani',
    'They become bajia by four o’clock.',
    '500 g 130, 1 kg 250, 2 kg 480',
  ],
  [
    'store.groceries',
    'Peanuts',
    'Shambani',
    'For the bench and whoever sits on it.',
    '100 g 50, 250 g 110, 500 g 200',
  ],
  [
    'store.groceries',
    'Dates',
    'Bustani',
    'The sun sets. You know what to do.',
    '250 g 180, 500 g 340, 1 kg 650',
  ],
  ['store.groceries', 'Tamarind', 'Bustani', 'Sour, like Monday.', '100 g 60, 250 g 130, 500 g 240'],
  [
    'store.groceries',
    'Chilli sauce',
    'Pilipili Kali',
    'Two drops. We did warn you.',
    '100 ml 90, 250 ml 180, 500 ml 320',
  ],
  ['store.groceries', 'Chicken eggs', 'Malisho', 'Fresh; ask the hen.', 'of 6 120, of 12 230, of 30 540'],
  [
    'store.cosmetics',
    'Washing powder',
    'Povu Jema',
    'For shirts that have met a mango.',
    '200 g 70, 500 g 160, 1 kg 290, 2 kg 550',
  ],
  [
    'store.cosmetics',
    'Hair oil',
    'Ua la Pwani',
    'Grandmother’s secret, with a price on it.',
    '100 ml 160, 200 ml 290, 400 ml 520',
  ],
  [
    'store.kitchen',
    'Charcoal jiko',
    'Jiko Bora',
    'Clay inside, tin outside, supper on top.',
    'small 750, medium 1200, large 1900',
  ],
  [
    'store.kitchen',
    'Glass tumblers',
    'Jiko Bora',
    'Six, until the cousins come.',
    'of 3 210, of 6 390, of 12 740',
  ],
  ['store.kitchen', 'Palm broom', 'Ndoo', 'The lane is as clean as its first riser.', 'short 80, long 150'],
  [
    'store.baby',
    'Baby powder',
    'Mtoto Lala',
    'Smells of sleep, promises nothing.',
    '100 g 140, 200 g 250, 400 g 460',
  ],
  ['store.hardware', 'Sandpaper', 'Fundi', 'Patience, by the sheet.', 'fine, five 90, coarse, five 90'],
];

/**
 * The label is matched lazily up to a number that is followed by a comma and a space or by the
 * end. So '1 kg 240, 2 kg 470' gives '1 kg' at 240 and '2 kg' at 470. Labels may hold commas and
 * numbers: in 'small, 30 690' the 30 is followed by neither, so the label is 'small, 30' and the
 * price 690. A label with a number right before its comma would be cut there. The g flag is
 * required, as matchAll throws without it.
 */
const PACK = /(.+?) (\d+)(?:, |$)/g;

/** Worn things come in colours and sizes. */
const WORN: [kind: string, name: string, price: number, options: string[]][] = [
  ['store.clothes', 'Cotton kofia', 650, ['S', 'M', 'L']],
  ['store.clothes', 'School shirt', 550, ['Age 6', 'Age 8', 'Age 10', 'Age 12']],
  ['store.clothes', 'Linen kaftan', 3200, ['White / M', 'White / L', 'Blue / M', 'Blue / L']],
  ['store.shoes', 'Rubber sandals', 350, ['38', '40', '42', '44']],
  ['store.shoes', 'School shoes', 1450, ['32', '34', '36', '38']],
];

/**
 * Different positions give different codes, because each step adds 37. Position 33 adds 1221 and
 * gives 6164200001221, thirteen digits in all.
 */
const barcode = (at: number): string => `616${String(4_200_000_000 + 37 * at)}`;

/** A shop with all its packs, or with one of each: a phone reads 500 listings, and others want to be found too. */
export function openCounter(town: Town, allPacks: boolean): void {
  // The person comes first, since the business needs the id for its owners.
  const owner = addPerson(town, 'shop@zandrel.example', {
    phone: '254700000009',
    name: 'Saida Badi',
    role: 'provider',
  });
  // One place serves the shop and everything it sells, so the listings lie exactly where the
  // business does.
  const place: [string, number, number] = ['Zandrel Town', -2.2709, 40.9021];
  // Nothing is handed over to sell, because the goods are added one by one below.
  settle(town, { ...SHOP, at: place, sells: [] });
  // Relies on settle having put the new business at the end of the list, so nothing may add
  // another business between these two lines.
  const business = town.businesses.at(-1)!;
  // Makes the new person the sole owner and sets claim to undefined, whatever settle left in
  // either.
  Object.assign(business, { owners: [owner.id], claim: undefined });
  const [area, lat, lng] = place;
  // Every listing of this shop goes through here, those of waitingProducts too. It keeps hold of
  // the business and the place, so callers give only the kind, the title and what differs.
  const add = (kind: string, title: string, more: Partial<Listing>): Listing => {
    // These are defaults, and the fields of more are spread over them last. The spread is shallow:
    // an inner more replaces the empty object as a whole, so callers have to pass all of it at
    // once.
    const item: Listing = {
      id: nextId(town),
      business: business.id,
      title,
      cat: 'shop',
      area,
      lat,
      lng,
      price: 0,
      photos: [],
      book_type: 'instant',
      status: 'live',
      changed: 0,
      more: {},
      ...more,
    };
    // The kind is applied once the listing has all its fields and before it joins the town.
    // Products whose kind is not known yet skip this step.
    if (kind) becomes(item, kind);
    // This also moves the count on by one, from which the next shelf product takes its numbers.
    town.items.push(item);
    return item;
  };
  // Shelf goods copy these two into attrs of their own. The worn goods are handed this very
  // object, so a change made to it in place would reach all of them.
  const RULES = { pol_returns: 'Returns within 7 days', condition: 'New' };

  // With allPacks the end of the slice is undefined, which keeps every pack; otherwise only the
  // first one stays, so rice is sold just as '1 kg' for 240.
  for (const [kind, name, brand, description, packs] of SHELVES)
    for (const [, pack, price] of [...packs.matchAll(PACK)].slice(0, allPacks ? undefined : 1)) {
      // Read before add, so it is the index that the new listing is about to get.
      const at = town.items.length;
      // Runs from 0 to 44, so a few products are sold out. Position 33 gives 231 % 45 = 6.
      const stock = (at * 7) % 45;
      // Only every third position has a mark for running low. At 33 the mark is 6 and the stock is
      // 6 as well, so told_low gets its one entry; equal already counts as low.
      const low_at = at % 3 ? undefined : 6;
      // The remainders spread rare cases over the counter: a position divisible by 41 is hidden,
      // one divisible by 13 has no stock fields and one divisible by 5 has no sku. In those last
      // two cases the spread gets 0, which adds no fields at all. Position 65 therefore is live
      // but has neither stock nor sku. The number given to townDay lies between -12 and 687; for
      // 33 it is 1749 % 700 - 12 = 337.
      add(kind, `${name}, ${pack}`, {
        description,
        price: Number(price),
        status: at % 41 ? 'live' : 'hidden',
        more: {
          // Some things nobody counts, and some run low, as she knows.
          ...(at % 13 && { stock, low_at, told_low: low_at !== undefined && stock <= low_at ? [0] : [] }),
          attrs: {
            ...RULES,
            brand,
            pack,
            expiry: townDay(((at * 53) % 700) - 12),
            ...(at % 5 && { sku: barcode(at) }),
          },
        },
      });
    }
  // Unlike packs, sizes and colours do not become listings of their own. They stay variants of one
  // listing and share its price.
  for (const [kind, title, price, options] of WORN) {
    // Each variant draws its own id from the town, before the listing draws its own. Stock rises
    // with the position: S, M and L of the kofia get 2, 3 and 4.
    const variants = options.map((name, i) => ({ id: nextId(town), name, stock: 2 + i }));
    add(kind, title, { price, more: { variants, attrs: RULES } });
  }
  // The drafts come last, so they do not shift the positions from which the shelf goods got their
  // numbers.
  waitingProducts(add);
}

/**
 * Has the same shape as the inner add of openCounter, which lets waitingProducts stand outside
 * that function and still add to the right shop.
 */
type Add = (kind: string, title: string, more: Partial<Listing>) => Listing;

/**
 * Gives a list with one path, as photos expects: 'honey' becomes /uploads/honey.webp.
 */
const photo = (name: string): string[] => [`/uploads/${name}.webp`];

/** This morning's delivery: some of it is only photographed. */
function waitingProducts(add: Add): void {
  // Drafts pass no price, so they keep the 0 that add sets. Returns are refused unless attrs says
  // otherwise, because attrs is spread after that default.
  const waits = (kind: string, title: string, photos: string[], attrs: object = {}): Listing =>
    add(kind, title, { photos, status: 'draft', more: { attrs: { pol_returns: 'No returns', ...attrs } } });
  // Of these five there is only a picture of the label. Without a kind, add does not call becomes
  // for them.
  for (const name of ['soap', 'oil', 'lamp', 'henna', 'paint'])
    waits('', 'Untitled', photo(`label-${name}`), { condition: 'New' });
  // The one draft with a barcode. It uses the fixed position 900 instead of its own, which gives
  // 6164200033300 however many listings the town has.
  waits('store.groceries', 'Sea salt with lime, 100 g', photo('spices'), {
    pack: '100 g',
    sku: barcode(900),
  });
  // The only draft that comes with an expiry date.
  waits('store.groceries', 'Mangrove honey, 250 g', photo('honey'), { pack: '250 g', expiry: townDay(500) });
  waits('store.cosmetics', 'Sun cream, 100 ml', photo('sun-care'), { pack: '100 ml' });
  waits('store.cosmetics', 'Insect repellent, 100 ml', photo('repellent'), { pack: '100 ml' });
  waits('store.cosmetics', 'Hair oil, 200 ml', photo('hair-care'), { pack: '200 ml' });
  waits('store.electronics', 'Table fan', photo('fans'), { condition: 'New' });
  waits('store.hardware', 'Toolbox with 24 pieces', photo('toolbox'), { condition: 'New' });
  waits('store.shoes', 'Leather sandals', photo('sandals'));
  waits('store.fishing', 'Casting net, 3 m', photo('nets'), { condition: 'New' });
  // The one draft without a picture: it passes an empty list, so code that shows drafts cannot
  // count on a first photo.
  waits('store.kitchen', 'Coffee pot with six cups', [], { condition: 'New' });
}
