/*
 * Owners post recipes and stories for their own business, and the team adds donkeys. Recipes and
 * stories are kept with the id of their business, and its name and slug are looked up at each
 * reading, after those whose business is gone have been left out. Greetings work in two steps: a
 * guest asks for a personal code, then a business sends that code in and is credited once for that
 * guest.
 */
import { randomInt } from 'node:crypto';
import type { BizStory, DonkeyProfile, GreetingCode, Recipe } from '../../../src/conditions/culture/types';
import { townTime } from '../../../src/shell/calendar/dates';
import { allowed, ownBusiness, team } from '../../accounts/rights';
import { tryAt } from '../../accounts/tries';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { text, whole } from '../../asking/fields';
import { ownUpload } from '../../media/uploads';
import { isHere, nextId, type Town } from '../../store/town';
import { cultureOf, type KeptRecipe } from './kept';

/** What businesses share: recipes, pictures of the day, and who has greeted them; and the donkeys. */
export const sharedByBusinesses: Routes = {
  'GET recipes': ({ town, query }): Recipe[] =>
    cultureOf(town)
      .recipes.filter(recipe => isHere(town, recipe))
      .map(recipe => recipeOf(town, recipe))
      .filter(({ shop }) => !query.shop || shop.slug === query.shop)
      .reverse(),
  'POST recipes': ask => {
    const { body, town } = ask;
    const business = ownBusiness(ask);
    const item = town.items.find(({ id }) => id === body.item_id);
    // A recipe may do without a listing. If one is named, an unknown id is refused like a listing
    // of another business, as there is then no item to compare.
    if (body.item_id && item?.business !== business.id) refuse(400, 'Choose one of your own listings');
    cultureOf(town).recipes.push({
      id: nextId(town),
      business: business.id,
      item_id: item?.id,
      title: text(body, 'title') || refuse(400, 'Name the dish'),
      photo: body.photo ? ownUpload(ask, body.photo, 'photo') : undefined,
      serves: whole(body, 'serves', 1, 200),
      ingredients: text(body, 'ingredients', 'long') || refuse(400, 'Write what one needs'),
      steps: text(body, 'steps', 'long') || refuse(400, 'Write how it is done'),
    });
  },
  'GET donkeys': ({ town }): DonkeyProfile[] => cultureOf(town).donkeys,
  'POST team/donkeys': ask => {
    allowed(ask, team);
    cultureOf(ask.town).donkeys.push({
      name: text(ask.body, 'name') || refuse(400, 'Give the donkey its name'),
      photo: ownUpload(ask, ask.body.photo, 'photo'),
      story: text(ask.body, 'story', 'long'),
      sponsor: text(ask.body, 'sponsor') || undefined,
    });
  },
  'GET stories': ({ town }): BizStory[] => storiesOf(town),
  'POST stories': ask => {
    const { id: business } = ownBusiness(ask);
    const photo = ownUpload(ask, ask.body.photo, 'photo');
    const caption = text(ask.body, 'caption');
    cultureOf(ask.town).stories.push({ id: nextId(ask.town), business, photo, caption, at: Date.now() });
  },
  'GET greet/me': (ask): GreetingCode => {
    const { id } = signedIn(ask);
    const { codes, greetings } = cultureOf(ask.town);
    // The code is made when its person first asks and stays the same from then on. Whoever has
    // never asked has none and cannot be found by one.
    codes[id] ??= newCode(Object.values(codes));
    return { code: codes[id], greeted: greetings.filter(({ person }) => person === id).length };
  },
  'POST greet': (ask): { guest: string; shop_greets: number } => {
    const business = ownBusiness(ask);
    const { codes, greetings } = cultureOf(ask.town);
    // Codes are made of capitals only, so small letters have to be raised before they are
    // compared.
    const code = text(ask.body, 'code').toUpperCase();
    const right = tryAt(ask.town, 'friend', ask.person!.id);
    // Object keys are texts, so the id is turned back into a number. For an unknown code this is
    // NaN, which matches nobody and leads to the 404 below.
    const person = Number(Object.entries(codes).find(([, one]) => one === code)?.[0]);
    const guest = ask.town.people.find(({ id }) => id === person) ?? refuse(404, 'Nobody has this code');
    // Reached only once the code has led to a guest; with an unknown one the request ends before
    // this call.
    right();
    // Neither the person who sends the code nor any owner of the business counts as its guest.
    if (guest.id === ask.person!.id || business.owners.includes(guest.id))
      refuse(400, 'Your own greeting does not count');
    const before = greetings.filter(one => one.business === business.id);
    if (before.some(one => one.person === person)) refuse(409, 'This guest has greeted you already');
    greetings.push({ person, business: business.id });
    // The earlier greetings were collected before the push, hence the one more: after three others
    // this guest makes 4.
    return { guest: guest.name, shop_greets: before.length + 1 };
  },
};

/**
 * The internal id of the business is dropped and its name and slug take that place. The business
 * has to exist, so recipes are filtered with isHere before they come here.
 */
const recipeOf = (town: Town, recipe: KeptRecipe): Recipe => {
  const { business: _, ...shown } = recipe;
  const { name, slug } = town.businesses.find(({ id }) => id === recipe.business)!;
  return { ...shown, shop: { name, slug } };
};

const HOUR = 3_600_000;
const DAY = 24 * HOUR;

/** Stories last a day; whoever has posted last stands first. */
function storiesOf(town: Town): BizStory[] {
  const now = Date.now();
  // Sample stories get their time anew at each reading, on a copy: one with 3 hours is 3 hours old
  // whenever somebody looks, and so never runs out by itself.
  const all = cultureOf(town).stories.map(one => (one.hours ? { ...one, at: now - one.hours * HOUR } : one));
  const fresh = all.filter(one => one.at > now - DAY && isHere(town, one));
  const newest = [...fresh].sort((a, b) => b.at - a.at);
  // A Set keeps the order in which values first come in, so each business stands where its latest
  // story does. With stories of A at 8, B at 9 and A at 10, the order is A, B.
  return [...new Set(newest.map(({ business }) => business))].map(business => {
    const { slug, name, logo = '', lat, lng } = town.businesses.find(({ id }) => id === business)!;
    // Taken from the unsorted list: within one business the stories stay in the order in which
    // they are kept.
    const own = fresh.filter(story => story.business === business);
    const items = own.map(({ id, photo, caption, at }) => ({ id, photo, caption, at: townTime(at) }));
    return { slug, name, logo, items, lat: lat ?? undefined, lng: lng ?? undefined };
  });
}

/** Letters that nobody takes for one another. */
const LETTERS = 'ABCDEFGHJKLMNPQRSTUVWXYZ';

/**
 * Six draws from 24 letters give about 191 million codes, so a code that is taken is rare, and
 * drawing again soon finds a free one.
 */
function newCode(taken: readonly string[]): string {
  const code = Array.from({ length: 6 }, () => LETTERS[randomInt(LETTERS.length)]).join('');
  return taken.includes(code) ? newCode(taken) : code;
}
