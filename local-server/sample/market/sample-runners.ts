/*
 * Gives a sample town its runners and the business through which they are booked. The runners are
 * stored as profiles of their own, and the business carries a single item, the errand. The
 * business joins the end of the list, so the first business, which other sample data relies on,
 * stays first.
 */
import { OFFICE_NUMBER } from '../../business/town-office';
import type { KeptRunner } from '../../market/errands/runners';
import { addUnlisted } from '../../market/orders/kept-order';
import { type Business, nextId, type Town } from '../../store/town';
import { TOWN } from '../places/sample-listings';

/**
 * A runner as written by hand: `fillRunners` adds the id and turns `face` into a photo path, so
 * 'face-omar' becomes '/uploads/face-omar.webp'.
 */
type Profile = Omit<KeptRunner, 'id' | 'photo'> & { face: string };

/**
 * Kassim covers two edge cases: an empty goal, and fees that are paid in full, 40,000 of 40,000.
 */
const RUNNERS: Profile[] = [
  {
    name: 'Bakari',
    village: 'Zandrel Town',
    face: 'face-omar',
    course: 'Marine engineering',
    college: 'Coast Technical College',
    goal: 'to mend engines, so that nobody has to row home',
    fee_paid: 31_500,
    fee_total: 48_000,
  },
  {
    name: 'Mwanajuma',
    village: 'Shela',
    face: 'face-tima',
    course: 'Nursing',
    college: 'Mokowe Medical College',
    goal: 'to come back and work in the clinic by the mosque',
    fee_paid: 12_000,
    fee_total: 65_000,
  },
  {
    name: 'Kassim',
    village: 'Matondoni',
    face: 'face-kassim',
    course: 'Boat design',
    college: 'Coast Technical College',
    goal: '',
    fee_paid: 40_000,
    fee_total: 40_000,
  },
];

/** The town's runners: who they are, and the errand that they are booked for. */
export function fillRunners(town: Town): void {
  town.runners = RUNNERS.map(({ face, ...runner }) => ({
    id: nextId(town),
    photo: `/uploads/${face}.webp`,
    ...runner,
  }));
  const [area, lat, lng] = TOWN(4, 6);
  const business: Business = {
    id: nextId(town),
    slug: 'zandrel-runners',
    name: 'Marhalo Zandrel runners',
    kind: 'Delivery',
    category: 'service',
    area,
    lat,
    lng,
    whatsapp: OFFICE_NUMBER,
    status: 'live',
    owners: [],
    towns_own: 'runners',
  };
  town.businesses.push(business);
  // Uses the id and the place of the business made above, so the two stay together.
  addUnlisted(town, {
    business: business.id,
    title: 'A runner',
    price: 150,
    cat: 'shop',
    ref: 'errand',
    area,
    lat,
    lng,
  });
}
