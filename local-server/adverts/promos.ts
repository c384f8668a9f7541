/*
 * Shows guests the adverts that run, counts their views and taps, and lets the team list, create
 * and edit all adverts. Everything works on the one list behind `promosIn`; guests get it through
 * `forGuests`, the team through `shownToTeam`. Creating and editing share `change`, which checks
 * the whole result before it writes and leaves going live or pausing to `setLive`.
 */
import { ADVERT_ACTION, COLOUR, SPACE_KEYS } from '../../src/adverts/kinds';
import type { Promotion, PromotionNumbers, TeamPromotion } from '../../src/adverts/types';
import { townDay } from '../../src/shell/calendar/dates';
import { allowed, team } from '../accounts/rights';
import { type Ask, type Routes, refuse } from '../asking/ask';
import { day, flag, oneOf, text, texts, whole } from '../asking/fields';
import { marked, stillAs } from '../asking/mark';
import { ownUpload } from '../media/uploads';
import { nextId, type Town } from '../store/town';
import {
  BLANK,
  forGuests,
  forTeam,
  type KeptPromo,
  mayRun,
  promosIn,
  running,
  setLive,
  written,
} from './kept';

export const promoRoutes: Routes = {
  'GET promos': ({ town }): Promotion[] => running(town).map(forGuests),
  'POST promos/seen': ({ town, body }) => {
    const ids = Array.isArray(body.ids) ? body.ids : [];
    // Going through the running adverts rather than the ids counts a repeated id once and passes
    // over unknown or hidden ones.
    for (const promo of running(town)) if (ids.includes(promo.id)) count(promo, 0);
  },
  'POST promos/:id/click': ask => {
    const promo = promoOf(ask);
    // `clicks` is the total and keeps growing, while `count` forgets old days.
    promo.clicks++;
    count(promo, 1);
  },

  'GET team/promos': (ask): TeamPromotion[] => {
    allowed(ask, team);
    return promosIn(ask.town)
      .toSorted((a, b) => Number(b.pinned) - Number(a.pinned) || a.sort - b.sort)
      .map(shownToTeam);
  },
  'GET team/promos/stats': (ask): Record<number, PromotionNumbers> => {
    allowed(ask, team);
    return Object.fromEntries(promosIn(ask.town).map(promo => [promo.id, numbersOf(promo)]));
  },
  'POST team/promos': (ask): TeamPromotion => {
    allowed(ask, team);
    // The id stays 0 until `change` has accepted everything, so a refused advert takes no number
    // and never enters the list. `BLANK` has status `live`, so one sent without a status is live
    // at once.
    const promo: KeptPromo = { ...BLANK, id: 0, title: '', action: '', counted: {} };
    change(ask, promo);
    promo.id = nextId(ask.town);
    promosIn(ask.town).push(promo);
    return shownToTeam(promo);
  },
  'PATCH team/promos/:id': (ask): TeamPromotion => {
    allowed(ask, team);
    const promo = promoOf(ask);
    // This has to come before `change`, which alters the state that is handed over here.
    stillAs(ask.body, forTeam(promo), written(promo));
    change(ask, promo);
    return shownToTeam(promo);
  },
};

/**
 * `written` leaves out clicks and daily counts, so a guest's tap does not alter that part of what
 * `marked` gets.
 */
const shownToTeam = (promo: KeptPromo): TeamPromotion => marked(forTeam(promo), written(promo));

/**
 * An id that is not a number becomes NaN, equals nothing and ends in the 404.
 */
const promoOf = ({ town, params }: Ask): KeptPromo =>
  promosIn(town).find(({ id }) => id === Number(params.id)) ??
  refuse(404, 'This advert is not here any more');

// ---- numbers ----

const MONTH = 30;
const CHART = 14;

/** One view (0) or one tap (1) more today. Older days than the team reads are forgotten. */
function count(promo: KeptPromo, what: 0 | 1): void {
  const today = townDay();
  promo.counted[today] ??= [0, 0];
  promo.counted[today][what]++;
  // With today 2027-03-31 the limit is 2027-03-01: that day and older ones go, and 30 days stay,
  // today included.
  for (const day of Object.keys(promo.counted)) if (day <= townDay(-MONTH)) delete promo.counted[day];
}

function numbersOf({ counted }: KeptPromo): PromotionNumbers {
  // The limit is checked again here because `count` removes old days only when a view or tap comes
  // in; a quiet advert still holds them.
  const sum = (what: 0 | 1): number =>
    Object.entries(counted).reduce(
      (all, [day, numbers]) => all + (day > townDay(-MONTH) ? numbers[what] : 0),
      0,
    );
  // Offsets run from -13 to 0, so the oldest day comes first and today last.
  const lately = Array.from({ length: CHART }, (_, i) => townDay(i + 1 - CHART));
  // Without any view or tap in the 30 days, `days` is empty; otherwise a day without numbers gets
  // two zeros.
  return {
    views30: sum(0),
    clicks30: sum(1),
    days: sum(0) + sum(1) ? lately.map(day => [day, ...(counted[day] ?? ([0, 0] as const))]) : [],
  };
}

// ---- what the team writes ----

const WORDS = ['name', 'advertiser', 'title', 'line', 'tag', 'emoji', 'offer', 'cta', 'action'] as const;

/** Takes over what was sent; what was not stays as it is. */
function change(ask: Ask, promo: KeptPromo): void {
  const { body, town } = ask;
  // An empty text counts as sent, so it clears a field, while a missing one leaves it alone.
  const sent = (name: string): boolean => body[name] !== undefined;
  // Changes gather here first, so a refusal halfway leaves the promo as it was.
  const now: Partial<KeptPromo> = {};
  for (const name of WORDS) if (sent(name)) now[name] = text(body, name);
  for (const name of ['starts', 'ends'] as const) if (sent(name)) now[name] = day(body, name);
  for (const name of ['color1', 'color2'] as const) if (sent(name)) now[name] = colour(text(body, name));
  // One that is no more stays with the advert that names it: with none it would show everywhere.
  if (sent('places'))
    now.places = [...new Set([...SPACE_KEYS, ...promo.places])].filter(key =>
      texts(body, 'places').includes(key),
    );
  if (sent('sort')) now.sort = whole(body, 'sort', -9999, 9999);
  if (sent('pinned')) now.pinned = flag(body, 'pinned');
  if (sent('paid_flag')) now.paid = body.paid_flag === 1;
  // An unchanged address skips `ownUpload`; an empty one removes the picture or clip.
  for (const [name, kind] of [
    ['image', 'photo'],
    ['clip', 'video'],
  ] as const)
    if (sent(name) && body[name] !== promo[name])
      now[name] = body[name] ? ownUpload(ask, body[name], kind) : '';

  // The checks look at old and new together: a new `ends` sent alone is still held against the
  // stored `starts`.
  const next = { ...promo, ...now };
  if (!next.title) refuse(400, 'Give it a headline');
  if (!ADVERT_ACTION.test(next.action)) refuse(400, 'An advert cannot open this');
  // Only a changed action is looked up, so an advert whose shop or item has gone can still be
  // edited.
  if (now.action && now.action !== promo.action && !opens(town, now.action))
    refuse(404, 'There is nothing here that this opens: look at its number or name');
  if (next.starts && next.ends && next.ends < next.starts) refuse(400, 'It cannot end before it starts');
  const status = sent('status') && oneOf(body, 'status', ['live', 'hidden'] as const);
  // `setLive` asks this too, but only after the fields are written; asking here keeps an unpaid
  // advert unchanged when it is refused.
  if (status === 'live') mayRun(promo);
  Object.assign(promo, now);
  // This comes last because `setLive` may move `starts` and `ends`, and has to work from the new
  // ones.
  if (status) setLive(town, promo, status === 'live');
}

/** Whether what an advert leads to is there; pages of the web and screens of the app are believed. */
function opens({ items, businesses, events }: Town, action: string): boolean {
  // Only the first colon divides: `a:b:c` gives kind `a` and name `b:c`.
  const [kind, ...rest] = action.split(':');
  const name = rest.join(':');
  if (kind === 'item') return items.some(({ id }) => String(id) === name);
  if (kind === 'shop') return businesses.some(({ slug }) => slug === name);
  return kind !== 'event' || events.some(({ id }) => String(id) === name);
}

/**
 * Empty passes, so a colour can be taken away again.
 */
const colour = (typed: string): string =>
  !typed || COLOUR.test(typed) ? typed : refuse(400, 'Choose a colour');
