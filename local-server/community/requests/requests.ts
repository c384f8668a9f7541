/*
 * Keeps what people ask for and the offers made to it, from the first message to the end. A new
 * request is stored, told to the businesses that sellersFor finds, and then given to waitForOffer,
 * which may line up an answer from a practice business. Offers made by hand and by practice
 * businesses meet in offer, and close ends a request whether its asker or the time does it. Who is
 * told, who may read and who may offer all rest on gets, so a change there moves the three
 * together.
 */
import type { HelpRequest, RequestOffer, RequestSent } from '../../../src/community/requests/types';
import { QZ_AREAS } from '../../../src/places/catalogue/area-names';
import { QZ_CATS0 } from '../../../src/places/categories/business-category-table';
import { withoutTime } from '../../../src/places/search/sentence/query';
import { townDay, townTime } from '../../../src/shell/calendar/dates';
import { wakes } from '../../accounts/how-often';
import { businessesOf, may, ownBusiness, team } from '../../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { oneOf, text, typedWhole } from '../../asking/fields';
import { isVetted } from '../../business/papers/papers';
import { beginsAt } from '../../market/orders/begins';
import { noteTo, tellOwners } from '../../me/notes/notes';
import {
  type Answerable,
  answeredByHand,
  isPractice,
  practiceAnswers,
  practiceSays,
  waitForAnswer,
} from '../../server/practice-answers';
import { byDay } from '../../store/by-day';
import { type Happening, waits } from '../../store/happenings';
import type { Personal } from '../../store/personal';
import { type Business, isHere, nextId, type Town } from '../../store/town';
import { knownBy, type Waiting } from '../../store/waiting';

/**
 * Both lists are absent until something is first put in them, so whoever reads them has to allow
 * for undefined.
 */
declare module '../../store/town' {
  interface Town {
    help_requests?: KeptRequest[];
    help_offers?: KeptOffer[];
  }
}

/**
 * Somebody says what they need; the businesses that get it make offers, and the asker chooses as many as it takes. Everybody
 * else sees that something of a kind is looked for, where and when.
 */

export interface KeptRequest
  extends Answerable,
    Pick<HelpRequest, 'id' | 'cat' | 'sub' | 'body' | 'area' | 'when' | 'budget'> {
  person: number;
  made: number;
  /** How many businesses heard of it. */
  told?: number;
  /**
   * Set only when the words of "when" name a day still to come; without it endsAt counts from
   * made.
   */
  begins?: number;
  /**
   * Set by close, which also tells the businesses that were not chosen.
   */
  closed?: true;
}

export interface KeptOffer extends Pick<RequestOffer, 'id' | 'note' | 'price'> {
  request: number;
  business: number;
  /**
   * Also opens the phone numbers of the business to the asker, in offerIn.
   */
  accepted?: true;
}

const MOST_MONEY = 100_000_000;

export const requestRoutes: Routes = {
  'GET requests': (ask): HelpRequest[] => {
    const { cat, mine } = ask.query;
    // New requests are added at the end, so turning a copy round puts the newest first and leaves
    // the kept list alone.
    const all = (ask.town.help_requests ?? []).toReversed();
    // With "mine" the asker gets closed requests as well; the board shows open ones only.
    const person = mine ? signedIn(ask).id : undefined;
    return all
      .filter(request => (person ? request.person === person : !request.closed))
      .filter(request => !cat || request.cat === cat)
      .map(requestFor(ask));
  },
  'GET requests/:id': (ask): HelpRequest => {
    const request = asked(ask);
    const shown = requestFor(ask)(request);
    // A closed request still opens for its asker, for the team and for owners of a business that
    // it suits or that made an offer. Others get the same answer as for an unknown id. An empty
    // body is a sure sign that somebody may not read it, since fieldsIn lets none through.
    if (request.closed && !shown.to && !shown.body) refuse(404, GONE);
    const offer_list = offersTo(ask.town, request).map(offerIn(ask.town));
    // The offers themselves go to the asker alone; others, the team too, get just their number.
    return shown.mine ? { ...shown, told: request.told, offer_list } : shown;
  },
  'POST requests': (ask): RequestSent => {
    const { town } = ask;
    const person = signedIn(ask).id;
    // The form is read before wakes is called, so a refused one does not get that far.
    const fields = fieldsIn(ask);
    const begins = beginsIn(fields.when);
    wakes(town, 'questions', { by: person });
    const request: KeptRequest = { ...fields, begins, id: nextId(town), person, made: Date.now() };
    town.help_requests = [...(town.help_requests ?? []), request];
    const told = sellersFor(town, request);
    for (const business of told)
      tellOwners(town, business, 'Somebody needs what you offer', request.body, linkTo(request));
    request.told = told.length;
    waitForOffer(town, request);
    return { id: request.id, notified: told.length };
  },
  'POST requests/:id/close': ask => {
    const request = own(ask);
    // Closing twice changes nothing, and the businesses are not told a second time.
    if (!request.closed) close(ask.town, request);
  },
  'POST requests/:id/offers': ask => {
    const { town } = ask;
    const request = asked(ask);
    const business = ownBusiness(ask);
    if (business.status !== 'live') refuse(403, 'You can make offers once your business is live');
    if (request.closed) refuse(409, 'This request is closed');
    // The first half stops an asker who works for somebody else's business, the second stops a
    // colleague who offers for a business that the asker owns.
    if (request.person === signedIn(ask).id || business.owners.includes(request.person))
      refuse(403, 'You asked for this yourself');
    if (!gets(request, business)) refuse(403, 'This was asked of other businesses');
    if (offersTo(town, request).some(offer => offer.business === business.id))
      refuse(409, 'You have made an offer already');
    const note = text(ask.body, 'note');
    const price = moneyIn(ask, 'price');
    // moneyIn turns 0 into undefined, so a price of 0 without a note does not count as an offer.
    if (!note && !price) refuse(400, 'Say what you can do, or for which price');
    // Comes after the last check, so a refused offer leaves the request as it was.
    answeredByHand(request);
    offer(town, request, business, note, price);
  },
  'POST offers/:id/accept': (ask): { name: string } => {
    const { town, params } = ask;
    const chosen = town.help_offers?.find(({ id }) => id === Number(params.id));
    if (!chosen || !isHere(town, chosen)) return refuse(404, 'There is no such offer');
    // The path holds the id of the offer, so the id of its request has to be passed on; otherwise
    // asked would look for the wrong number.
    const request = own(ask, chosen.request);
    const business = businessWith(town, chosen);
    // Choosing the same offer again just gives the name once more, even when the request has
    // closed since. Choosing does not close the request, so further offers can be accepted.
    if (!chosen.accepted) {
      if (request.closed) refuse(409, 'This request is closed');
      if (business.status !== 'live') refuse(409, 'This business is not here any more');
      chosen.accepted = true;
      tellOwners(
        town,
        business,
        'Your offer was chosen',
        `${request.body} — they will call you`,
        linkTo(request),
      );
    }
    return { name: business.name };
  },
};

const linkTo = ({ id }: KeptRequest): string => `?req=${id}`;

const asked = ({ town, params }: Ask, id = Number(params.id)): KeptRequest =>
  town.help_requests?.find(request => request.id === id) ?? refuse(404, GONE);

const GONE = 'This request is not here any more';

function own(ask: Ask, id?: number): KeptRequest {
  const request = asked(ask, id);
  return request.person === signedIn(ask).id ? request : refuse(403, 'Only who asked can do this');
}

function fieldsIn(ask: Ask): Omit<KeptRequest, 'id' | 'person' | 'made'> {
  // Both may be left out of a form, while oneOf wants a value from its list; the empty one is in
  // both lists.
  const body = { sub: '', area: '', ...ask.body };
  const cat = oneOf(
    body,
    'cat',
    QZ_CATS0.map(([key]) => key),
  );
  // The kinds come from the chosen category, so one that belongs to another category is refused.
  // The row is there because oneOf has just passed its key.
  const types = QZ_CATS0.find(([key]) => key === cat)![3];
  return {
    cat,
    sub: oneOf(body, 'sub', ['', ...types]),
    body: text(body, 'body', 'request') || refuse(400, 'Describe what you need'),
    area: oneOf(body, 'area', ['', ...QZ_AREAS]),
    when: text(body, 'when'),
    budget: moneyIn(ask, 'budget'),
  };
}

/** When something is needed, where its words name a day that is still to come. */
function beginsIn(when: string): number | undefined {
  const { day = '', time } = withoutTime(when);
  // No day is an empty text, which sorts before any date, so it ends up undefined just as a day
  // that is over does.
  return day >= townDay() ? beginsAt({ date_for: day, time }) : undefined;
}

/**
 * An empty or missing field is read as 0, passes the range and then becomes undefined: no sum and
 * a sum of 0 are the same here.
 */
const moneyIn = ({ body }: Ask, name: string): number | undefined =>
  typedWhole({ [name]: body[name] || 0 }, name, 0, MOST_MONEY) || undefined;

const offersTo = (town: Town, { id }: KeptRequest): KeptOffer[] =>
  (town.help_offers ?? []).filter(offer => offer.request === id && isHere(town, offer));

/**
 * Rests on the business of a kept offer still being in the town's list.
 */
const businessWith = (town: Town, { business }: KeptOffer): Business =>
  town.businesses.find(({ id }) => id === business)!;

/** A request as the person who asks may see it. */
function requestFor(ask: Ask): (request: KeptRequest) => HelpRequest {
  // What depends on the reader alone is worked out once here, and the function returned uses it
  // for a whole list.
  const { town, person } = ask;
  const own = person ? businessesOf(town, person) : [];
  const isTeam = may(ask, team);
  return request => {
    const { id, cat, sub, body, area, when, budget } = request;
    const [, emoji, cat_name] = QZ_CATS0.find(([key]) => key === cat)!;
    const offers = offersTo(town, request);
    const made = offers.find(({ business }) => own.some(shop => shop.id === business));
    // The business that has made an offer comes before others of the same owner. Without an offer
    // it is the first one that the request suits.
    const to = own.find(shop => (made ? shop.id === made.business : gets(request, shop)));
    const mine = request.person === person?.id;
    // A business that made an offer goes on reading after the request is closed, while one that
    // made none loses the words, the budget and the name. Kind, area and time are shown to
    // everybody.
    const reads = mine || isTeam || (to && (made || !request.closed));
    return {
      id,
      cat,
      cat_name,
      emoji,
      sub,
      body: reads ? body : '',
      area,
      when,
      budget: reads ? budget : undefined,
      who: (reads && town.people.find(one => one.id === request.person)?.name) || '',
      created_at: townTime(request.made),
      offers: offers.length,
      mine,
      to: to?.slug,
      status: request.closed ? 'closed' : 'open',
      my_offer: made && { note: made.note, price: made.price, status: statusOf(made) },
    };
  };
}

const statusOf = ({ accepted }: KeptOffer): RequestOffer['status'] => (accepted ? 'accepted' : 'sent');

/** An offer as who asked sees it: the numbers come with the choice. */
const offerIn =
  (town: Town) =>
  (given: KeptOffer): RequestOffer => {
    const { id, note, price } = given;
    const business = businessWith(town, given);
    const { name, slug, phone, whatsapp } = business;
    // Until the offer is accepted this is undefined, and spreading it adds no numbers.
    const numbers = given.accepted && { phone: phone || whatsapp, whatsapp };
    return {
      id,
      note,
      price,
      status: statusOf(given),
      shop: { name, slug, verified: isVetted(business), ...numbers },
    };
  };

/**
 * Checks nothing itself: that a business offers once, and only to an open request, is up to its
 * callers.
 */
function offer(town: Town, request: KeptRequest, business: Business, note: string, price?: number): void {
  const made = { id: nextId(town), request: request.id, business: business.id, note, price };
  town.help_offers = [...(town.help_offers ?? []), made];
  const body = request.body;
  noteTo(
    town,
    { id: request.person },
    {
      grp: 'messages',
      title: `${business.name} made you an offer`,
      body,
      link: linkTo(request),
    },
  );
}

// ---- how it ends ----

const DAY = 86_400_000;
/** What names no day stays on the board for so long. */
const MONTH = 30 * DAY;

/**
 * A request without a day that is made on 1 March ends on 31 March.
 */
const endsAt = ({ begins, made }: KeptRequest): number => (begins ? knownBy(begins, made) : made + MONTH);

const isChosen = (town: Town, request: KeptRequest): boolean =>
  offersTo(town, request).some(({ accepted }) => accepted);

/** Nobody is looked for any more: those whose offers were not chosen hear so. */
function close(town: Town, request: KeptRequest): void {
  // Callers pass only open requests; a second call would tell the same owners again.
  request.closed = true;
  delete request.due;
  for (const given of offersTo(town, request).filter(({ accepted }) => !accepted))
    tellOwners(
      town,
      businessWith(town, given),
      'A request has ended: your offer was not chosen',
      request.body,
      linkTo(request),
    );
}

/** Somebody waits for offers, or has some and chooses none. */
export const requestsWait = (town: Town): Waiting[] =>
  (town.help_requests ?? [])
    .filter(request => !request.closed && !isChosen(town, request))
    .map(request => {
      const { id, person, body, made } = request;
      // The reminder below falls a day before this, or halfway if the whole wait is under two
      // days. With 30 days that is day 29; with 24 hours it is hour 12.
      const until = endsAt(request);
      // With offers it is the asker's turn to choose; without any, nobody is asked to act.
      const hasOffers = offersTo(town, request).length > 0;
      return {
        kind: hasOffers ? 'offers' : 'request',
        code: id,
        person,
        what: body,
        since: made,
        link: linkTo(request),
        asked: hasOffers ? [person] : [],
        remind: [byDay(Math.max(until - DAY, (made + until) / 2), made, until)],
        until,
        ends() {
          // Running out of time has the same effect as the asker's own closing.
          close(town, request);
          return '';
        },
      };
    });

// ---- who hears of it ----

const wordsIn = (written: string): string[] => written.toLowerCase().match(/\p{L}{4,}/gu) ?? [];

/** Whether a business gets what somebody asks for: a live one of the category, and never the asker's own. */
const gets = (
  { cat, person }: Pick<KeptRequest, 'person'> & { cat: string },
  { status, category, owners }: Business,
): boolean => status === 'live' && category === cat && !owners.includes(person);

/** The live businesses of a category, those that sell what somebody writes about first; never the writer's own. */
export function sellersFor(
  town: Town,
  asks: Pick<KeptRequest, 'body' | 'person'> & { cat: string; sub?: string },
): Business[] {
  const { sub = '', body } = asks;
  // Words under four letters do not count: "Thirty kilos of tuna" gives thirty, kilos and tuna.
  const words = wordsIn(`${sub} ${body}`);
  const score = ({ id, kind }: Business): number => {
    const own = town.items.filter(({ business }) => business === id);
    const said = wordsIn(`${kind} ${own.map(({ title }) => title).join(' ')}`);
    // Counts whole words only. A business with "Tuna by the kilo" scores 1 for the words above, as
    // "kilo" is not "kilos".
    return words.filter(word => said.includes(word)).length;
  };
  // The score only sets the order, so a business with 0 is still told. Equal scores keep the order
  // of the town's list.
  return town.businesses
    .filter(business => gets(asks, business))
    .map(business => ({ business, fits: score(business) }))
    .sort((one, other) => other.fits - one.fits)
    .map(({ business }) => business);
}

// ---- the practice town ----

/** What its businesses say, and which part of the budget they want. */
const SAYS: [note: string, part: number][] = [
  ['Yes, we can do this. Choose us, and we talk about the details.', 1],
  ['Gladly. We can also bring it to your door.', 1.1],
  ['We have done this before, and people came back. Tell us the hour.', 0.9],
];

/** The business without people that answers next; nobody after a few offers. */
const nextToAnswer = (town: Town, request: KeptRequest): Business | undefined => {
  // Offers made by hand count, too: three of any sort use up SAYS, and no practice business
  // answers after that.
  const offers = offersTo(town, request);
  return SAYS[offers.length]
    ? sellersFor(town, request).find(
        one => isPractice(one) && !offers.some(({ business }) => business === one.id),
      )
    : undefined;
};

function waitForOffer(town: Town, request: KeptRequest): void {
  const next = nextToAnswer(town, request);
  if (next) waitForAnswer(town, next, request);
}

function answerByItself(town: Town, request: KeptRequest): void {
  // Chosen again at the time of the answer, because offers may have come in or a business may have
  // gone since the wait began.
  const business = nextToAnswer(town, request);
  if (!business) return;
  // The same count that nextToAnswer has just checked, so there is a line for it.
  const [note, part] = SAYS[offersTo(town, request).length]!;
  // A part of the budget, rounded to fifties and at least 50: 480 × 0.9 = 432 becomes 450, and a
  // budget of 20 gives 50. Without a budget the offer names no price.
  const price = request.budget && Math.max(50, Math.round((request.budget * part) / 50) * 50);
  offer(town, request, business, practiceSays(note), price);
  // Lines up the next answer only now that this offer is stored, so the count has moved on and the
  // same business is passed over.
  waitForOffer(town, request);
}

/**
 * Open requests with a chosen offer end here, those without one through requestsWait. Both go by
 * isChosen, so no request is ended by the two at once.
 */
export const requestTimes: Happening[] = [
  practiceAnswers(town => town.help_requests, answerByItself),
  // Whoever has chosen an offer waits for nobody: it only leaves the board.
  waits(
    town => town.help_requests?.filter(request => !request.closed && isChosen(town, request)),
    endsAt,
    close,
  ),
];

/** What somebody asked for ends with their account, and the offers to it. */
export const requestRecords: Personal = {
  tells: ({ help_requests = [] }, id) => ({
    help_requests: help_requests.filter(({ person }) => person === id),
  }),
  forgets(town, id) {
    // Found before the requests are removed, because an offer knows its request only by id. Offers
    // that this person's business made to others are not touched here.
    const gone = (town.help_requests ?? []).filter(({ person }) => person === id);
    town.help_requests = town.help_requests?.filter(request => !gone.includes(request));
    town.help_offers = town.help_offers?.filter(({ request }) => !gone.some(one => one.id === request));
  },
};
