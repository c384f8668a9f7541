import { slug } from '../../src/data/slug';
import type { OwnShop } from '../../src/server/types';
import { phoneNumber } from '../../src/shell/text/phone';
import { shopFor } from '../accounts/accounts';
import { nameIn } from '../accounts/names';
import { type Ask, type Routes, refuse, signedIn } from '../asking/ask';
import { type Fields, oneOf, text } from '../asking/fields';
import { isSitePage } from '../server/web-site';
import { type Business, nextId, type Town } from '../store/town';

declare module '../store/town' {
  interface Business {
    /** When it joined; absent for those that were there from the beginning. */
    opened?: number;
  }
}

/** What the three answers of a quick start can offer. */
const OFFERS = ['stay', 'experience', 'food', 'transport', 'shop', 'service'];

export const openingRoutes: Routes = {
  'POST quick-business': (ask): OwnShop => {
    oneOf(ask.body, 'category', OFFERS);
    return shopFor(signedIn(ask))(openBusiness(ask));
  },
  'POST provider': (ask): OwnShop => shopFor(signedIn(ask))(openBusiness(ask, text(ask.body, 'subcategory'))),
};

/** Opens a business for the signed-in person, who works on it from now on. The team looks at it before guests do. */
function openBusiness(ask: Ask, subcategory = ''): Business {
  const person = signedIn(ask);
  const { town, body } = ask;
  const name = nameIn(body) || refuse(400, 'Your business needs a name');
  const phone = numberIn(body) || person.phone;
  const business: Business = {
    id: nextId(town),
    slug: freeSlug(town, name),
    name,
    kind: subcategory,
    subcategory,
    category: text(body, 'category') || refuse(400, 'Choose a category'),
    area: text(body, 'area'),
    phone,
    whatsapp: phone,
    status: 'pending',
    owners: [person.id],
    opened: Date.now(),
    bookings_opened: true,
  };
  town.businesses.push(business);
  if (person.role === 'client') person.role = 'provider';
  return business;
}

function numberIn(body: Fields): string {
  const typed = text(body, 'phone');
  return (
    typed && (phoneNumber(typed) || refuse(400, 'Type a Kenyan phone number, or one with + and its country'))
  );
}

/** The name as a part of an address; a second one of the same name gets a number. */
export function freeSlug(town: Town, name: string): string {
  const start = slug(name).replace(/^(?=\d|$)/, 'shop-');
  const taken = (one: string): boolean =>
    isSitePage(one) || town.businesses.some(business => business.slug === one);
  let free = start;
  for (let n = 2; taken(free); n++) free = `${start}-${n}`;
  return free;
}
