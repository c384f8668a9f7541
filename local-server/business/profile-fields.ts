import type { Payout } from '../../src/business/types';
import type { ClosedDays } from '../../src/places/types';
import { phoneNumber } from '../../src/shell/text/phone';
import { isEmail } from '../accounts/accounts';
import { nameIn } from '../accounts/names';
import { type Ask, inField, refuse } from '../asking/ask';
import { day, degrees, type Fields, oneOf, record, records, text, texts } from '../asking/fields';
import { limitsWithin } from '../market/food/kitchens';
import { ownUpload } from '../media/uploads';
import { asWritten, type Wanted, write } from '../server/checked-anew';
import { levelsOf, tooMany } from '../staff/upkeep/levels';
import type { Business } from '../store/town';
import { isVetted } from './papers/papers';
import { askFirst, instead } from './taken-away/taken-away';

declare module '../store/town' {
  interface Business {
    /** What its owner has changed of what the team had checked. */
    wanted?: Wanted<Pick<Business, (typeof CHECKED)[number]>>;
  }
}

/** What the owner of a business may change, each read from what was sent. */

type Read = (ask: Ask, business: Business, name: string) => Partial<Business>;

const words: Read = ({ body }, _, name) => ({ [name]: text(body, name) });

/** Any number that can be called; an empty field takes it away. */
function phone(body: Fields, name: string): string {
  const typed = text(body, name);
  if (!typed) return '';
  return phoneNumber(typed) || refuse(400, 'Type a Kenyan phone number, or one with + and its country');
}

/** A photo that the business has already, or that its owner has just sent. */
function photo(ask: Ask, { logo, cover, gallery = [] }: Business, path: unknown): string {
  const known = [logo, cover, ...gallery].find(one => one === path);
  return known ?? (path === '' ? '' : ownUpload(ask, path, 'photo'));
}

const picture: Read = (ask, business, name) => ({ [name]: photo(ask, business, ask.body[name]) });

const position =
  (most: number): Read =>
  ({ body }, _, name) => ({ [name]: body[name] === null ? null : degrees(body, name, most) });

function closedDays({ body }: Ask): ClosedDays[] {
  return records(body, 'closures', 100).map(entry => {
    const [from, to] = [day(entry, 'from'), day(entry, 'to')];
    if (!from || to < from) refuse(400, 'Closed days need a first and a last day');
    return { from, to, note: text(entry, 'note') };
  });
}

const ADDRESSES = /^(https?:\/\/|@)?[^\s<>"'`]*$/i;

function socials({ body }: Ask): Record<string, string> {
  const given = record(body, 'socials');
  return Object.fromEntries(
    Object.keys(given)
      .slice(0, 12)
      .map(network => {
        const address = text(given, network);
        return [network, ADDRESSES.test(address) ? address : refuse(400, `“${address}” is no address`)];
      })
      .filter(([, address]) => address),
  );
}

/** New details of how a business is paid have to be confirmed by the team. */
const payout =
  (change: (ask: Ask, name: string) => Payout): Read =>
  (ask, { payout: before }, name) => {
    const after = { ...before, ...change(ask, name) };
    if (JSON.stringify(after) === JSON.stringify({ ...before })) return {};
    return {
      payout: { ...after, verified: false, changed_at: new Date(Date.now()).toISOString() },
      payout_by: ask.person?.id,
    };
  };

const payoutText = (key: keyof Payout): Read => payout(({ body }, name) => ({ [key]: text(body, name) }));

const METHODS = ['mpesa', 'till', 'paybill', 'bank'] as const;
const BANK = ['bank', 'branch', 'account_name', 'account_no'];

const bank = ({ body }: Ask): Payout => {
  const given = (body.payout_bank ?? {}) as Fields;
  return { bank: Object.fromEntries(BANK.map(name => [name, text(given, name)])) };
};

const FIELDS: Record<string, Read> = {
  name: ({ body }, { name }) => ({
    name: nameIn(body, 'name', name) || refuse(400, 'Your business needs a name'),
  }),
  kind: words,
  category: words,
  subcategory: words,
  tagline: words,
  bio: ({ body }) => ({ bio: text(body, 'bio', 'business') }),
  languages: ({ body }) => ({ languages: texts(body, 'languages', 20) }),
  amenities: ({ body }) => ({ amenities: texts(body, 'amenities', 40) }),
  phone: ({ body }) => ({ phone: phone(body, 'phone') }),
  // Without a number of its own, WhatsApp is on the phone's.
  whatsapp: ({ body }, business) => ({ whatsapp: phone(body, 'whatsapp') || business.phone || '' }),
  email: ({ body }) => {
    const email = text(body, 'email');
    return !email || isEmail(email) ? { email } : refuse(400, 'Type your email address');
  },
  socials: ask => ({ socials: socials(ask) }),
  gallery: (ask, business) => {
    const paths = [...new Set(texts(ask.body, 'gallery'))];
    const most = Math.max(business.gallery?.length ?? 0, levelsOf(ask.town).upload_gallery_max);
    if (paths.length > most) refuse(409, tooMany('photos', most));
    return { gallery: paths.map(path => photo(ask, business, path)) };
  },
  logo: picture,
  cover: picture,
  lat: position(90),
  lng: position(180),
  building: words,
  area: words,
  hours: ({ body }, business) => {
    const hours = text(body, 'hours');
    if (hours === (business.hours ?? '')) return { hours };
    return { hours, kitchen: limitsWithin(hours, business.kitchen) };
  },
  closures: ask => ({ closed: closedDays(ask) }),
  payout_method: payout(({ body }) => ({ method: oneOf(body, 'payout_method', METHODS) })),
  payout_name: payoutText('name'),
  payout_phone: payout(({ body }) => ({ phone: phone(body, 'payout_phone') })),
  payout_till: payoutText('till'),
  payout_paybill: payoutText('paybill'),
  payout_account: payoutText('account'),
  payout_bank: payout(bank),
};

/** Without its number nobody can be paid by this. */
const PAID_TO: Partial<Record<string, [number: (payout: Payout) => string | undefined, ask: string]>> = {
  till: [({ till }) => till, 'Type the till number'],
  paybill: [({ paybill }) => paybill, 'Type the paybill number'],
  bank: [({ bank: { account_no } = {} }) => account_no, 'Type the account number'],
};

/** What the team has looked at before it gave the badge. */
const CHECKED = ['name', 'kind', 'category', 'subcategory', 'phone', 'whatsapp'] as const;

/** What is empty and what was never there are the same to people. */
const plain = (value: unknown): string => JSON.stringify(value ?? '').replace(/^(\[\]|\{\})$/, '""');

/**
 * Takes over the fields that were sent, all or none; gives the names of those that are different now. `byTeam`: what it had
 * checked needs no second look.
 */
export function changeProfile(ask: Ask, business: Business, byTeam = false): string[] {
  const changed = { ...(byTeam ? business : asWritten(business)) };
  const told: Partial<Business> = {};
  const saved = Object.keys(FIELDS).filter(name => {
    if (!(name in ask.body)) return false;
    const change = inField(name, () => FIELDS[name]!(ask, changed, name));
    const differs = Object.entries(change).some(
      ([key, value]) => plain(value) !== plain(changed[key as keyof Business]),
    );
    Object.assign(changed, change);
    if (differs) Object.assign(told, change);
    return differs;
  });
  const { payout: paid = {} } = changed;
  const [number, says] = PAID_TO[paid.method ?? ''] ?? [];
  if (number && says && !number(paid) && Object.keys(ask.body).some(name => name.startsWith('payout')))
    refuse(400, says);
  const after = { ...business };
  write(after, told, isVetted(business) && !byTeam ? CHECKED : [], ask.person?.id);
  askFirst(ask, business, { businesses: instead(ask.town.businesses, after) });
  Object.assign(business, after);
  return saved;
}
