import type {
  BoatToCheck,
  PendingBoat,
  PendingListing,
  PendingShop,
  PendingWork,
} from '../../src/staff/types';
import { allowed, team } from '../accounts/rights';
import { type Routes, refuse } from '../asking/ask';
import { oneOf } from '../asking/fields';
import { aboard, captainOf } from '../boats/captains/sailors';
import { boatWaits, decideOn, tellOfBoat } from '../boats/fleet/checking';
import { boatOf, jettyOf, type KeptBoat } from '../boats/kept-boats';
import { tellOwners, toListing, toStudio } from '../me/notes/notes';
import type { Business, Listing, Town } from '../store/town';
import { businessOf } from '../wizard/drafts';
import { waitingPlaces } from './places/places';
import { businessIn } from './staff';

/** What is new in town, until the team has looked at it. */
export const approvalRoutes: Routes = {
  'GET team/pending': (ask): PendingWork => {
    allowed(ask, team);
    return pendingWork(ask.town);
  },
  'POST team/providers/:id/status': ask => {
    allowed(ask, team);
    const business = businessIn(ask);
    business.status = oneOf(ask.body, 'status', ['live', 'suspended', 'pending']);
    for (const item of ask.town.items) if (item.business === business.id) item.changed = Date.now();
    tellOwners(ask.town, business, business.name, SAID[business.status], toStudio(business, 'profile'));
  },
  'POST team/items/:id/status': ask => {
    allowed(ask, team);
    const item =
      ask.town.items.find(one => one.id === Number(ask.params.id)) ?? refuse(404, 'No such listing');
    if (item.status === 'draft') refuse(409, 'Its owner is still writing it');
    const status = oneOf(ask.body, 'status', ['live', 'hidden', 'pending']);
    Object.assign(item, { status, changed: Date.now() });
    item.more = { ...item.more, approved: status === 'pending' ? undefined : status === 'live' };
    tellOwners(ask.town, businessOf(ask.town, item), item.title, SAID[status], toListing(item));
  },
  'GET team/boats/:id': (ask): BoatToCheck => {
    allowed(ask, team);
    const boat = boatOf(ask.town, Number(ask.params.id));
    const { name, number, hp, home_jetty } = boat;
    const owner = ask.town.people.find(({ id }) => id === boat.owner);
    const { photo, years, languages, bio } = captainOf(ask.town, boat);
    return {
      ...{ name, number, hp, home_jetty: home_jetty && jettyOf(home_jetty).name },
      owner: { name: owner?.name ?? '', phone: owner?.phone ?? '' },
      captain: { ...sailorOf(ask.town, boat), photo, years, languages, bio },
    };
  },
  'POST team/boats/:id/status': ask => {
    allowed(ask, team);
    const boat = boatOf(ask.town, Number(ask.params.id));
    const status = oneOf(ask.body, 'status', ['live', 'suspended', 'pending']);
    if (status === 'live') captainOf(ask.town, boat).licence_seen = true;
    decideOn(ask.town, boat, status);
    tellOfBoat(ask.town, boat, SAID[boat.approved && boat.status === 'pending' ? 'approved' : status]);
  },
};

/** All that waits for the team's word. */
export const pendingWork = (town: Town): Required<PendingWork> => ({
  places: waitingPlaces(town),
  shops: town.businesses.filter(one => waits(one) && !one.drafted).map(business => shopIn(town, business)),
  items: town.items.filter(item => waits(item) && !boatWaits(town, item)).map(item => listingIn(town, item)),
  boats: town.boats.filter(boat => waits(boat) && !boat.approved).map(boat => boatIn(town, boat)),
});

const waits = ({ status }: { status: string }): boolean => status === 'pending';

/** What the owner hears. */
const SAID = {
  live: 'Marhalo Zandrel has looked at it: guests see it now',
  approved: 'Marhalo Zandrel has checked it: guests will see it once its papers are checked too',
  pending: 'Marhalo Zandrel looks at it once more',
  hidden: 'Marhalo Zandrel does not show it yet: improve it and ask again',
  suspended: 'Marhalo Zandrel does not show it yet: write to us',
};

const shopIn = (
  { people, items }: Town,
  { id, slug, name, kind = '', area = '', owners }: Business,
): PendingShop => {
  const owner = people.find(person => person.id === owners[0]);
  return {
    ...{ id, slug, name, kind, area },
    owner: { name: owner?.name ?? '', phone: owner?.phone ?? '' },
    items: items.filter(({ business, status }) => business === id && status !== 'draft').length,
  };
};

function listingIn(town: Town, item: Listing): PendingListing {
  const { name, status } = businessOf(town, item);
  const { id, title, cat, price, photos = [] } = item;
  return { id, title, cat, price: price || null, shop_name: name, shop_status: status, photos };
}

function boatIn(town: Town, boat: KeptBoat): PendingBoat {
  const { id, name, number, class: kind, capacity, lifejackets } = boat;
  const captain = sailorOf(town, boat);
  return {
    ...{ id, name, number, class: kind, capacity, lifejackets },
    ...{ captain_name: captain.name, captain_phone: captain.phone },
  };
}

/** Who sails a boat, and under which number. */
function sailorOf(town: Town, boat: KeptBoat): { name: string; phone: string } {
  const person = aboard(town, boat);
  return {
    name: captainOf(town, boat).name || (person?.name ?? ''),
    phone: boat.captain_phone || (person?.phone ?? ''),
  };
}
