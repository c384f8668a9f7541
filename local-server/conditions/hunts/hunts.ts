/*
 * Lists treasure hunts, judges a guest's step and lets admins write and delete hunts. Every route
 * reaches the stored list through one function that fills it from the samples on first use, so
 * none of them depends on another having run before. Guests receive steps without the answer and
 * send back their choice with their position, which is compared here with the stored step. What
 * admins send is parsed field by field into a new object, and only that object is stored.
 */
import type { HuntCheck, HuntStep, TreasureHunt } from '../../../src/conditions/hunts/types';
import { kmApart } from '../../../src/map/units';
import { admin, allowed, may } from '../../accounts/rights';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { degrees, type Fields, flag, oneOf, records, text, texts, whole } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import { SAMPLE_HUNTS } from '../../sample/conditions/hunts/hunts';
import { nextId, type Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    /** Absent until somebody looks for them. */
    hunts?: TreasureHunt[];
  }
}

/** Treasure hunts. Only the town knows the answers, and only it decides whether a step is solved. */
export const huntRoutes: Routes = {
  'GET hunts': (ask): TreasureHunt[] => {
    const all = huntsOf(ask.town);
    // Asking for all without being an admin is no error: the request falls through to the live
    // hunts, without answers.
    if (ask.query.all && may(ask, admin)) return all.map(hunt => marked(hunt));
    return all.filter(({ status }) => status === 'live').map(forGuests);
  },
  'POST hunts/:id/check': check,
  'POST admin/hunts': (ask): TreasureHunt => {
    allowed(ask, admin);
    // Parsed before anything is stored, so a refused body leaves the list as it was.
    const written = huntIn(ask.body);
    const known = ask.body.id === undefined ? undefined : huntOf(ask, ask.body.id);
    if (known) {
      // Has to see the stored hunt as it still is, so it comes before the assign, which overwrites
      // that object in place. The id survives because the parsed hunt carries none.
      stillAs(ask.body, known);
      return Object.assign(known, written);
    }
    const hunt = { id: nextId(ask.town), ...written };
    huntsOf(ask.town).push(hunt);
    return hunt;
  },
  'DELETE admin/hunts/:id': ask => {
    allowed(ask, admin);
    // An unknown id ends in a 404 here, so the filter below always has a hunt to take out.
    const gone = huntOf(ask, ask.params.id);
    ask.town.hunts = huntsOf(ask.town).filter(hunt => hunt !== gone);
  },
};

function huntsOf(town: Town): TreasureHunt[] {
  // Ids follow the position, from 1. The clone keeps later edits of this town out of the shared
  // samples.
  town.hunts ??= SAMPLE_HUNTS.map((hunt, at) => ({ id: at + 1, ...structuredClone(hunt) }));
  return town.hunts;
}

/**
 * Ids come as text from the path but may be numbers in a body, so both are compared as numbers.
 * Text that is no number becomes NaN, which equals no id and gives the 404.
 */
const huntOf = ({ town }: Ask, id: unknown): TreasureHunt =>
  huntsOf(town).find(hunt => hunt.id === Number(id)) ?? refuse(404, 'This hunt is not here any more');

/**
 * Works on copies, so the stored steps keep their answers for the check.
 */
const forGuests = (hunt: TreasureHunt): TreasureHunt => ({
  ...hunt,
  steps: hunt.steps.map(({ a, ...step }) => step),
});

/** Who is this near stands at the place, metres. */
const AT_PLACE = 50;

function check(ask: Ask): HuntCheck {
  const { status, steps } = huntOf(ask, ask.params.id);
  // A draft is refused in the same words as a missing hunt, so the reply does not reveal that it
  // exists.
  if (status !== 'live') refuse(404, 'This hunt is not here any more');
  // Keeps the index inside the list, which the lookup below relies on: with 4 steps it may be 0 to
  // 3.
  const at = whole(ask.body, 'step', 0, steps.length - 1);
  // -1 can be sent when no option was chosen; it matches none of the answers 0 to 2 that an admin
  // can store.
  const answer = whole(ask.body, 'answer', -1, 2);
  const { lat, lng, q, a } = steps[at]!;
  const away = kmApart([degrees(ask.body, 'lat', 90), degrees(ask.body, 'lng', 180)], [lat, lng]) * 1000;
  // The unrounded distance decides: 50.4 metres is too far, though it is reported as 50. Distance
  // comes before the answer, so a guest elsewhere does not learn whether the answer was right.
  if (away > AT_PLACE) return { ok: false, why: 'far', metres: Math.round(away) };
  // A step without a question is solved by being there, whatever answer was sent.
  if (q && answer !== a) return { ok: false, why: 'answer' };
  return { ok: true, done: at === steps.length - 1 };
}

// ---- writing ----

const MOST_STEPS = 30;

function huntIn(body: Fields): Omit<TreasureHunt, 'id'> {
  const steps = records(body, 'steps', MOST_STEPS, `A hunt has ${MOST_STEPS} steps at most`);
  const hunt = {
    title: text(body, 'title') || refuse(400, 'Give the hunt a name'),
    intro: text(body, 'intro'),
    kids: flag(body, 'kids'),
    status: oneOf(body, 'status', ['draft', 'live']),
    steps: steps.map(stepIn),
  };
  // Drafts may stay incomplete; the stricter rules apply only once a hunt goes live.
  if (hunt.status === 'live') playable(hunt.steps);
  return hunt;
}

/**
 * At most 3 options fit the answer index of 0 to 2. Trimming turns an option of blanks into an
 * empty one, which counts as missing when the hunt goes live.
 */
const stepIn = (step: Fields): HuntStep => ({
  place: text(step, 'place'),
  lat: degrees(step, 'lat', 90),
  lng: degrees(step, 'lng', 180),
  clue: text(step, 'clue', 'long'),
  q: text(step, 'q'),
  opts: texts(step, 'opts', 3).map(answer => answer.trim()),
  a: whole(step, 'a', 0, 2),
});

/** Guests can get through a hunt only when each step has its clue, and each question its right answer. */
function playable(steps: readonly HuntStep[]): void {
  if (!steps.length) refuse(400, 'Add a step first');
  for (const [at, { clue, q, opts, a }] of steps.entries()) {
    if (!clue) refuse(400, `Step ${at + 1} needs its clue`);
    // With options "" and "This" and answer 0, the chosen option is empty and the hunt is refused.
    // Steps are numbered from 1 in the messages.
    if (q && !opts[a!]) refuse(400, `Step ${at + 1} needs its right answer`);
  }
}
