/*
 * Turns a table of places into full records, taking each place's number and id from its position
 * in the table. The order of the rows is therefore data: a row put in or taken out shifts every
 * later number, and with it what FIXED, NAME_TO_CHECK and HIDDEN refer to, since these hold
 * numbers and not names. Positions are written in map units; they are kept as they are and also
 * converted to degrees. The whole list is built once, when the module loads.
 */
import { xyLL } from '../map/units';
import type { ShelaPlace } from '../places/types';
import type { Word } from '../words';

/**
 * STAY and FOOD are compared by value below and give the short categories "stay" and "food".
 */
const STAY = 'Accommodation';
const FOOD = 'Food & Drink';
/**
 * From here on the category is the word itself in lower case, so a new wording changes it too:
 * "Shop" gives "shop", and "Food & Drink" would have given "food & drink" without its own case.
 */
const SHOP = 'Shop';
const WELL = 'Wellness';
const WORK = 'Service';
const MARK = 'Landmark';
const CIVIC = 'Civic';
const GROUP = 'Community';

/** The places in the order of their printed numbers; one without a name is called by its number. */
const PLACES: [x: number, y: number, industry: Word, name?: string][] = [
  [914.62, 987.75, STAY, 'Far Dune House'],
  [915.45, 987.26, STAY, 'Kasa Beach Hotel'],
  [915.45, 987.27, FOOD, 'Gati Café'],
  [915.42, 987.51, WORK, 'Jetty Boat Office'],
  [915.51, 986.87, STAY, 'Twelve Steps House'],
  [915.48, 987.06, STAY, 'Kasa Garden Rooms'],
  [915.45, 987.28, STAY, "Nahodha's Rooms"],
  [915.95, 986.92, SHOP, 'Landing Stores'],
  [915.59, 986.24, MARK, 'Friday Mosque'],
  [915.54, 986.61, STAY, 'Two Doors House'],
  [915.66, 985.6, FOOD, 'Baraza Coffee'],
  [915.7, 985.32, FOOD, 'Jiko la Pwani'],
  [914.75, 985.9, SHOP, 'Ushanga Boutique'],
  [914.65, 986.43, CIVIC, 'Shela Dispensary'],
  [914.62, 986.77, SHOP, 'Fundi Fedha'],
  [914.24, 986.53, STAY, 'Marashi House'],
  [914.77, 985.43, STAY, 'Kungumanga House'],
  [914.51, 985.15, STAY, 'Hiliki House'],
  [914.32, 985.4, STAY, 'Karafuu House'],
  [914.1, 985.14, STAY, 'House of the Blue Shutters'],
  [914.79, 984.95, STAY, 'Mdalasini House'],
  [914.37, 984.71, STAY, 'Zafarani House'],
  [914.69, 984.37, STAY, 'Tangawizi House'],
  [914.33, 984.15, SHOP, 'Mistari Kikoi Shop'],
  [914.27, 983.72, FOOD, 'Tanuri Restaurant'],
  [912.39, 982.46, MARK, 'The Arcade'],
  [912.13, 983.62, SHOP, 'Duka la Kona'],
  [912.28, 984.08, STAY, 'Popo House'],
  [912.81, 984.18, STAY, 'Two Cats House'],
  [912.73, 984.72, STAY, 'Kinanda House'],
  [912.69, 985.41, STAY, 'Zumari House'],
  [913.1, 985.02, STAY, 'Taarab House'],
  [913.25, 985.52, STAY, 'Ngoma House'],
  [913.61, 985.66, STAY, 'Siwa Guesthouse'],
  [914.03, 985.62, STAY, 'Kanga House'],
  [914.26, 986.11, STAY, 'Kofia House'],
  [913.82, 986.31, SHOP, 'Nakshi Carvers'],
  [913.64, 986.64, STAY, 'Pindo House'],
  [913.19, 986.7, STAY, 'Sindano House'],
  [912.82, 986.16, STAY, 'Uzi House'],
  [913.31, 986.15, CIVIC, 'Village Office'],
  [913.76, 985.11, STAY, 'Kunguru House'],
  [913.81, 984.74, STAY, 'Njiwa House'],
  [913.77, 984.28, STAY, 'Chozi House'],
  [913.83, 983.87, SHOP, 'Karatasi Books'],
  [913.81, 983.5, STAY, 'Pweza House'],
  [913.35, 983.22, STAY, 'Nguru House'],
  [912.76, 983.4, STAY, 'Changu House'],
  [911.99, 983.05, STAY, 'Ngisi House'],
  [912, 981.92, STAY, 'Taa House'],
  [910.93, 981.03, MARK, 'Whalebone Gate'],
  [911.6, 981.44, STAY, 'Tanga House'],
  [911.52, 982.43, STAY, 'Mkuku House'],
  [910.91, 983.1, STAY, 'Foromali House'],
  [910.44, 983.81, STAY, 'Usukani House'],
  [909.75, 983.05, STAY, 'Nanga House'],
  [909.67, 982.3, STAY, 'Ngalawa Cottage'],
  [908.88, 983.35, CIVIC, 'Shela Primary School'],
  [909.44, 983.88, STAY, "Headmaster's House"],
  [909.53, 984.95, STAY, "Goalkeeper's House"],
  [909.88, 985.62, GROUP, 'Ukili Weaving Circle'],
  [910.96, 985.35, STAY, 'Mwarobaini House'],
  [910.39, 984.64, MARK, 'Sweetwater Well'],
  [911.37, 983.99, STAY, 'Mkadi House'],
  [911.46, 983.41, STAY, 'Kilua House'],
  [910.89, 981.83, STAY, 'Mrihani House'],
  [910.6, 980.27, FOOD, 'Ukwaju Juice Bar'],
  [910.07, 979.7, STAY, 'Waridi House'],
  [909.65, 978.98, STAY, 'Yungiyungi House'],
  [908.94, 979.21, STAY, 'Garden Wall House'],
  [908.98, 980.05, MARK, 'Bustani Square'],
  [909.97, 980.77, CIVIC, 'Madrasa ya Bustani'],
  [909.88, 981.53, STAY, 'Quiet Corner House'],
  [911.63, 984.82, STAY, 'Fanusi House'],
  [912.07, 985.01, STAY, 'Nuru House'],
  [912.11, 985.53, STAY],
  [912.31, 986.28, STAY, "Old Teacher's House"],
  [911.97, 986.67, SHOP, 'Kandili Lamp Shop'],
  [912.59, 986.95, STAY, 'Mkeka House'],
  [912.85, 987.36, STAY],
  [913.77, 986.99, STAY, 'Kawa House'],
  [914.22, 987.06, STAY, 'Mbuzi House'],
  [914.57, 987.45, STAY, 'Kinu House'],
  [914.22, 987.5, STAY, 'Sinia House'],
  [913.97, 987.76, STAY, 'Bakuli House'],
  [913.36, 987.23, STAY, 'Mwiko House'],
  [913.41, 987.76, STAY, 'Nyota Saba House'],
  [912.83, 987.8, STAY, 'Paa Guesthouse'],
  [912.37, 987.45, STAY, 'Kimondo House'],
  [911.81, 987.42, STAY, 'Last House Before the Dunes'],
  [911.35, 987.78, STAY, 'Mwezi Mchanga House'],
  [911.07, 987.26, STAY, 'Punda House'],
  [911.36, 986.74, STAY, 'Mbuyu House'],
  [909.94, 987.4, STAY, 'Kwato House'],
  [910.32, 986.5, GROUP, 'Shela Donkey Sanctuary'],
  [910.95, 986.02, STAY, 'Seremala House'],
  [911.76, 986.26, STAY, 'Long Staircase House'],
  [913.27, 984.62, STAY, 'Seven Cousins House'],
  [913.39, 983.79, WELL, 'Mwani Spa'],
  [913.45, 982.82, SHOP, 'Rope & Anchor'],
  [912.9, 982.57, STAY, 'Mwisho House'],
];

/** Fixed on the ground; the other positions are read off the paper. */
const FIXED = new Set([
  1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 24, 25, 26, 27, 37, 41, 51, 58, 61, 63, 67, 71, 72, 95, 99,
  100, 15,
]);

/**
 * Numbers, not indexes: 28 is the row at index 27. They end up as `unsure` on the record. The two
 * rows without a name, 76 and 80, are both among them.
 */
const NAME_TO_CHECK = new Set([28, 40, 44, 54, 60, 76, 80, 82, 86, 97]);

/**
 * A hidden place stays in the table and in the exported list, marked with `_hide`. Taking its row
 * out instead would renumber everything after it, so that 77 would become 76.
 */
const HIDDEN = new Set([76]);

/**
 * Seven decimals are about a centimetre on the ground. toFixed gives a string, so it is turned
 * back into a number.
 */
const degrees = (value: number): number => Number(value.toFixed(7));

/** The numbered places of the village's printed street map. */
export const shelaMap: ShelaPlace[] = PLACES.map(([x, y, industry, name], index) => {
  // Numbers begin at 1 and ids have three digits, so that they sort as text: index 0 becomes
  // "sh-001" and index 100 becomes "sh-101".
  const no = index + 1;
  const [lat, lng] = xyLL([x, y]);
  // The row at index 98 is Mwani Spa: it gets number 99, id "sh-099" and category "wellness", and
  // `approx` is false because 99 is in FIXED. Number 76 has no name, so it is called "No. 76", and
  // it alone gets `_hide`; for the others the spread of false adds no key at all.
  return {
    id: `sh-${String(no).padStart(3, '0')}`,
    no,
    name: name ?? `No. ${no}`,
    industry,
    cat: industry === STAY ? 'stay' : industry === FOOD ? 'food' : industry.toLowerCase(),
    lat: degrees(lat),
    lng: degrees(lng),
    x,
    y,
    approx: !FIXED.has(no),
    unsure: NAME_TO_CHECK.has(no),
    phone: '',
    ...(HIDDEN.has(no) && { _hide: true }),
  };
});
