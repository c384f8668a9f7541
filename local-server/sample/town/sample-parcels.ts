/*
 * Builds the land plots of the sample town as complete parcel rows. Each entry in ROWS describes
 * one plot, takes its seller from SELLERS and, for a plot with papers, its proof from checked.
 * sampleParcels then adds id, code and a default status. ROWS is filled when the module loads, so
 * daysAgo, SELLERS and checked have to stand above it, and the dates they give are fixed from then
 * on: a process that runs for days still shows the dates of its start.
 */
import { townTime } from '../../../src/shell/calendar/dates';
import type { RowOf } from '../../store/town';

type KeptParcel = RowOf<'parcels'>;

/** The plots of the sample town: they lie on free ground around the village. */

const DAY = 86_400_000;
/**
 * Goes back whole days of 24 hours and keeps the first ten characters, which relies on townTime
 * putting a date of that length, like 2031-05-09, at the front. With checked(34) the search is
 * dated 34 days back and the approval 27. A count below 7 would put the approval in the future;
 * the smallest one used is 20.
 */
const daysAgo = (days: number): string => townTime(Date.now() - days * DAY).slice(0, 10);

/**
 * The satisfies clause checks each seller against the parcel type but keeps the exact keys, so a
 * mistyped SELLERS.name fails to compile. A seller may have a phone, a WhatsApp number or both.
 * Plots of one seller share the same object, so a change made to it in place shows on all of them.
 */
const SELLERS = {
  hatiSafi: {
    name: 'Hati Safi Land',
    shop: 'hati-safi-land',
    whatsapp: '254700000431',
    phone: '254700000431',
  },
  bakari: { name: 'The Bakari family', whatsapp: '254700000611' },
  mzeeAli: { name: 'Mzee Ali Shee', phone: '254700000612' },
  zena: { name: 'Zena Omar', whatsapp: '254700000613', phone: '254700000613' },
} satisfies Record<string, KeptParcel['seller']>;

/** All papers are there: the search is so many days old, and a week later the team had looked at everything. */
const checked = (days: number, surveyor = 'the survey plan of Pwani Surveys'): KeptParcel['verified'] => ({
  search_date: daysAgo(days),
  advocate: 'Amina Said',
  advocate_firm: 'Said & Daughters',
  lsk: 'P.105/0000/12',
  surveyor,
  verified_at: daysAgo(days - 7),
});

/**
 * id and code cannot be written in a row, since they come from its position. status is taken out
 * and put back as optional: a row names it only when the plot is not simply live.
 */
type Row = Omit<KeptParcel, 'id' | 'code' | 'status'> & Partial<Pick<KeptParcel, 'status'>>;

/**
 * The order matters, because ids and codes are counted from it: a plot put in the middle renumbers
 * all that follow, so new ones belong at the end. Each poly lists its corners as latitude and
 * longitude, without repeating the first. Prices come in three forms that readers have to cope
 * with: a number, a string for the palm field, and none at all for the field beside it. The
 * example plot is the only one without verified, and its seller has just a name.
 */
const ROWS: Row[] = [
  {
    title: 'Plot behind the dunes',
    location: 'Shela, two minutes from the beach path',
    poly: [
      [-2.2966, 40.91474],
      [-2.2966, 40.915],
      [-2.29676, 40.915],
      [-2.29676, 40.91474],
    ],
    asking_price: 3_800_000,
    land_use: 'One house',
    features: ['Title deed', 'Water at the lane', 'Old baobab'],
    description: 'An eighth of an acre with title. The baobab was there first and votes on everything.',
    photos: ['/img/p/item-re-shela-plot.webp', '/img/p/sm-sh-001.webp'],
    verified: checked(34),
    seller: SELLERS.hatiSafi,
  },
  {
    title: 'The neighbour’s half',
    location: 'Shela, by the football path',
    poly: [
      [-2.29726, 40.91439],
      [-2.29741, 40.91466],
      [-2.29761, 40.91454],
      [-2.29747, 40.91427],
    ],
    asking_price: 6_200_000,
    land_use: 'One house or a guest house',
    features: ['Title deed', 'Power at the border'],
    description: 'Two brothers shared it. One plants, one sells. This is the half of the one who sells.',
    verified: checked(51),
    seller: SELLERS.hatiSafi,
  },
  {
    title: 'Garden above the village',
    location: 'Upper Shela, west of the last houses',
    poly: [
      [-2.29308, 40.9125],
      [-2.2933, 40.91271],
      [-2.29348, 40.91252],
      [-2.29328, 40.91232],
    ],
    asking_price: 4_900_000,
    land_use: 'Garden, one house',
    features: ['Well with sweet water', 'Six mango trees', 'Evening wind'],
    description:
      'My mother watered these mangoes every day for thirty years. Whoever buys it should like mangoes.',
    photos: ['/uploads/field.webp'],
    verified: checked(20),
    seller: SELLERS.zena,
  },
  {
    title: 'Corner plot with five stones',
    location: 'Shela, below the first dune',
    poly: [
      [-2.29787, 40.91265],
      [-2.29773, 40.9128],
      [-2.29772, 40.91316],
      [-2.29813, 40.91314],
      [-2.29814, 40.91264],
    ],
    asking_price: 11_500_000,
    land_use: 'Houses',
    features: ['Title deed', 'Five beacons in place'],
    description: 'The lane once turned here, and the border still does. All five stones can be seen.',
    verified: checked(63),
    seller: SELLERS.bakari,
  },
  {
    title: 'Palm field on the old path',
    location: 'West of Shela',
    poly: [
      [-2.29571, 40.91061],
      [-2.29569, 40.91139],
      [-2.2963, 40.91139],
      [-2.29628, 40.91062],
    ],
    asking_price: '24000000',
    status: 'under_offer',
    land_use: 'Farming',
    features: ['Forty palms', 'Path on two sides'],
    description: 'The palms stay with the land, the goats don’t.',
    verified: checked(88),
    seller: SELLERS.bakari,
  },
  {
    title: 'Field beside the palms',
    location: 'West of Shela',
    poly: [
      [-2.29657, 40.91119],
      [-2.29734, 40.91121],
      [-2.29732, 40.9106],
      [-2.29655, 40.91059],
    ],
    land_use: 'Farming',
    features: ['Red soil', 'Path on one side'],
    description: 'Come and walk over it first. Then we sit under the tree and talk about the price.',
    verified: checked(45, 'the plan of the county surveyor'),
    seller: SELLERS.mzeeAli,
  },
  {
    title: 'Four acres under the big dune',
    location: 'South-west of Shela',
    poly: [
      [-2.2991, 40.90829],
      [-2.29885, 40.90874],
      [-2.29903, 40.90957],
      [-2.30001, 40.90927],
      [-2.29972, 40.90811],
    ],
    asking_price: 31_000_000,
    tenure: 'leasehold',
    lease_years: 99,
    land_use: 'Guest house or farm',
    features: ['Lease can be renewed', 'Nobody’s lights at night'],
    description: 'You hear the sea and see only sand. A donkey brings what you forgot, in twenty minutes.',
    verified: checked(27),
    seller: SELLERS.zena,
  },
  {
    title: 'Ridge between the two towns',
    location: 'On the way to Zandrel Town',
    poly: [
      [-2.28765, 40.9105],
      [-2.28857, 40.91027],
      [-2.28838, 40.90962],
      [-2.28744, 40.90985],
    ],
    asking_price: 18_500_000,
    land_use: 'Houses',
    features: ['View of the channel'],
    description: 'High enough for the breeze, low enough for the water cart.',
    verified: checked(39),
    seller: SELLERS.bakari,
  },
  {
    title: 'Example plot',
    location: 'Upper Shela',
    poly: [
      [-2.29238, 40.91112],
      [-2.29248, 40.91154],
      [-2.2928, 40.91144],
      [-2.2927, 40.91103],
    ],
    asking_price: 8_000_000,
    sample: true,
    land_use: 'One house',
    features: ['Shows how a plot looks here'],
    description: 'This is what buyers will see of your land.',
    seller: { name: 'You, perhaps' },
  },
  {
    title: 'Small plot by the ridge path',
    location: 'North of Shela',
    poly: [
      [-2.28992, 40.91295],
      [-2.29008, 40.91311],
      [-2.29021, 40.91298],
      [-2.29005, 40.91281],
    ],
    asking_price: 3_100_000,
    status: 'sold',
    verified: checked(140),
    seller: SELLERS.hatiSafi,
  },
  {
    title: 'Mzee Ali’s upper field',
    location: 'On the way to Zandrel Town',
    poly: [
      [-2.28476, 40.9077],
      [-2.28476, 40.90829],
      [-2.28525, 40.9083],
      [-2.28526, 40.90771],
    ],
    asking_price: 9_000_000,
    status: 'withdrawn',
    verified: checked(75),
    seller: SELLERS.mzeeAli,
  },
];

/**
 * Ids count from 1 and codes from SHL101, so the fifth row becomes id 5 with code SHL105. The row
 * is spread last, which lets its own status, such as sold, replace live. Each call makes new outer
 * objects, but poly, features, verified and seller are still those of ROWS.
 */
export const sampleParcels = (): KeptParcel[] =>
  ROWS.map((row, index) => ({ id: index + 1, code: `SHL${101 + index}`, status: 'live', ...row }));
