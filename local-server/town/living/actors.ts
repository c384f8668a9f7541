/*
 * Lists, publishes, changes and removes the figures on the map. A write first settles who is
 * asking, through publisher or ownActor; POST and PATCH then let actorIn build a new record from
 * the body's known fields or refuse it. A repeated POST and a PATCH both end in replaced, which
 * keeps id, owner, shop and status and swaps the rest. The state is town.actors, read through
 * actorsOf because that fills it on first use.
 */
import { ACT_FN_OK } from '../../../src/town/living/editor/act-functions';
import { AK } from '../../../src/town/living/kinds';
import type { Actor, ActorAction, ActorBag, ActorFacts, Waypoint } from '../../../src/town/living/types';
import { admin, allowed } from '../../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { reference } from '../../asking/codes';
import { degrees, type Fields, oneOf, text } from '../../asking/fields';
import { SAMPLE_ACTORS } from '../../sample/town/living/sample-actors';
import type { Business, Person, Town } from '../../store/town';
import { onDuty } from './presence';

declare module '../../store/town' {
  interface Town {
    /** What businesses and the team have put on everybody's map; absent until somebody looks. */
    actors?: KeptActor[];
  }
}

/** Figures that live businesses and the team put on everybody's map. */

/** A figure as the town keeps it. */
type KeptActor = Actor & { owner: number };

/**
 * In the list an owner's id goes out only to that owner. With nobody signed in, person?.id is
 * undefined and equals no owner's number.
 */
export const actorRoutes: Routes = {
  'GET actors': ({ town, person }): Actor[] =>
    actorsOf(town).map(actor => ({ ...actor, owner: actor.owner === person?.id ? actor.owner : undefined })),
  'POST actors': (ask): Actor => {
    const { person, shop } = publisher(ask);
    const facts = actorIn(ask.town, ask.body);
    const sent = text(ask.body, 'id');
    // An answer that was lost on its way is asked for again: that makes no second figure.
    const again = actorsOf(ask.town).find(({ id, owner }) => id === sent && owner === person.id);
    if (again) return replaced(ask.town, again, facts);
    // A sent id is kept only when it is “u-” with lowercase letters or digits and no figure has
    // it, whoever the owner. An empty id fails the pattern and gets a new reference.
    const free = /^u-[a-z\d]+$/.test(sent) && !actorsOf(ask.town).some(({ id }) => id === sent);
    const actor: KeptActor = {
      ...facts,
      id: free ? sent : reference('u-', 10).toLowerCase(),
      owner: person.id,
      shop: shop?.slug,
      status: 'live',
    };
    ask.town.actors = [...actorsOf(ask.town), actor];
    return actor;
  },
  'PATCH actors/:id': (ask): Actor => {
    // An owner must also still have the right to publish: once their business is not live, PATCH
    // is refused, while DELETE asks for ownership alone and still works.
    const known = ownActor(ask);
    publisher(ask);
    return replaced(ask.town, known, actorIn(ask.town, ask.body));
  },
  'DELETE actors/:id': ask => {
    const gone = ownActor(ask);
    ask.town.actors = actorsOf(ask.town).filter(actor => actor !== gone);
  },
};

/**
 * An existing list is kept even when it is empty, so removed samples don't come back. A sample
 * whose business is not in the town is dropped by flatMap, and the clone keeps changes out of
 * SAMPLE_ACTORS.
 */
function actorsOf(town: Town): KeptActor[] {
  town.actors ??= SAMPLE_ACTORS.flatMap(([slug, actor]) => {
    const business = town.businesses.find(one => one.slug === slug);
    return business
      ? { ...structuredClone(actor), owner: business.owners[0] ?? 0, shop: slug, status: 'live' }
      : [];
  });
  return town.actors;
}

/** What was left out of it is gone. */
function replaced(town: Town, known: KeptActor, facts: Omit<ActorFacts, 'id'>): KeptActor {
  const { id, owner, shop, status } = known;
  const actor = { ...facts, id, owner, shop, status };
  // Matches by object, not by id: known must come from the current list, or the change would be
  // returned but not kept.
  town.actors = actorsOf(town).map(one => (one === known ? actor : one));
  return actor;
}

// ---- who may ----

function publisher(ask: Ask): { person: Person; shop?: Business } {
  // A live business comes first, so an admin who has one publishes for that shop. Without one only
  // the team passes, and the figure has no shop.
  const person = signedIn(ask);
  const shop = onDuty(ask.town, person, ask.as);
  if (shop) return { person, shop };
  return {
    person: allowed(ask, admin, 'Only live businesses and our team put something on everybody’s map'),
  };
}

function ownActor(ask: Ask): KeptActor {
  const person = signedIn(ask);
  const actor =
    actorsOf(ask.town).find(({ id }) => id === ask.params.id) ?? refuse(404, 'It is not on the map any more');
  // Called only for its refusal: an admin passes and the figure keeps its owner.
  if (actor.owner !== person.id) allowed(ask, admin, 'Only who put it on the map may change it');
  return actor;
}

// ---- what it may be ----

/** People who share their position are no figures that somebody makes. */
const KINDS = Object.keys(AK).filter(kind => kind !== 'avatar');
const MOST_POINTS = 60;

/**
 * Makes an empty text undefined. It would swallow a 0 too, so numbers go through between instead.
 */
const given = <T>(value: T): T | undefined => value || undefined;

/**
 * Both ends are allowed: a pause of 0 passes, a group of 0 is refused. Null counts as not given,
 * and a number sent as text, such as “5”, is refused rather than converted.
 */
function between(fields: Fields, name: string, least: number, most: number): number | undefined {
  const value = fields[name];
  if (value == null) return undefined;
  const real = typeof value === 'number' && value >= least && value <= most;
  return real ? value : refuse(400, `“${name}” must be a number from ${least} to ${most}`);
}

function actorIn(town: Town, body: Fields): Omit<ActorFacts, 'id'> {
  const path = Array.isArray(body.path) ? body.path.map(waypointIn) : [];
  if (!path.length) refuse(400, 'Say where it is on the map');
  // 60 points pass and 61 do not. The points were read before this, so a bad one is refused first.
  if (path.length > MOST_POINTS) refuse(400, `A way has ${MOST_POINTS} points at most`);
  return {
    kind: oneOf(body, 'kind', KINDS),
    name: text(body, 'name') || refuse(400, 'Give it a name'),
    sub: text(body, 'sub'),
    note: text(body, 'note', 'figure'),
    emoji: given(text(body, 'emoji')),
    times: text(body, 'times'),
    days: text(body, 'days'),
    dates: given(text(body, 'dates')),
    path,
    loop: given(text(body, 'loop')),
    pause: between(body, 'pause', 0, 86_400),
    speed: between(body, 'speed', 0, 20),
    group: between(body, 'group', 1, 20),
    via: given(text(body, 'via')),
    act: actIn(town, body.act),
    bag: bagIn(body.bag),
  };
}

function waypointIn(point: unknown): Waypoint {
  if (typeof point === 'string' && /^(sm|item):[\w-]{1,60}$/.test(point)) return point;
  const [lat, lng] =
    Array.isArray(point) && point.length === 2 ? point : refuse(400, 'This is no place on the map');
  // degrees reads a named field, so each coordinate is wrapped in an object under the name it is
  // checked by.
  return [degrees({ lat }, 'lat', 90), degrees({ lng }, 'lng', 180)];
}

/** What a button may lead to, by its kind. */
const LEADS: Record<ActorAction['t'], (ref: string, town: Town) => boolean> = {
  // item, sm and wa are judged by the form of the ref alone; shop and fn must name something that
  // is known.
  item: ref => /^[\w-]+$/.test(ref),
  sm: ref => /^sh-\d+$/.test(ref),
  shop: (ref, { businesses }) => businesses.some(({ slug }) => slug === ref),
  wa: ref => /^\d{9,15}$/.test(ref),
  fn: ref => ACT_FN_OK.has(ref),
};

/**
 * typeof null is “object” too, hence the second test. Anything else becomes an empty record, so
 * reading a field from it cannot throw.
 */
const fieldsOf = (value: unknown): Fields => (typeof value === 'object' && value ? (value as Fields) : {});

function actIn(town: Town, value: unknown): ActorAction | undefined {
  const act = fieldsOf(value);
  if (!act.t) return undefined;
  // Must come before the lookup below, which needs t to be a key of LEADS.
  const t = oneOf(act, 't', Object.keys(LEADS) as ActorAction['t'][]);
  const ref = text(act, 'ref');
  if (!LEADS[t](ref, town)) refuse(400, 'What the button opens is not here');
  return { t, ref, label: text(act, 'label'), msg: given(text(act, 'msg')) };
}

/**
 * Without a label the whole bag is dropped, even if sm or shop was sent.
 */
function bagIn(value: unknown): ActorBag | undefined {
  const bag = fieldsOf(value);
  const label = text(bag, 'label');
  return label ? { label, sm: given(text(bag, 'sm')), shop: given(text(bag, 'shop')) } : undefined;
}
