/*
 * Brings creators and businesses together: somebody applies with a profile, businesses post
 * offers, and an application to an offer becomes a deal. A deal goes from applied to accepted,
 * agreed, posted and done, or ends as declined. The routes check who is asking and what they
 * typed; act then checks the step against ACTIONS, changes the deal and lets moved tell the other
 * side. Practice answers take the same way through act, while a wait that runs out declines the
 * deal directly. Profiles, offers and deals are three lists on the town, tied together by ids.
 */
import type {
  CreatorDeal,
  CreatorOffer,
  CreatorProfile,
  DealAction,
  DealStatus,
  OwnCreatorOffer,
} from '../../../src/me/creators/types';
import { nameIn } from '../../accounts/names';
import { businessesOf, ownBusiness } from '../../accounts/rights';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { oneOf, text, texts, whole } from '../../asking/fields';
import { playing } from '../../market/paying/playing';
import {
  type Answerable,
  answeredByHand,
  practiceAnswers,
  practiceSays,
  waitForAnswer,
} from '../../server/practice-answers';
import { askTeam } from '../../server/usage/tell-team';
import type { Happening } from '../../store/happenings';
import type { Personal } from '../../store/personal';
import { type Business, isHere, nextId, type Town } from '../../store/town';
import { halfway, type Waiting } from '../../store/waiting';
import { noteTo, tellOwners } from '../notes/notes';

declare module '../../store/town' {
  interface Town {
    creators?: KeptCreator[];
    creator_offers?: KeptCreatorOffer[];
    creator_deals?: KeptDeal[];
  }
}

/** Businesses give a stay, a trip or a fee for reels and photos. Both sides agree to the rights before anything is posted. */

interface KeptCreator {
  person: number;
  name: string;
  links: string[];
  audience: string;
  niche: string;
  about: string;
  /** When the team has read the profile. */
  read: number;
}

/**
 * Kept with the id of its business. For creators the route puts the name in its place and leaves
 * spots out.
 */
interface KeptCreatorOffer extends Omit<CreatorOffer, 'business'> {
  business: number;
  /** For how many creators. */
  spots: number;
}

/**
 * The two agreed flags count while the status is accepted: once both are true, act moves the deal
 * on to agreed.
 */
interface KeptDeal
  extends Answerable,
    Pick<CreatorDeal, 'id' | 'status' | 'creator_agreed' | 'business_agreed' | 'posts'> {
  /** The creator. */
  person: number;
  offer: number;
  /** When it last moved. */
  moved?: number;
}

/**
 * These words also form the field names creator_agreed and business_agreed in act, so they must
 * change together.
 */
type Side = 'creator' | 'business';

export const creatorRoutes: Routes = {
  'GET creators/me': (ask): CreatorProfile => {
    const { id } = signedIn(ask);
    const creator = creatorWith(ask.town, id);
    // The filter has made a new list, so the reverse below does not turn the kept deals around.
    const deals = dealsIn(ask.town).filter(({ person }) => person === id);
    return creator
      ? { status: statusOf(creator), deals: deals.reverse().map(dealFor(ask.town, 'creator')) }
      : {};
  },
  'GET creators/offers': ({ town, person }): CreatorOffer[] =>
    offersIn(town)
      .filter(offer => hasRoom(town, offer) || dealsIn(town).some(isFor(offer, person?.id)))
      .flatMap(({ spots: _, ...offer }) => {
        // An offer that is full stays in the list for whoever has a deal on it. One whose business
        // is not live drops out here for everybody.
        const { name, status } = businessWith(town, offer);
        return status === 'live' ? { ...offer, business: { name } } : [];
      }),
  'POST creators/apply': ask => {
    const { town, body } = ask;
    const person = signedIn(ask);
    if (creatorWith(town, person.id)) refuse(409, 'You have applied already');
    const links = texts(body, 'links', 10);
    if (!links.length) refuse(400, 'Add a link to what you make');
    // The name is checked while this is built, so a refusal leaves the town as it was. The
    // approval is a moment in the future: statusOf compares it with the clock, and no later step
    // has to set it.
    const creator: KeptCreator = {
      person: person.id,
      links,
      read: Date.now() + playing(town).reading,
      name: nameIn(body) || refuse(400, 'Type your name'),
      audience: text(body, 'audience'),
      niche: text(body, 'niche'),
      about: text(body, 'about', 'long'),
    };
    town.creators = [...(town.creators ?? []), creator];
    const { name, audience, niche, about } = creator;
    askTeam(ask, { kind: 'creator', facts: [name, ...links, audience, niche, about] });
  },
  'POST creators/offers/:id/apply': ask => {
    const { town, params } = ask;
    const { id: person } = signedIn(ask);
    const creator = creatorWith(town, person);
    if (!creator || statusOf(creator) !== 'approved') refuse(403, 'The team checks your profile first');
    // An id that is no number becomes NaN, which equals nothing, and ends in the same 404.
    const offer = offersIn(town).find(({ id }) => id === Number(params.id));
    if (!offer) return refuse(404, 'This offer is not here any more');
    const business = businessWith(town, offer);
    if (business.owners.includes(person)) refuse(403, 'This is your own business');
    // The status does not matter here: whoever was declined cannot apply to the same offer again.
    if (dealsIn(town).some(isFor(offer, person))) refuse(409, 'You have applied already');
    if (!hasRoom(town, offer)) refuse(409, 'Others were faster — this offer is taken');
    const deal: KeptDeal = {
      id: nextId(town),
      person,
      offer: offer.id,
      status: 'applied',
      creator_agreed: false,
      business_agreed: false,
      posts: [],
    };
    town.creator_deals = [...dealsIn(town), deal];
    // This also starts the wait for an answer from the business, so the deal must be in the list
    // and complete by now.
    moved(town, deal, 'creator', `${creator!.name} would like to make something for you`);
  },
  'POST creator-deals/:id': ask => {
    const { town, params, body } = ask;
    const person = signedIn(ask);
    const deal = dealsIn(town).find(({ id }) => id === Number(params.id));
    const business = deal && businessWith(town, offerOf(town, deal));
    // Whoever is not the creator of the deal is taken for the business at first. The next check
    // makes them prove it, and strangers read that there is no such deal.
    const side = deal?.person === person.id ? 'creator' : 'business';
    if (!deal || (side === 'business' && !businessesOf(town, person).includes(business!)))
      return refuse(404, 'There is no such deal');
    const action = oneOf(body, 'action', ['agree', 'accept', 'decline', 'posted', 'done']);
    if (action === 'posted') {
      const posts = texts(body, 'posts', 10);
      deal.posts = posts.length ? posts : refuse(400, 'Add the links to your posts');
    }
    // Has to come before act: moved looks at by_hand when it words the note to the creator.
    if (side === 'business') answeredByHand(deal);
    act(town, deal, side, action);
  },
  'GET provider/creator-offers': (ask): OwnCreatorOffer[] => {
    const { town } = ask;
    const { id: business } = ownBusiness(ask);
    // Taken from the whole list, not from offersIn, so that owners see their own offers whatever
    // state their business is in.
    return (town.creator_offers ?? [])
      .filter(offer => offer.business === business)
      .reverse()
      .map(offer => ({
        id: offer.id,
        title: offer.title,
        status: hasRoom(town, offer) ? 'open' : 'taken',
        deals: dealsIn(town)
          .filter(deal => deal.offer === offer.id)
          .map(dealFor(town, 'business')),
      }));
  },
  'POST provider/creator-offers': ask => {
    const { town, body } = ask;
    const business = ownBusiness(ask);
    if (business.status !== 'live') refuse(403, 'You can make offers once your business is live');
    // Empty text is refused with the sentence for that field, so these four fields are never
    // stored empty; window may be.
    const said = (name: string, otherwise: string): string => text(body, name) || refuse(400, otherwise);
    const offer: KeptCreatorOffer = {
      id: nextId(town),
      business: business.id,
      title: said('title', 'Give the offer a title'),
      offer: said('offer', 'Say what you give'),
      wants: said('wants', 'Say what you want'),
      rights: said('rights', 'Say where you may use the work, and for how long'),
      window: text(body, 'window'),
      spots: whole(body, 'spots', 1, 50),
    };
    town.creator_offers = [...(town.creator_offers ?? []), offer];
    return { id: offer.id };
  },
};

const creatorWith = (town: Town, id: number): KeptCreator | undefined =>
  town.creators?.find(({ person }) => person === id);

const statusOf = ({ read }: KeptCreator): CreatorProfile['status'] =>
  read <= Date.now() ? 'approved' : 'waiting';

/**
 * This is the kept list itself when there is one: filter or copy it before sorting or reversing.
 */
export const dealsIn = ({ creator_deals = [] }: Town): KeptDeal[] => creator_deals;

/**
 * Relies on every deal having its offer. Offers are only ever added here; whoever removes one must
 * deal with its deals first, or this gives undefined.
 */
export const offerOf = (town: Town, { offer }: KeptDeal): KeptCreatorOffer =>
  town.creator_offers!.find(({ id }) => id === offer)!;

const businessWith = (town: Town, { business }: Pick<KeptCreatorOffer, 'business'>): Business =>
  town.businesses.find(({ id }) => id === business)!;

/** Those of businesses that are here. */
const offersIn = (town: Town): KeptCreatorOffer[] =>
  (town.creator_offers ?? []).filter(offer => isHere(town, offer));

/**
 * Without somebody signed in, person is undefined and matches no deal.
 */
const isFor =
  ({ id }: Pick<KeptCreatorOffer, 'id'>, person?: number) =>
  (deal: KeptDeal): boolean =>
    deal.offer === id && deal.person === person;

/** Those who only apply take no place. */
const hasRoom = (town: Town, { id, spots }: KeptCreatorOffer): boolean =>
  dealsIn(town).filter(({ offer, status }) => offer === id && !['applied', 'declined'].includes(status))
    .length < spots;

const dealFor =
  (town: Town, side: Side) =>
  (deal: KeptDeal): CreatorDeal => {
    const { id, status, creator_agreed, business_agreed, posts } = deal;
    // The rights are read from the offer each time and not copied into the deal, so a change to
    // the offer would show in deals already agreed.
    const { id: offer, title, rights } = offerOf(town, deal);
    // A deal whose creator has no profile any more still shows, with an empty name and no links.
    const { name = '', links = [], audience, niche, about } = creatorWith(town, deal.person) ?? {};
    return {
      id,
      status,
      creator_agreed,
      business_agreed,
      posts,
      rights,
      offer: { id: offer, title },
      creator: side === 'business' ? { name, links, audience, niche, about } : undefined,
    };
  };

// ---- how a deal moves ----

/** Who may do what, in which states, what it leads to, and what the other side reads. */
const ACTIONS: Record<DealAction, { by: Side[]; from: DealStatus[]; to?: DealStatus; says: string }> = {
  accept: { by: ['business'], from: ['applied'], to: 'accepted', says: 'You were chosen — agree the rights' },
  decline: { by: ['business'], from: ['applied', 'accepted'], to: 'declined', says: 'Not this time' },
  agree: { by: ['creator', 'business'], from: ['accepted'], says: 'The other side agreed to the rights' },
  posted: { by: ['creator'], from: ['agreed'], to: 'posted', says: 'It is posted — have a look' },
  done: { by: ['business'], from: ['posted'], to: 'done', says: 'Your deal is done. Thank you!' },
};

export function act(town: Town, deal: KeptDeal, side: Side, action: DealAction): void {
  const { by, from, to, says } = ACTIONS[action];
  // Whom it has chosen a business can leave until they have agreed.
  const agreed = action === 'decline' && deal.creator_agreed;
  // Three things must fit: the side, the present status, and for a decline that the creator has
  // not agreed yet. Pressing accept twice fails on the second try, since the deal has left
  // applied.
  if (!by.includes(side) || !from.includes(deal.status) || agreed)
    refuse(409, 'This deal has moved on already');
  // Checked again, as applying takes no place: three people can apply for one spot, and after the
  // first is accepted the other two cannot be.
  if (action === 'accept' && !hasRoom(town, offerOf(town, deal))) refuse(409, 'All places are taken');
  if (action === 'agree') deal[`${side}_agreed`] = true;
  // Only agree has no status of its own to lead to. The first side to agree leaves the deal at
  // accepted, and the second moves it to agreed.
  if (to) deal.status = to;
  else if (deal.creator_agreed && deal.business_agreed) deal.status = 'agreed';
  moved(town, deal, side, says);
}

/** Tells the other side what one has done. */
function moved(town: Town, deal: KeptDeal, by: Side, says: string): void {
  // Every step starts the time anew from which dealWaits counts.
  deal.moved = Date.now();
  const offer = offerOf(town, deal);
  const business = businessWith(town, offer);
  if (by === 'creator') {
    tellOwners(town, business, says, offer.title, '?go=offers');
    // Only a creator's step waits for the business. When the business has acted, the creator gets
    // a note and nothing answers for them.
    waitForAnswer(town, business, deal);
  } else {
    const about = `${business.name} · ${offer.title}`;
    // Unless the business has answered by hand, the text is passed through practiceSays.
    const body = deal.by_hand ? about : practiceSays(about);
    noteTo(town, { id: deal.person }, { grp: 'messages', title: says, body, link: '?go=creators' });
  }
}

const DAY = 86_400_000;
const WEEK = 7 * DAY;

/** Each side waits for the other: a month for being chosen, a week for the rights. What was agreed is between the two. */
export function dealWaits(town: Town, deal: KeptDeal): Waiting | undefined {
  // A deal without a last move counts from now.
  const { id, person, status, moved: since = Date.now(), creator_agreed } = deal;
  if (status !== 'applied' && status !== 'accepted') return undefined;
  const { business, title } = offerOf(town, deal);
  const by = town.businesses.find(({ id }) => id === business);
  const owners = by?.owners ?? [];
  // Once chosen, the creator is the one to answer and the first owner waits. In the other cases
  // the creator waits and all owners are asked: after applying, and after agreeing before the
  // business has.
  const forCreator = status === 'accepted' && !creator_agreed;
  const creator = { person, link: '?go=creators', asked: owners, by, work: '?go=offers' };
  const chosen = { person: owners[0] ?? 0, link: '?go=offers', asked: [person], work: '?go=creators' };
  // Counted from the last step: a deal accepted on day 10 of its month has until day 17, not day
  // 30.
  const until = since + (status === 'applied' ? 30 * DAY : WEEK);
  return {
    ...(forCreator ? chosen : creator),
    kind: forCreator ? 'creator' : 'deal',
    code: id,
    what: title,
    since,
    remind: halfway(since, until),
    until,
    // Set directly, since act refuses a decline once the creator has agreed, and a wait for the
    // business can run out in just that state.
    ends() {
      deal.status = 'declined';
      return '';
    },
  };
}

// ---- the practice town ----

/** A business without people takes everybody for whom there is room, and has agreed to the rights by then. */
function answerByItself(town: Town, deal: KeptDeal): void {
  if (deal.status === 'posted') return act(town, deal, 'business', 'done');
  // For a deal that was accepted without the business agreeing at the same time, as happens
  // through the route.
  if (deal.status === 'accepted' && !deal.business_agreed) return act(town, deal, 'business', 'agree');
  if (deal.status !== 'applied') return;
  const takes = hasRoom(town, offerOf(town, deal));
  // Set before act, so that the creator's own agreement is then enough to reach agreed. When there
  // is no room it stays false and the deal is declined.
  deal.business_agreed = takes;
  act(town, deal, 'business', takes ? 'accept' : 'decline');
}

/**
 * Hands over the deals through a function, so each round reads the list as it is then: the routes
 * replace it with a new one when a deal is added.
 */
export const creatorTimes: Happening[] = [practiceAnswers(town => town.creator_deals, answerByItself)];

/** Their profile and their deals end with their account. */
export const creatorRecords: Personal = {
  tells: ({ creators = [], creator_deals = [] }, id) => ({
    creators: creators.filter(({ person }) => person === id),
    creator_deals: creator_deals.filter(({ person }) => person === id),
  }),
  // Offers stay, as they belong to a business. A deal that goes also gives its place back, because
  // hasRoom counts the deals that are left.
  forgets(town, id) {
    town.creators = town.creators?.filter(({ person }) => person !== id);
    town.creator_deals = town.creator_deals?.filter(({ person }) => person !== id);
  },
};
