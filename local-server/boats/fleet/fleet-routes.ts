/*
 * Lets a business add, change, pause, give up and send in its boats, and answers each change with
 * the whole fleet as it now stands. A change is first made on a copy, then whoever counts on the
 * boat is seen to, and only after that does the copy reach the town; deleting asks in the same way
 * before it removes anything. The status goes from draft to pending when a boat is sent in, while
 * pausing sets it aside and brings it back later. The form is read by one function for new and
 * known boats, which differ in what they must fill in.
 */
import { askedOf, BOAT } from '../../../src/boats/fleet/fields';
import { missingOf } from '../../../src/boats/fleet/missing';
import type { BoatSent, FleetData, FleetMade, FleetNow } from '../../../src/boats/fleet/types';
import { COMFORT, RULES } from '../../../src/boats/pages/on-board';
import { BOAT_PHOTOS, BOAT_REELS } from '../../../src/places/limits';
import { own } from '../../../src/shell/own';
import { BOAT_JETTIES } from '../../../src/town/boats/jetty-list';
import { ownBusiness } from '../../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { reference } from '../../asking/codes';
import { type Fields, flag, oneOf, text, texts, typedWhole } from '../../asking/fields';
import { stillAs } from '../../asking/mark';
import { mayGo, stops } from '../../business/owner/promised';
import { askFirst, instead } from '../../business/taken-away/taken-away';
import type { Party } from '../../concerned/kind';
import { ownUpload } from '../../media/uploads';
import { takePaper, withPaper } from '../../server/papers';
import { nextId, type Town } from '../../store/town';
import { freeNumber, newNumber } from '../captains/captains';
import { isReel, jettyOf, type KeptBoat, REGISTRATION } from '../kept-boats';
import { fleetBoat } from './belongs';
import { BOAT_PAPERS, rewrite, tripsChanged, tripsGoLive } from './checking';
import { BOAT_KINDS, BOAT_ROLES, READY_ACTIVITIES } from './choices';
import { lackSeats, takesNow } from './fewer-seats';
import { boatOut, fleetNow, STORY, written } from './fleet-now';
import { needsAll } from './sent';

/** The boats of a business, as their owner keeps them. What is saved here is what guests read. */
export const fleetRoutes: Routes = {
  'GET fleet': (ask): FleetData => {
    return {
      ...fleetNow(ask),
      business: { name: ownBusiness(ask).name },
      kinds: Object.keys(BOAT_KINDS).map(kind => ({ k: kind, label: kind })),
      jetties: BOAT_JETTIES.map(({ id, name }) => ({ id, name })),
      comfort: Object.entries(COMFORT).map(([k, label]) => ({ k, label })),
      roles: Object.entries(BOAT_ROLES).map(([k, label]) => ({ k, label })),
      activities: READY_ACTIVITIES,
    };
  },
  'POST fleet/boats': (ask): FleetMade => {
    const { town, body } = ask;
    const { id: business, owners } = ownBusiness(ask);
    const person = signedIn(ask);
    // The form is read before the number, and both before the boat is stored, so a refusal leaves
    // no half-made boat. The owner is the person asking if they own the business, otherwise its
    // first owner: with owners 4 and 9, person 9 gives 9 and person 12 gives 4.
    const boat: KeptBoat = {
      ...formIn(body),
      number: newNumber(town, body),
      id: nextId(town),
      owner: owners.includes(person.id) ? person.id : (owners[0] ?? person.id),
      business,
      captain: 0,
      captain_phone: '',
      papers: [],
      status: 'draft',
      code: reference('B', 4),
    };
    town.boats.push(boat);
    return { id: boat.id, ...fleetNow(ask) };
  },
  'PATCH fleet/boats/:id': (ask): FleetNow => {
    const { town, body } = ask;
    const boat = fleetBoat(ask);
    const now = boatOut(town, boat, ownBusiness(ask));
    stillAs(body, now, written(now));
    // A deep copy, since page and papers are nested: when goesFirst stops the request with its
    // question, the boat in the town must be as it was.
    const changed = structuredClone(boat);
    // A body with photos changes the photos alone; other fields of the form are not read then,
    // except `active`.
    if ('photos' in body) changed.page = { ...(boat.page ?? STORY), photos: photosIn(ask, boat) };
    else rewrite(changed, formIn(body, boat));
    const rests = 'active' in body ? !flag(body, 'active') : boat.status === 'resting';
    // While the boat was given up somebody else may have registered its number, so coming back has
    // to ask for it again.
    if (boat.given_up && !rests) freeNumber(town, boat.number);
    goesFirst(ask, changed, rests);
    Object.assign(boat, changed);
    if (boat.no_rides) {
      delete boat.out;
      stops(town, `rides ${boat.id}`);
    }
    // Has to follow the assignment: the copy still carries the old status and would undo a pause
    // made before it.
    pause(town, boat, rests);
    // pause returns early when nothing about resting changes, so a plain edit needs this call for
    // its trips.
    tripsChanged(town, boat);
    return fleetNow(ask);
  },
  'DELETE fleet/boats/:id': (ask): FleetNow & { off_instead: boolean } => {
    const { town } = ask;
    const boat = fleetBoat(ask);
    const trips = town.items.filter(({ boat_id }) => boat_id === boat.id).map(({ id }) => id);
    const left = town.boats.filter(one => one !== boat);
    askFirst(ask, ownBusiness(ask), { boats: left }, `boat ${boat.id}`);
    // Asked only after askFirst has settled what it can. If something still holds the boat, it
    // rests and is marked as given up, which frees its number for others; otherwise it goes
    // together with its trips.
    const booked = !mayGo(town, `boat ${boat.id}`);
    if (booked) {
      pause(town, boat, true);
      boat.given_up = true;
    } else {
      town.boats = left;
      town.items = town.items.filter(({ id }) => !trips.includes(id));
    }
    return { off_instead: booked, ...fleetNow(ask) };
  },
  'POST fleet/boats/:id/docs': async (ask): Promise<FleetNow> => {
    const boat = fleetBoat(ask);
    const kind = oneOf(ask.body, 'kind', Object.keys(BOAT_PAPERS));
    const known = boat.papers?.find(paper => paper.kind === kind);
    const isLicence = kind === REGISTRATION;
    // A paper of this kind that is already there is handed on, so a new date can come without a
    // new photo. A first registration hands on undefined and is refused without one; other kinds
    // start from an empty paper.
    const paper = await takePaper(ask, kind, isLicence, known ?? (isLicence ? undefined : {}));
    boat.papers = withPaper(boat.papers, paper);
    return fleetNow(ask);
  },
  'POST fleet/boats/:id/submit': (ask): BoatSent => {
    const boat = fleetBoat(ask);
    const missing = missingOf(boatOut(ask.town, boat, ownBusiness(ask)));
    // Only a draft or a suspended boat moves to pending. For a live, resting or already pending
    // one `ok` can be true as well, and its status stays.
    if (!missing.length && (boat.status === 'draft' || boat.status === 'suspended'))
      Object.assign(boat, { status: 'pending', sent: Date.now() });
    return { ok: !missing.length, missing, ...fleetNow(ask) };
  },
};

/** A number as it was typed; an emptied field counts as none. */
const typed = (body: Fields, name: string, least: number, most: number): number | undefined =>
  String(body[name] ?? '') === '' ? undefined : typedWhole(body, name, least, most);

/**
 * The number is not part of it: a new boat gets its number from newNumber, and an edit leaves it
 * alone.
 */
type BoatForm = Pick<
  KeptBoat,
  'name' | 'class' | 'hp' | 'capacity' | 'lifejackets' | 'home_jetty' | 'no_rides'
>;

function formIn(body: Fields, known?: KeptBoat): BoatForm & Pick<KeptBoat, 'page'> {
  const story = known?.page ?? STORY;
  needsAll(body, known ? askedOf(story, body) : BOAT);
  // A known boat may leave its kind empty; it then keeps its class and page as they were. A new
  // boat has to name one of the kinds.
  const kind = known && !body.kind ? '' : oneOf(body, 'kind', Object.keys(BOAT_KINDS));
  const length = text({ length_m: String(body.length_m ?? '') }, 'length_m');
  // Written as a negation so that letters, which give NaN, are refused too. '0' and '60.5' are
  // refused, 60 passes, and an empty field becomes null below.
  if (length && !(Number(length) > 0 && Number(length) <= 60)) refuse(400, 'Type the length in metres');
  const rules = (body.rules ?? {}) as Record<string, string>;
  const jetty = text(body, 'home_jetty');
  const page = {
    ...story,
    kind,
    length_m: Number(length) || null,
    about: text(body, 'about', 'long'),
    comfort: texts(body, 'comfort').filter(key => own(COMFORT, key)),
    rules: Object.fromEntries(Object.entries(rules).filter(([rule, value]) => own(own(RULES, rule), value))),
    kids_jackets: typed(body, 'kids_jackets', 0, 200) ?? 0,
  };
  // An emptied capacity is kept as 0, although a typed one has to be from 1 to 60; for hp both an
  // empty field and 0 become null.
  return {
    name: text(body, 'name'),
    class: kind ? BOAT_KINDS[kind]! : known!.class,
    hp: typed(body, 'hp', 0, 1000) || null,
    capacity: typed(body, 'capacity', 1, 60) ?? 0,
    lifejackets: typed(body, 'lifejackets', 0, 200) ?? 0,
    home_jetty: jetty && jettyOf(jetty).id,
    no_rides: !flag(body, 'taxi_on'),
    page: kind ? page : known!.page,
  };
}

function photosIn(ask: Ask, { page }: KeptBoat): string[] {
  // Paths that the page already has pass as they are; only a new one has to be an upload of the
  // person asking, of the right sort.
  return texts(ask.body, 'photos', BOAT_PHOTOS + BOAT_REELS).map(path =>
    page?.photos.includes(path) ? path : ownUpload(ask, path, isReel(path) ? 'video' : 'photo'),
  );
}

/** Whoever counts on a boat that is paused, takes fewer people or carries nobody any more is seen to first. */
function goesFirst(ask: Ask, boat: KeptBoat, rests: boolean): void {
  const { boats } = ask.town;
  // A resting boat is out for everybody, so nobody's seats are counted then. Otherwise it is
  // compared by the lower of the numbers that stand and those just written, since a higher one
  // does not hold before it is checked.
  const later = rests ? { ...boat, status: 'resting' as const } : { ...boat, capacity: takesNow(boat) };
  const gone: Party = rests ? `boat ${boat.id}` : `rides ${boat.id}`;
  askFirst(
    ask,
    ownBusiness(ask),
    { boats: instead(boats, later) },
    rests || boat.no_rides ? gone : undefined,
    rests ? [] : lackSeats(ask.town, boat),
  );
}

/** A boat that its owner pauses is not seen; later it stands as before. */
function pause(town: Town, boat: KeptBoat, paused: boolean): void {
  // Without this a second pause would store 'resting' as the status to return to, and the boat
  // could not come back.
  if (paused === (boat.status === 'resting')) return;
  if (paused) {
    Object.assign(boat, { paused: boat.status, status: 'resting', out: undefined });
    stops(town, `boat ${boat.id}`);
  } else {
    boat.status = boat.paused ?? 'live';
    delete boat.paused;
    delete boat.given_up;
    // A boat paused as a draft returns as a draft, and its trips stay back with it.
    if (boat.status === 'live') tripsGoLive(town, boat);
  }
  tripsChanged(town, boat);
}
