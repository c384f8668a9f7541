/*
 * Gives the first business of a sample town a desk of orders in different states. Each compact row
 * becomes a full order whose dates count from the moment of filling, so the desk looks fresh in
 * every new town. The listings should be there first, because each order looks up its item by
 * title.
 */
import type { OrderStatus } from '../../../src/market/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { reference } from '../../asking/codes';
import type { KeptOrder } from '../../market/orders/kept-order';
import type { Town } from '../../store/town';

/**
 * `ahead` may be negative for days gone by. `more` is laid over the finished order, which is how
 * the model dhows, with 0 days ahead, end up with `date_for: null`.
 */
type Booked = [
  status: OrderStatus,
  title: string,
  /** Days from today. */
  ahead: number,
  qty: number,
  /** Shillings for one. */
  each: number,
  guest: string,
  phone: string,
  more?: Partial<KeptOrder>,
];

/**
 * Must equal the listing's title letter for letter. Without a match the order still appears, but
 * with item id 0, no photo and the category 'shop'.
 */
const SAIL = 'Evening dhow from the town steps';
const MODEL = 'Model dhow, carved by Bakari';

/** What lies on the sample captain's desk: something of every kind. */
const DESK: Booked[] = [
  [
    ...(['requested', SAIL, 9, 6, 5000, 'Lena Hoffmann', '4915112345678'] as const),
    { note: 'It is our wedding day. May we bring a cake?' },
  ],
  ['awaiting_payment', SAIL, 12, 2, 5000, 'Otieno Odhiambo', '254700000311'],
  [
    'paid',
    SAIL,
    8,
    4,
    5000,
    'Njeri wa Kamau',
    '254700000312',
    { note: 'My mother is 80, she needs a hand aboard.' },
  ],
  [
    ...(['paid', MODEL, 0, 1, 9500, 'Marta Nowak', '48601234567'] as const),
    {
      date_for: null,
      custom: 'A red sail, and the name Jaskółka on the bow',
      deposit: true,
      kg: 2.4,
      ship_fee: 4440,
      ship_to: {
        name: 'Marta Nowak',
        address: 'ul. Morska 12, Gdynia',
        country: 'Poland',
        phone: '48601234567',
        email: 'marta@mail.example',
      },
    },
  ],
  [
    ...(['on_the_way', MODEL, 0, 1, 9500, 'Wambui Njoroge', '254700000316'] as const),
    {
      date_for: null,
      kg: 2.4,
      ship_fee: 640,
      ship_to: {
        name: 'Wambui Njoroge',
        address: 'Acacia Road 7, Nakuru',
        country: 'Kenya',
        phone: '254700000316',
        email: '',
      },
      carrier: 'Island Post',
      tracking: 'IP 4471 208',
    },
  ],
  ['completed', SAIL, -3, 5, 5000, 'Priya Shah', '254700000313'],
  ['cancelled', SAIL, -2, 2, 5000, 'Tom Becker', ''],
  ['refunded', SAIL, -6, 3, 5000, 'Wanjiru Mwangi', '254700000314'],
  ['failed', SAIL, 10, 2, 5000, 'Ali Hassan', '254700000315'],
];

const HOUR = 3_600_000;

/**
 * The first row, six places at 5000, comes to 30,000. Orders are made five hours apart: the first
 * row five hours ago, the ninth 45 hours ago. A town without businesses makes this throw.
 */
export function fillDesk(town: Town): void {
  const { id: business, slug, name } = town.businesses[0]!;
  town.orders.push(
    ...DESK.map(([status, title, ahead, qty, each, guest, phone, more], index): KeptOrder => {
      const item = town.items.find(one => one.title === title);
      return {
        code: reference('QZ', 7),
        item: { id: item?.id ?? 0, title, photo: item?.photos?.[0] },
        status,
        qty,
        amount: qty * each,
        date_for: townDay(ahead),
        provider: { slug, name },
        cat: item?.cat ?? 'shop',
        person: 0,
        business,
        made: Date.now() - (index + 1) * 5 * HOUR,
        held: 0,
        guest,
        phone,
        note: '',
        ...more,
      };
    }),
  );
}
