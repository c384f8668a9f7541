/*
 * Gives the team its list of waiting work and takes its decisions on shops, listings and boats. A
 * pending shop, listing or boat leaves with a mark made from the fields in ofShop, ofListing or
 * ofBoat, and asSeen holds the answer against the same fields before anything is changed. The
 * route then checks whether this person may approve it, changes the record, tells the owner
 * (except for a halal answer on a live listing) and returns a fresh mark. A wanted change to
 * something already approved is decided apart from its status.
 */
import type {
  BoatToCheck,
  Decided,
  PendingBoat,
  PendingListing,
  PendingShop,
  PendingWork,
} from '../../src/staff/types';
import { type Behind, behindBusiness } from '../accounts/one-person';
import { allowed, team } from '../accounts/rights';
import { type Ask, type Routes, refuse } from '../asking/ask';
import { oneOf } from '../asking/fields';
import { marked, stillAs } from '../asking/mark';
import { aboard, captainOf } from '../boats/captains/sailors';
import { businessWith } from '../boats/fleet/belongs';
import { decideOn, tellOfBoat } from '../boats/fleet/checking';
import { boatOf, isVetted, jettyOf, type KeptBoat } from '../boats/kept-boats';
import { phoneOf } from '../boats/taxi/rides';
import { stops } from '../business/owner/promised';
import { lacksConduct, NEEDS_CONDUCT } from '../business/papers/conduct';
import { teamSays } from '../business/standing';
import { teamAsksFirst } from '../business/taken-away/team-asks';
import { tellOfMany, tellOwners, toListing, toStudio } from '../me/notes/notes';
import { shownToTeam } from '../places/public/suggested';
import { asksAgain, asWritten, CHANGE_SAID, changesOf, decideAnew } from '../server/checked-anew';
import { withId } from '../store/lists';
import type { Business, Listing, Town } from '../store/town';
import { businessOf } from '../wizard/drafts';
import { saysHalal } from '../wizard/halal';
import { isSameName } from '../wizard/same-name';
import { isOwnWord, notOwnWord } from './own-word';
import { toApprove } from './sent-to-team';
import { businessIn } from './staff';

/** What is new in town, until the team has looked at it. */
export const approvalRoutes: Routes = {
  'GET team/pending': (ask): PendingWork => {
    allowed(ask, team);
    return pendingWork(ask);
  },
  'POST team/providers/:id/status': (ask): Decided => {
    allowed(ask, team);
    const business = businessIn(ask);
    // Has to stand before the first write: ofShop must still describe the record as the team may
    // have seen it.
    asSeen(ask, business, ofShop(business));
    const status = oneOf(ask.body, 'status', ['live', 'suspended', 'pending']);
    // Read before anything is written, since the calls below work on this same record. With a
    // change open on a live business, the answer is about that change and not about the business
    // as a whole.
    const isChange = business.wanted !== undefined && business.status === 'live';
    if (status === 'live') notOwnWord(ask, ...behindShop(business));
    if (!isChange && status !== 'live') teamAsksFirst(ask, `business ${business.id}`, status);
    if (isChange) decideAnew(business, YES[status]);
    else teamSays(business, status);
    // Looks at the record and not at the request: 'suspended' as the answer to a wanted change
    // refuses the change, and a business that stays live has nothing to stop.
    if (business.status === 'suspended') stops(ask.town, `business ${business.id}`);
    // All listings of the business get a new change time, whatever the answer was, because the
    // decision on the business touches them too.
    for (const item of ask.town.items) if (item.business === business.id) item.changed = Date.now();
    const said = (isChange ? CHANGE_SAID : SAID)[status];
    tellOwners(ask.town, business, business.name, said, toStudio(business, 'profile'));
    return marked({}, ofShop(business));
  },
  'POST team/items/:id/status': (ask): Decided => {
    allowed(ask, team);
    // An id that is no number becomes NaN, which equals no id, so it ends in the same 404.
    const item =
      ask.town.items.find(one => one.id === Number(ask.params.id)) ?? refuse(404, 'No such listing');
    if (item.status === 'draft') refuse(409, 'Its owner is still writing it');
    asSeen(ask, item, ofListing(item));
    const status = oneOf(ask.body, 'status', ['live', 'hidden', 'pending']);
    // Three answers in one value: true for 'live', false for 'hidden', and undefined for
    // 'pending', which leaves the question open.
    const yes = status === 'pending' ? undefined : status === 'live';
    // This check and the one for conduct concern an approval only. Both stand before the first
    // write, so a refusal leaves the listing as it was.
    if (yes) notOwnWord(ask, ...behindListing(ask.town, item));
    if (yes && lacksConduct(ask.town, item)) refuse(409, NEEDS_CONDUCT);
    item.changed = Date.now();
    // It is on sale already, and only asks for this word, or had it refused.
    if (item.status === 'live' && (saysHalal(item) || item.more?.halal_seen === false)) {
      // The listing stays live whatever the answer: 'hidden' stores false here and 'pending'
      // clears the earlier answer. The route ends without a note to the owner.
      item.more = { ...item.more, halal_seen: yes };
      return marked({}, ofListing(item));
    }
    // Approving a listing that says halal approves that word with it; otherwise an earlier answer
    // is kept. Hiding the listing or sending it back clears the answer, so it is asked again.
    const halal_seen = yes ? saysHalal(item) || item.more?.halal_seen : undefined;
    item.status = status;
    item.more = { ...item.more, approved: yes, halal_seen };
    const business = businessOf(ask.town, item);
    // A listing can be approved before its business is. Then the answer and the note both name the
    // business as what is still missing, instead of saying that guests see it now.
    const waits_for = status === 'live' && business.status !== 'live' ? 'business' : undefined;
    // The first text is for a single listing, the function for several gathered in one note: three
    // unread approvals become '3 listings', with a link to the whole list instead of one listing.
    tellOfMany(
      ask.town,
      business,
      { title: item.title, body: SAID[waits_for ?? status], link: toListing(item) },
      count => ({
        title: `${count} listings`,
        body: SAID_OF_ALL[waits_for ?? status],
        link: toStudio(business, 'items'),
      }),
    );
    return marked({ waits_for }, ofListing(item));
  },
  'GET team/boats/:id': (ask): BoatToCheck => {
    allowed(ask, team);
    const boat = boatOf(ask.town, Number(ask.params.id));
    const { name, number, hp, home_jetty } = boat;
    // The owner may be missing from the list of people; name and phone below then fall back to the
    // business's phone or to empty text.
    const owner = ask.town.people.find(({ id }) => id === boat.owner);
    const { photo, years, languages, bio } = captainOf(ask.town, boat);
    return {
      name,
      number,
      hp,
      home_jetty: home_jetty && jettyOf(home_jetty).name,
      owner: { name: owner?.name ?? '', phone: owner?.phone || businessWith(ask.town, boat)?.phone || '' },
      captain: { ...sailorOf(ask.town, boat), photo, years, languages, bio },
    };
  },
  'POST team/boats/:id/status': (ask): Decided => {
    allowed(ask, team);
    const boat = boatOf(ask.town, Number(ask.params.id));
    asSeen(ask, boat, ofBoat(ask.town, boat));
    const status = oneOf(ask.body, 'status', ['live', 'suspended', 'pending']);
    if (status === 'live') notOwnWord(ask, ...behindBoat(ask.town, boat));
    // Collects whichever of the boat and its captain has a change open. If only the captain has
    // one, the result is [captain]; if neither has, it is empty and the boat itself is decided on.
    const changed = [boat, withId(ask.town.sailors, boat.captain)].flatMap(one => (one?.wanted ? one : []));
    // For a vetted boat the answer goes to the open changes alone, and the route ends before the
    // check for resting boats and before decideOn.
    if (changed.length && isVetted(boat)) {
      for (const one of changed) decideAnew(one, YES[status]);
      tellOfBoat(ask.town, boat, CHANGE_SAID[status]);
      return marked({}, ofBoat(ask.town, boat));
    }
    if (boat.status === 'resting') refuse(409, 'Its owner has paused this boat or given it up');
    if (status !== 'live') teamAsksFirst(ask, `boat ${boat.id}`, status);
    decideOn(ask.town, boat, status);
    // Must be read after decideOn, which settles the status: a boat that is approved and still
    // pending then lacks only its papers, and its owner hears that instead of the text for 'live'.
    const waits_for = boat.approved && boat.status === 'pending' ? 'papers' : undefined;
    tellOfBoat(ask.town, boat, SAID[waits_for ?? status]);
    return marked({ waits_for }, ofBoat(ask.town, boat));
  },
};

/** All that waits for the team's word. */
function pendingWork(ask: Ask): Required<PendingWork> {
  const { town } = ask;
  const { places, shops, items, boats } = toApprove(town);
  // Flags the rows this person may not approve alone, by the same lists of people that the
  // decision routes hand to notOwnWord. When it doesn't apply it is undefined, so it drops out of
  // the JSON.
  const own = (behind: Behind[]) => ({ own: isOwnWord(ask, ...behind) || undefined });
  return {
    places: places.map(shownToTeam(town)),
    shops: shops.map(business => ({ ...shopIn(town, business), ...own(behindShop(business)) })),
    items: items.map(item => ({ ...listingIn(town, item), ...own(behindListing(town, item)) })),
    boats: boats.map(boat => ({ ...boatIn(town, boat), ...own(behindBoat(town, boat)) })),
  };
}

/** Those who run it, who has signed it up, and who has changed it since the team looked. */
const behindShop = (business: Business): Behind[] => [
  behindBusiness(business),
  { people: [business.signed_up_by, business.wanted?.by] },
];

/**
 * Whoever sent the listing counts along with those behind its business, as the two need not be the
 * same person.
 */
const behindListing = (town: Town, item: Listing): Behind[] => [
  behindBusiness(businessOf(town, item)),
  { people: [item.more?.sent_by] },
];

/**
 * A boat need not belong to a business; without one only its owner stands behind it.
 */
const behindBoat = (town: Town, boat: KeptBoat): Behind[] => {
  const business = businessWith(town, boat);
  return [{ people: [boat.owner] }, ...(business ? [behindBusiness(business)] : [])];
};

/**
 * What the mark of a shop is made of. A field that is not listed here can change between the
 * team's look and its answer without asSeen noticing.
 */
const ofShop = ({ status, name, kind, area, wanted }: Business) => [status, name, kind, area, wanted];
/**
 * Holds both the halal word as the listing says it now and the team's answer to it, so a change of
 * either makes an older mark stale.
 */
const ofListing = (item: Listing) => {
  const { status, title, cat, price, photos, more } = item;
  return [status, title, cat, price, photos, more?.halal_seen, saysHalal(item)];
};
/**
 * The captain's open change is part of the boat's mark, since one answer decides on both.
 * Comparing approved with true makes undefined and false count as the same.
 */
const ofBoat = (town: Town, boat: KeptBoat) => {
  const { status, approved, name, number, capacity, lifejackets, wanted } = boat;
  const of = [status, approved === true, name, number, capacity, lifejackets, wanted];
  return [...of, withId(town.sailors, boat.captain)?.wanted];
};

/**
 * Compares the mark in the request with the record as it is now. The status only picks the
 * wording: a shop still pending has been edited meanwhile, while one that is already live was
 * answered by a colleague.
 */
function asSeen({ body }: Ask, thing: { status: string }, says: unknown): void {
  const text = waits(thing)
    ? 'It has changed since you looked at it'
    : 'Somebody of the team has answered this one';
  stillAs(body, {}, says, text);
}

const waits = ({ status }: { status: string }): boolean => status === 'pending';

/**
 * Turns a status into the answer to a wanted change: yes, no, or still open. 'hidden' is absent
 * because only listings use it, and their route works out its own answer.
 */
const YES = { live: true, suspended: false, pending: undefined };

/** What the owner hears. */
const SAID = {
  live: 'Marhalo Zandrel has looked at it: guests see it now',
  papers: 'Marhalo Zandrel has checked it: guests will see it once its papers are checked too',
  business: 'Marhalo Zandrel has checked it: guests will see it once your business is approved too',
  pending: 'Marhalo Zandrel looks at it once more',
  hidden: 'Marhalo Zandrel does not show it yet: improve it and ask again',
  suspended: 'Marhalo Zandrel does not show it yet: write to us',
};

/** The same of several listings. */
const SAID_OF_ALL = {
  live: 'Marhalo Zandrel has looked at them: guests see them now',
  business: 'Marhalo Zandrel has checked them: guests will see them once your business is approved too',
  pending: 'Marhalo Zandrel looks at them once more',
  hidden: 'Marhalo Zandrel does not show them yet: improve them and ask again',
};

/**
 * Builds the team's row for a shop. Drafts are left out of the count of listings, and live
 * businesses of the same name are looked up by the name now asked for, so a wanted new name is
 * compared as well.
 */
const shopIn = ({ people, items, businesses }: Town, business: Business): PendingShop => {
  const { id, slug, name, kind = '', area = '', owners, phone = '' } = business;
  // The first of the owners stands for the business; if that person isn't found, the name stays
  // empty and the business's phone is used.
  const owner = people.find(person => person.id === owners[0]);
  const shown = {
    id,
    slug,
    name,
    kind,
    area,
    // Who signed up with an email has given a number for the business only.
    owner: { name: owner?.name ?? '', phone: owner?.phone || phone },
    items: items.filter(item => item.business === id && item.status !== 'draft').length,
    changes: changesOf(business),
    same: businesses
      .filter(
        one => one !== business && one.status === 'live' && isSameName(one.name, asWritten(business).name),
      )
      .map(one => ({ name: one.name, area: one.area ?? '', slug: one.slug })),
  };
  return marked(shown, ofShop(business));
};

/**
 * Builds the team's row for a listing. A price of 0 is given as null, and the business's id is
 * sent only while that business is not live itself.
 */
function listingIn(town: Town, item: Listing): PendingListing {
  const { id: shop, name, status } = businessOf(town, item);
  const { id, title, cat, price, photos = [] } = item;
  const shown = {
    id,
    title,
    cat,
    price: price || null,
    shop_name: name,
    shop_status: status,
    shop: status === 'live' ? undefined : shop,
    photos,
    halal: saysHalal(item) || undefined,
  };
  return marked(shown, ofListing(item));
}

/**
 * Builds the team's row for a boat. Capacity and lifejackets are the figures now asked for; when
 * the boat asks again, 'was' carries the stored ones, so the team can compare both.
 */
function boatIn(town: Town, boat: KeptBoat): PendingBoat {
  const { id, name, number, class: kind } = boat;
  const { capacity, lifejackets } = asWritten(boat);
  const captain = sailorOf(town, boat);
  const shown = {
    id,
    name,
    number,
    class: kind,
    capacity,
    lifejackets,
    was: asksAgain(boat) ? { capacity: boat.capacity, lifejackets: boat.lifejackets } : undefined,
    changes: changesOf(captainOf(town, boat)),
    captain_name: captain.name,
    captain_phone: captain.phone,
    shop_name: businessWith(town, boat)?.name,
  };
  return marked(shown, ofBoat(town, boat));
}

/** Who sails a boat, and under which number. */
function sailorOf(town: Town, boat: KeptBoat): { name: string; phone: string } {
  // An empty captain's name counts as missing, so the name of whoever is aboard is used next, and
  // empty text last.
  return {
    name: captainOf(town, boat).name || (aboard(town, boat)?.name ?? ''),
    phone: phoneOf(town, boat) ?? '',
  };
}
