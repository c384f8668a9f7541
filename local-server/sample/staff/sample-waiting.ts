/*
 * Gives a town things that wait for a decision: two businesses with their owners, four listings
 * and a boat. fillInbox works in a fixed order, because later steps look up what earlier ones
 * added. The first listing belongs to a business opened just before it, and the boat goes to the
 * owner of the second business. The other three listings need businesses that are in the town
 * beforehand.
 */
import { addPerson } from '../../accounts/accounts';
import { newBoat } from '../../boats/captains/captains';
import { type Business, type Listing, nextId, type Town } from '../../store/town';
import { SHELA, TOWN } from '../places/sample-listings';

/** What the team of a new town finds to look at. */

type NewBusiness = Pick<Business, 'slug' | 'name' | 'kind' | 'subcategory' | 'category' | 'area' | 'bio'>;

/**
 * The phone is used three times: to add the owner's account, as the number of the business and as
 * its WhatsApp number.
 */
const OPENED: [phone: string, owner: string, business: NewBusiness][] = [
  [
    '254700000301',
    'Mwana Hadija',
    {
      slug: 'halwa-ya-hadija',
      name: 'Halwa ya Hadija',
      kind: 'Sweets',
      subcategory: 'Street food',
      category: 'food',
      area: 'Langoni',
      bio: 'My grandmother’s copper pan, my own arms. Stirred for four hours, gone in one.',
    },
  ],
  [
    '254700000302',
    'Rashid Abdalla',
    {
      slug: 'quiet-paddles',
      name: 'Quiet Paddles',
      kind: 'Kayaks',
      subcategory: 'Water sports',
      category: 'experience',
      area: 'Shela',
      bio: 'Two kayaks, one creek, no engine. The herons do not even look up.',
    },
  ],
];

/**
 * Only what differs from listing to listing is written by hand. Leaving out id, status and the
 * like means that a row in LISTED cannot set them; fillInbox does.
 */
type NewListing = Pick<
  Listing,
  'kind' | 'cat' | 'title' | 'description' | 'price' | 'unit' | 'sub' | 'guests'
>;

/**
 * The slug ties each listing to its business, and the place comes as area, latitude and longitude,
 * in the order in which fillInbox unpacks it.
 */
const LISTED: [business: string, at: ReturnType<typeof TOWN>, pictures: string[], listing: NewListing][] = [
  [
    'halwa-ya-hadija',
    TOWN(-9, 8),
    ['/img/p/item-fnb-0001.webp'],
    {
      kind: 'food.street',
      cat: 'food',
      title: 'Warm halwa with bitter coffee',
      description:
        'A square of halwa from the pan and a small cup of kahawa chungu. Sit, nobody hurries you.',
      price: 150,
      unit: 'person',
      sub: 'Street food',
    },
  ],
  [
    'two-lanes-banda',
    SHELA(16, 30),
    ['/img/p/sm-sh-057.webp', '/img/p/sm-sh-028.webp', '/img/p/sm-sh-034.webp'],
    {
      kind: 'stay.room',
      cat: 'stay',
      title: 'The room behind the neem tree',
      description:
        'A four-poster, a thick wall and the shade of the neem until three. Breakfast is on the roof.',
      price: 4200,
      unit: 'night',
      guests: 2,
      sub: 'Room',
    },
  ],
  [
    'juma-the-carver',
    TOWN(12, 12),
    ['/img/p/sm-sh-037.webp'],
    {
      kind: 'shop.carving',
      cat: 'shop',
      title: 'House number in mango wood',
      description: 'Your number between two rosettes. Tell Juma the digits, he finds the wood.',
      price: 1800,
      unit: 'piece',
      sub: 'Carving',
    },
  ],
  [
    'seafront-pharmacy',
    TOWN(2, 14),
    ['/uploads/first-aid.webp'],
    {
      kind: 'pharm.firstaid',
      cat: 'shop',
      title: 'First-aid pouch for boats',
      description:
        'Plasters that hold in salt water, bandages, tweezers for urchin spines, and how to use them.',
      price: 1250,
      unit: 'piece',
      sub: 'First aid',
    },
  ],
];

/**
 * Adds to the town in place. A second call would append the same businesses and listings again
 * under new ids.
 */
export function fillInbox(town: Town): void {
  // addPerson runs while the business object is being built, so the owner's id is known before the
  // business enters the list.
  for (const [phone, owner, business] of OPENED)
    town.businesses.push({
      ...business,
      id: nextId(town),
      phone,
      whatsapp: phone,
      status: 'pending',
      opened: Date.now(),
      owners: [addPerson(town, phone, { name: owner, role: 'provider' }).id],
    });
  // A slug that no business has makes find return undefined, and reading its id throws. That is
  // why this loop has to follow the one above.
  for (const [slug, [area, lat, lng], photos, listing] of LISTED)
    town.items.push({
      ...listing,
      id: nextId(town),
      area,
      lat,
      lng,
      photos,
      business: town.businesses.find(one => one.slug === slug)!.id,
      book_type: 'instant',
      status: 'pending',
      changed: 0,
    });
  // The owner is found again by name, so a name changed in OPENED has to be changed here too. The
  // first person with that name is taken.
  const captain = town.people.find(({ name }) => name === 'Rashid Abdalla')!;
  // Phone and id both come from the same person, which keeps captain and owner of the boat in
  // step.
  newBoat(town, {
    name: 'Polepole',
    number: 'ZNU 208',
    class: 'slow',
    hp: 15,
    capacity: 10,
    lifejackets: 8,
    home_jetty: 'shela',
    captain_phone: captain.phone,
    owner: captain.id,
  });
}
