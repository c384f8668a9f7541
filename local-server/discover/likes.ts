/*
 * Counts views, keeps whom people follow, and checks the social keys under which likes are kept.
 */
import { type Ask, type Routes, refuse, signedIn } from '../asking/ask';
import { texts } from '../asking/fields';
import { count } from '../store/counts';
import type { Personal } from '../store/personal';

declare module '../store/town' {
  interface Town {
    /** Who likes a thing, by its social key ("item:12"). */
    likes: Record<string, number[]>;
  }
}

/** What people see and follow. */
export const likeRoutes: Routes = {
  'POST views': ({ town, body }) => {
    // `map` checks all the keys before the first is counted, so one bad key refuses the request
    // and nothing is counted. `countsOf` reads the same `view ` names.
    for (const key of texts(body, 'k').map(socialKey)) count(town, `view ${key}`);
  },
  'POST follow/:slug': ask => follow(ask, true),
  'DELETE follow/:slug': ask => follow(ask, false),
};

/** A thing that can be liked: its kind, a colon and its id. */
export const socialKey = (key: string): string =>
  /^(item|vendor|place|media|story):./.test(key) ? key : refuse(400, 'This is no longer here');

/**
 * The slug is taken out in both cases and added again only for `on`, so nobody follows a business
 * twice.
 */
function follow(ask: Ask, on: boolean): void {
  const person = signedIn(ask);
  const { slug } = ask.params;
  const business =
    ask.town.businesses.find(one => one.slug === slug) ?? refuse(404, 'This business is not here any more');
  person.following = person.following.filter(one => one !== business.slug);
  if (on) person.following.push(business.slug);
}

/**
 * A thing that nobody likes any more keeps its key with an empty list.
 */
export const likeRecords: Personal = {
  tells: ({ likes }, person) => ({ likes: Object.keys(likes).filter(key => likes[key]!.includes(person)) }),
  forgets({ likes }, person) {
    for (const key in likes) likes[key] = likes[key]!.filter(other => other !== person);
  },
};
