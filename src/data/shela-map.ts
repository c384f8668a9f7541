import { xyLL } from '../map/units';
import type { ShelaPlace } from '../places/types';

const STAY = 'Accommodation';
const FOOD = 'Food & Drink';
const SHOP = 'Shop';
const WELL = 'Wellness';
const WORK = 'Service';
const MARK = 'Landmark';
const CIVIC = 'Civic';
const GROUP = 'Community';

/** The places in the order of their printed numbers; one without a name is called by its number. */
const PLACES: [x: number, y: number, industry: string, name?: string][] = [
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
  [914.77, 985.43, SHOP, 'Ushanga Boutique'],
  [914.79, 984.95, CIVIC, 'Shela Dispensary'],
  [914.4, 985.1, SHOP, 'Fundi Fedha'],
  [913.99, 984.53, STAY, 'Marashi House'],
  [913.77, 984.28, STAY, 'Kungumanga House'],
  [913.37, 984.16, STAY, 'Hiliki House'],
  [913.49, 984.55, STAY, 'Karafuu House'],
  [913.19, 984.9, STAY, 'House of the Blue Shutters'],
  [912.9, 984.31, STAY, 'Mdalasini House'],
  [912.87, 983.78, STAY, 'Zafarani House'],
  [913.18, 983.5, STAY, 'Tangawizi House'],
  [913.81, 983.5, SHOP, 'Mistari Kikoi Shop'],
  [914.27, 983.72, FOOD, 'Tanuri Restaurant'],
  [914.33, 984.15, MARK, 'The Arcade'],
  [914.46, 984.48, SHOP, 'Duka la Kona'],
  [913.84, 984.95, STAY, 'Popo House'],
  [913.44, 985.18, STAY, 'Two Cats House'],
  [913.39, 985.64, STAY, 'Kinanda House'],
  [913.09, 985.36, STAY, 'Zumari House'],
  [912.69, 985.41, STAY, 'Taarab House'],
  [912.62, 984.89, STAY, 'Ngoma House'],
  [912.07, 985.01, STAY, 'Siwa Guesthouse'],
  [911.21, 984.74, STAY, 'Kanga House'],
  [911.72, 984.47, STAY, 'Kofia House'],
  [912.28, 984.08, SHOP, 'Nakshi Carvers'],
  [911.69, 983.97, STAY, 'Pindo House'],
  [910.84, 984.05, STAY, 'Sindano House'],
  [910.11, 983.75, STAY, 'Uzi House'],
  [910.21, 984.51, CIVIC, 'Village Office'],
  [910.73, 983.23, STAY, 'Kunguru House'],
  [911.38, 983.08, STAY, 'Njiwa House'],
  [910.81, 982.53, STAY, 'Chozi House'],
  [910.79, 981.65, SHOP, 'Karatasi Books'],
  [912.1, 981.82, STAY, 'Pweza House'],
  [912.41, 982.15, STAY, 'Nguru House'],
  [911.89, 982.52, STAY, 'Changu House'],
  [911.57, 981.99, STAY, 'Ngisi House'],
  [911.6, 981.44, STAY, 'Taa House'],
  [911.02, 980.69, MARK, 'Whalebone Gate'],
  [910.5, 980.03, STAY, 'Tanga House'],
  [909.56, 978.82, STAY, 'Mkuku House'],
  [909.65, 979.94, STAY, 'Foromali House'],
  [910.37, 981.03, STAY, 'Usukani House'],
  [909.88, 981.72, STAY, 'Nanga House'],
  [909.96, 982.61, STAY, 'Ngalawa Cottage'],
  [908.88, 983.35, CIVIC, 'Shela Primary School'],
  [909.01, 984.88, STAY, "Headmaster's House"],
  [909.13, 985.88, STAY, "Goalkeeper's House"],
  [909.9, 985.22, GROUP, 'Ukili Weaving Circle'],
  [910.67, 985.24, STAY, 'Mwarobaini House'],
  [912.28, 985.55, MARK, 'Sweetwater Well'],
  [912.87, 985.86, STAY, 'Mkadi House'],
  [913.02, 986.33, STAY, 'Kilua House'],
  [913.62, 986.26, STAY, 'Mrihani House'],
  [914.12, 986.85, FOOD, 'Ukwaju Juice Bar'],
  [914.29, 987.32, STAY, 'Waridi House'],
  [914.58, 987, STAY, 'Yungiyungi House'],
  [914.65, 986.43, STAY, 'Garden Wall House'],
  [915.1, 986.2, MARK, 'Bustani Square'],
  [914.59, 985.88, CIVIC, 'Madrasa ya Bustani'],
  [914.32, 985.4, STAY, 'Quiet Corner House'],
  [914.03, 985.62, STAY, 'Fanusi House'],
  [914.26, 986.11, STAY, 'Nuru House'],
  [914.24, 986.53, STAY],
  [913.99, 986.32, STAY, "Old Teacher's House"],
  [912.61, 986.43, SHOP, 'Kandili Lamp Shop'],
  [912.02, 986.12, STAY, 'Mkeka House'],
  [911.97, 986.67, STAY],
  [912.37, 987.1, STAY, 'Kawa House'],
  [912.78, 987.04, STAY, 'Mbuzi House'],
  [913.14, 986.88, STAY, 'Kinu House'],
  [913.5, 986.67, STAY, 'Sinia House'],
  [913.77, 986.99, STAY, 'Bakuli House'],
  [913.75, 987.52, STAY, 'Mwiko House'],
  [914.14, 987.77, STAY, 'Nyota Saba House'],
  [913.22, 987.45, STAY, 'Paa Guesthouse'],
  [912.83, 987.8, STAY, 'Kimondo House'],
  [911.76, 987.71, STAY, 'Last House Before the Dunes'],
  [911.5, 986.96, STAY, 'Mwezi Mchanga House'],
  [910.72, 987.42, STAY, 'Punda House'],
  [909.94, 987.4, STAY, 'Mbuyu House'],
  [909.52, 986.64, STAY, 'Kwato House'],
  [910.32, 986.5, GROUP, 'Shela Donkey Sanctuary'],
  [911.09, 986.14, STAY, 'Seremala House'],
  [911.44, 985.52, STAY, 'Long Staircase House'],
  [912.39, 983.23, STAY, 'Seven Cousins House'],
  [912.97, 982.87, WELL, 'Mwani Spa'],
  [913.45, 982.82, SHOP, 'Rope & Anchor'],
  [912.78, 982.47, STAY, 'Mwisho House'],
];

/** Fixed on the ground; the other positions are read off the paper. */
const FIXED = new Set([
  1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 24, 25, 26, 27, 37, 41, 51, 58, 61, 63, 67, 71, 72, 95, 99,
  100, 15,
]);

const NAME_TO_CHECK = new Set([28, 40, 44, 54, 60, 76, 80, 82, 86, 97]);

const HIDDEN = new Set([76]);

const degrees = (value: number): number => Number(value.toFixed(7));

/** The numbered places of the village's printed street map. */
export const shelaMap: ShelaPlace[] = PLACES.map(([x, y, industry, name], index) => {
  const no = index + 1;
  const [lat, lng] = xyLL([x, y]);
  return {
    id: `sh-${String(no).padStart(3, '0')}`,
    no,
    name: name ?? `No. ${no}`,
    industry,
    cat: { [STAY]: 'stay', [FOOD]: 'food' }[industry] ?? industry.toLowerCase(),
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
