import { randomBytes } from 'node:crypto';
import type { CodeSent, Handoff, QuietDays, ShopSwitched } from '../../src/me/types';
import type { SignIn, User } from '../../src/server/types';
import {
  addPerson,
  hashPassword,
  passwordFits,
  personBy,
  phoneNumber,
  sendCode,
  sessionOf,
  shopOf,
  signIn,
  useCode,
} from '../accounts/accounts';
import { momentary } from '../accounts/momentary';
import { businessesOf } from '../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../asking/ask';
import { type Fields, oneOf, text } from '../asking/fields';
import type { Person, Town } from '../store/town';
import { quietDays } from './page/quiet';

/** Codes by phone, claiming a business, and what people may do with their own account. */
export const meRoutes: Routes = {
  'POST auth/otp': ({ town, body }): CodeSent => {
    const phone = phoneIn(body);
    oneOf(body, 'channel', ['sms', 'whatsapp']);
    return { to: `+${phone}`, dev_code: sendCode(town, phone) };
  },
  'POST auth/otp/verify': ({ town, body }): SignIn => {
    const phone = phoneIn(body);
    const role = text(body, 'role') === 'provider' ? 'provider' : 'client';
    const name = text(body, 'name', 80);
    useCode(town, phone, text(body, 'code'));
    return signIn(town, personBy(town, phone) ?? addPerson(town, phone, { name, role }));
  },

  'POST auth/claim': async ask => {
    const { town, body } = ask;
    const phone = phoneIn(body);
    const password = text(body, 'password');
    const code = text(body, 'code', 8);
    const business = town.businesses.find(({ claim }) => claim && claim === code);
    if (!business) refuse(400, 'This claim code is not right — ask your agent');
    if (password.length < 8) refuse(400, 'Choose a password of 8 characters or more');
    const hashed = await hashPassword(password);
    const owner =
      (await ownAccount(ask, phone, password)) ??
      addPerson(town, phone, { role: 'provider', password: hashed });
    if (owner.role === 'client') owner.role = 'provider';
    business.owners.push(owner.id);
    delete business.claim;
    return signIn(town, owner);
  },

  'GET auth/handoff/:id': ({ town, params }): Handoff => {
    const person = handoffs(town).get(params.id!);
    if (!person) return { ready: false };
    handoffs(town).delete(params.id!);
    return { ready: true, ...signIn(town, person) };
  },

  'POST auth/2fa/send': (ask): CodeSent => {
    const { id, phone } = signedIn(ask);
    if (!phone) refuse(400, 'Your account has no phone number yet');
    return { to: `+${phone}`, dev_code: sendCode(ask.town, `check ${id}`) };
  },
  'POST auth/2fa/verify': ask => {
    useCode(ask.town, `check ${signedIn(ask).id}`, text(ask.body, 'code'));
    sessionOf(ask.town, ask.token)!.checked = true;
  },

  'PATCH me': (ask): { user: Pick<User, 'name'> } => {
    const person = signedIn(ask);
    person.name = text(ask.body, 'name', 80) || refuse(400, 'Type your name');
    return { user: { name: person.name } };
  },
  'POST me/phone': (ask): CodeSent => {
    const phone = freePhone(ask);
    return { to: `+${phone}`, dev_code: sendCode(ask.town, `phone ${signedIn(ask).id} ${phone}`) };
  },
  'POST me/phone/verify': ask => {
    const phone = freePhone(ask);
    const person = signedIn(ask);
    useCode(ask.town, `phone ${person.id} ${phone}`, text(ask.body, 'code'));
    person.phone = phone;
    return { phone };
  },

  'POST me/shop': (ask): ShopSwitched => {
    const person = signedIn(ask);
    const slug = text(ask.body, 'slug');
    const own = businessesOf(ask.town, person);
    person.shop = (
      own.find(business => business.slug === slug) ?? refuse(403, 'This is not your business')
    ).id;
    const shops = businessesOf(ask.town, person).map(shopOf);
    return { provider: shops[0]!, shops };
  },
  'GET me/quiet': (ask): QuietDays => quietDays(ask.town, signedIn(ask)),
  'POST me/push-token': ask => {
    signedIn(ask).push_token = text(ask.body, 'token', 4000);
  },
  'PATCH me/currency': ask => {
    signedIn(ask).currency = oneOf(ask.body, 'cur', ['', 'USD', 'EUR', 'GBP']);
  },

  'POST me/export-link': ask => {
    const key = randomBytes(16).toString('base64url');
    exports(ask.town).set(key, signedIn(ask));
    return { url: `${ask.base}/export/${key}/` };
  },
  'POST me/delete': ask => {
    const person = signedIn(ask);
    if (text(ask.body, 'confirm') !== 'DELETE') refuse(400, 'Type DELETE in capital letters to confirm');
    if (ask.town.orders.some(order => order.person === person.id && UNFINISHED.includes(order.status)))
      refuse(409, 'You have paid bookings that aren’t finished yet');
    forget(ask.town, person);
  },
};

const UNFINISHED = ['paid', 'confirmed', 'on_the_way'];

function phoneIn(body: Fields): string {
  return (
    phoneNumber(text(body, 'phone')) ||
    refuse(400, 'Type a Kenyan phone number, or one with + and its country')
  );
}

/** A number that nobody else's account has. */
function freePhone(ask: Ask): string {
  const phone = phoneIn(ask.body);
  const known = personBy(ask.town, phone);
  return known && known !== signedIn(ask) ? refuse(409, 'Another account has this number') : phone;
}

/** The account that has this number: a claim code alone opens nobody's account. */
async function ownAccount(
  { town, person }: Ask,
  phone: string,
  password: string,
): Promise<Person | undefined> {
  const known = personBy(town, phone);
  if (!known || known === person) return known;
  const fits = known.password && (await passwordFits(password, known.password));
  return fits ? known : refuse(409, 'This number has an account already — sign in with it first, then claim');
}

/** Who signed in in the browser, by the id that their app waits with. */
export const handoffs = momentary<Person>();
/** Whose data a download link gives. */
export const exports = momentary<Person>();

/** What people wrote or asked for; it ends with their account. */
const WRITTEN = [
  'said',
  'posts',
  'replies',
  'waiting',
  'trips',
  'questions',
  'feedback',
  'reports',
  'errors',
  'notes',
  'standing',
  'lists',
  'hires',
  'callouts',
  'package_requests',
  'marks',
  'friendships',
] as const;
/** The town's accounts keep these. */
const BOOKS = [
  'orders',
  'payments',
  'points',
  'rides',
  'seats',
  'passes',
  'prompts',
  'vouchers',
  'places',
] as const;

/** Records name their person in one of two ways. */
const isOf =
  ({ id }: Person) =>
  (record: { person: number } | { from: number | null }): boolean =>
    ('person' in record ? record.person : record.from) === id;

/** All that the town holds about somebody. */
export function dataOf(town: Town, person: Person): object {
  const { password: _, ...account } = person;
  const lists = [...BOOKS, ...WRITTEN].map(list => [list, town[list]?.filter(isOf(person))]);
  return {
    account,
    businesses: town.businesses.filter(({ owners }) => owners.includes(person.id)),
    likes: Object.keys(town.likes).filter(key => town.likes[key]!.includes(person.id)),
    trail: town.trails?.[person.id],
    ...Object.fromEntries(lists),
  };
}

/** Ends an account. Its number stays, nameless, in the orders of the town's accounts. */
function forget(town: Town, person: Person): void {
  const { id } = person;
  for (const business of town.businesses.filter(({ owners }) => owners.includes(id))) {
    business.owners = business.owners.filter(owner => owner !== id);
    if (business.owners.length) continue;
    business.status = 'suspended';
    for (const item of town.items) if (item.business === business.id) item.changed = Date.now();
  }
  for (const key in town.likes) town.likes[key] = town.likes[key]!.filter(other => other !== id);
  for (const { reacted } of town.posts ?? []) delete reacted[id];
  delete town.trails?.[id];
  const written = WRITTEN.map(list => [list, town[list]?.filter(record => !isOf(person)(record))]);
  Object.assign(town, Object.fromEntries(written));
  for (const order of town.orders)
    if (order.person === id) Object.assign(order, { phone: '', note: '', ship_to: null });
  for (const payment of town.payments) if (payment.person === id) payment.by = '';
  for (const ride of town.rides ?? [])
    if (ride.person === id) Object.assign(ride, { guardian_phone: '', note: '' });
  for (const gift of town.vouchers ?? [])
    if (gift.person === id) Object.assign(gift, { to_phone: '', message: '' });
  for (const prompt of town.prompts ?? []) if (prompt.person === id) prompt.phone = '';
  for (const places of town.places ?? []) if (places.person === id) places.needs = '';
  for (const key in town.answers) if (key.startsWith(`${id}|`)) delete town.answers[key];
  town.sessions = town.sessions.filter(session => session.person !== id);
  town.people = town.people.filter(other => other !== person);
}
