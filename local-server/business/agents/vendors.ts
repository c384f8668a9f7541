/*
 * Enters a business on its owner's behalf and hands out a code for taking it over. A new one is
 * checked, stored as pending with no owners, and given its code by codeOf, which compares it with
 * the codes of all the others. Until it has an owner, the code route can hand the code out again.
 * The list and that route share the test isOf, so nobody gets a code for a business that their own
 * list would not show.
 */
import { randomInt } from 'node:crypto';
import type { NewVendor, Vendor } from '../../../src/business/agents/types';
import { phoneNumber } from '../../../src/shell/text/phone';
import { nameIn } from '../../accounts/names';
import { allowed, team } from '../../accounts/rights';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { text } from '../../asking/fields';
import { type Business, nextId, type Person, type Town } from '../../store/town';
import { completenessOf } from '../completeness';
import { freeSlug } from '../open-business';

declare module '../../store/town' {
  interface Business {
    /** Until when its claim code works. */
    claim_until?: number;
    /** The agent who signed it up. */
    signed_up_by?: number;
  }
}

/** Agents sign up businesses together with their owners, who take them over with a code. */
export const vendorRoutes: Routes = {
  'GET agent/vendors': (ask): Vendor[] => {
    const agent = allowed(ask, team);
    // A business with towns_own set appears only to the person whose id is in signed_up_by,
    // whatever their role.
    return ask.town.businesses.filter(isOf(agent)).map(business => vendorIn(ask.town, business));
  },
  'POST agent/vendors': (ask): NewVendor => {
    const { town, body } = ask;
    const agent = allowed(ask, team);
    const name = nameIn(body) || refuse(400, 'The business needs a name');
    const owner = nameIn(body, 'owner_name') || refuse(400, 'Type the owner’s name');
    const phone = phoneIn(ask, 'phone') || refuse(400, 'Type the owner’s phone number');
    // Both must match: one number may serve several businesses, and one name may occur with
    // several numbers.
    const same = (one: Business): boolean =>
      one.phone === phone && one.name.trim().toLowerCase() === name.toLowerCase();
    if (town.businesses.some(same)) refuse(409, 'This business is listed already, with the same number');
    // An empty answer is fine here and leaves payout out of the record; a number that cannot be
    // read still refuses.
    const payout = phoneIn(ask, 'payout_phone');
    const business: Business = {
      id: nextId(town),
      slug: freeSlug(town, name),
      name,
      phone,
      whatsapp: phone,
      kind: text(body, 'subcategory'),
      subcategory: text(body, 'subcategory'),
      category: text(body, 'category') || refuse(400, 'Choose a category'),
      area: text(body, 'area'),
      status: 'pending',
      owners: [],
      signed_up_by: agent.id,
      bookings_opened: true,
      opened: Date.now(),
      ...(payout && { payout: { method: 'mpesa', phone: payout, name: owner } }),
    };
    // Every refusal comes before this push, so a refused request leaves no business in the list.
    town.businesses.push(business);
    const claim_code = codeOf(town, business);
    return {
      shop: { slug: business.slug, phone },
      claim_code,
      tell_vendor: `Habari ${owner}! ${name} is on Marhalo Zandrel. Your claim code is ${claim_code}. Open the app → Me → Claim my shop. It is here: ${ask.base}/app/`,
    };
  },
  'POST agent/vendors/:slug/code': (ask): { claim_code: string } => {
    const agent = allowed(ask, team);
    // An unknown slug and a business that isOf keeps from this agent get the same answer.
    const business =
      ask.town.businesses.find(one => one.slug === ask.params.slug && isOf(agent)(one)) ??
      refuse(404, 'This is none of your vendors');
    if (business.owners.length) refuse(409, 'Its owner has taken it over already');
    return { claim_code: codeOf(ask.town, business) };
  },
};

/** Field agents see whom they signed up; the rest of the team sees everybody whom somebody signed up or nobody runs. */
const isOf =
  ({ id, role }: Person) =>
  ({ signed_up_by, owners, towns_own }: Business): boolean =>
    signed_up_by === id ||
    (role !== 'client' && !towns_own && (signed_up_by !== undefined || !owners.length));

/**
 * Thirty days in milliseconds, 2,592,000,000.
 */
const CODE_LASTS = 30 * 86_400_000;

/** Its owner may hold the code already: as long as that one works it stays the same, and works for thirty days again. */
function codeOf({ businesses }: Town, business: Business): string {
  // A code without an end date counts as run out, because the missing date is read as 0.
  const works = business.claim && (business.claim_until ?? 0) > Date.now();
  // The upper bound is exclusive, so the code runs from 10000000 to 99999999 and has eight digits
  // without a leading zero. It is drawn again while another business holds the same one; the
  // business itself is skipped, or it would match itself for ever.
  if (!works)
    do business.claim = String(randomInt(10_000_000, 100_000_000));
    while (businesses.some(one => one !== business && one.claim === business.claim));
  business.claim_until = Date.now() + CODE_LASTS;
  return business.claim!;
}

const vendorIn = (town: Town, business: Business): Vendor => ({
  slug: business.slug,
  name: business.name,
  area: business.area ?? '',
  status: business.status,
  claimed: business.owners.length > 0,
  completeness: completenessOf(town, business).score,
  logo: business.logo ?? '',
  phone: business.phone ?? '',
});

/**
 * Gives an empty string when nothing was typed, so the caller decides whether the number is
 * required: phone adds its own refusal, payout_phone does not.
 */
function phoneIn({ body }: Ask, name: string): string {
  const typed = text(body, name);
  return (
    typed && (phoneNumber(typed) || refuse(400, 'Type a Kenyan phone number, or one with + and its country'))
  );
}
