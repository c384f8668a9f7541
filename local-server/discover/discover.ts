/*
 * Answers requests about what people say and like: counts for a thing, likes, comments with their
 * reports and answers, and the tags that the team gives a listing. A social key such as `item:12`
 * ties these together. Comments sit in the one list that `saidIn` gives, and the handlers change
 * that list in place. Each review leaves through `reviewFor`, which adds what depends on who asks,
 * and stars are worked out from the reviews at each request.
 */
import type { NewsCounts, Review, Said } from '../../src/discover/types';
import type { SocialCounts } from '../../src/places/card/social';
import type { Liked } from '../../src/server/types';
import { own } from '../../src/shell/own';
import { allowed, reaches, team } from '../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../asking/ask';
import { flag, text, texts, whole } from '../asking/fields';
import { marked, stillAs } from '../asking/mark';
import { noteTo } from '../me/notes/notes';
import { liveItem, teamSays } from '../places/places';
import { keepReport } from '../server/usage/reports';
import { teamTakesOff } from '../staff/content/content';
import type { Listing, Town } from '../store/town';
import { type KeptSaid, ratedAnew, ratingOf, reviewsOf, saidIn, saidOf, say, toSaid } from './comments/said';
import { socialKey } from './likes';
import { newsSince } from './news';

/**
 * Each key costs a pass over everything said in the town (see `countsOf`), so this bounds the work
 * of one request.
 */
const MOST_KEYS = 50;

export const discoverRoutes: Routes = {
  'GET social': ({ town, query, person }): Record<string, SocialCounts & { stars?: number }> => {
    // Splitting an empty string gives one empty key; the filter drops it, so a request without `k`
    // gets an empty object.
    const keys = (query.k ?? '').split(',').filter(Boolean);
    if (keys.length > MOST_KEYS) refuse(400, `Ask for ${MOST_KEYS} things at most`);
    return Object.fromEntries(keys.map(key => [key, countsOf(town, key, person?.id)]));
  },
  'POST like': (ask): Liked => {
    // The person is taken out first and added again only for `on`, so liking twice counts once and
    // taking back a like that was never given changes nothing.
    const { id } = signedIn(ask);
    const key = socialKey(text(ask.body, 'k'));
    const others = (ask.town.likes[key] ?? []).filter(person => person !== id);
    ask.town.likes[key] = flag(ask.body, 'on') ? [...others, id] : others;
    return { likes: countsOf(ask.town, key).likes };
  },
  'DELETE comments/:id': ask => {
    // An id that is no number becomes NaN, which equals no id, and ends in the 404. Writers remove
    // their own words; for those of others the team's right is checked first.
    const person = signedIn(ask);
    const said = saidIn(ask.town);
    const at = said.findIndex(({ id }) => id === Number(ask.params.id));
    if (at < 0) refuse(404, 'This is not here any more');
    if (said[at]!.person !== person.id) {
      allowed(ask, team);
      return teamTakesOff(ask, 'review', said[at]!.id);
    }
    // `splice` hands back what it removes, so the listing is marked as changed only once the
    // comment is out, and only if it had stars.
    ratedAnew(ask.town, said.splice(at, 1)[0]!);
  },
  'POST comments/:id/report': ask => {
    const said =
      saidIn(ask.town).find(({ id }) => id === Number(ask.params.id)) ??
      refuse(404, 'This is not here any more');
    // The kind is also the name of the link's parameter, except for a business: `item:12` gives
    // `?item=12`, `vendor:abc` gives `?shop=abc`.
    const [kind, id] = said.k.split(':');
    keepReport(ask, {
      kind: 'comment',
      note: '',
      about: `${said.name}: ${said.body}`,
      link: `?${kind === 'vendor' ? 'shop' : kind}=${id}`,
    });
  },
  'GET said': (ask): Said => {
    // For a business, the reviews of its listings are in the list and in the stars, too.
    const { k = '' } = ask.query;
    const said = reviewsOf(ask.town, k);
    return { ...ratingOf(said), reviews: said.map(reviewFor(ask)), own: answers(ask, { k }) || undefined };
  },
  'POST said/:id/reply': (ask): Review => {
    // Whoever may not answer gets the same 404 as for a missing review. Empty words are refused
    // before anything is kept, so an earlier answer stays and no note goes out. A new answer
    // replaces the old one.
    const { town, params, body } = ask;
    const said = saidIn(town).find(({ id }) => id === Number(params.id));
    if (!said || !answers(ask, said)) return refuse(404, 'This is not here any more');
    said.reply = text(body, 'body', 'review') || refuse(400, 'Write a few words first');
    const link = toSaid(said);
    noteTo(
      town,
      { id: said.person },
      { grp: 'bookings', title: 'Your review has an answer', body: said.reply, link },
    );
    return reviewFor(ask)(said);
  },
  'POST said': (ask): Review =>
    reviewFor(ask)(write(ask, ask.body.stars == null ? null : whole(ask.body, 'stars', 1, 5))),
  'GET me/following': ask => signedIn(ask).following,
  'POST news': (ask): NewsCounts => newsSince(ask),
  'GET team/tags/:id': (ask): { tags: string[] } => {
    allowed(ask, team);
    return marked(tagsOf(liveItem(ask.town, ask.params.id)));
  },
  'PUT team/tags/:id': ask => {
    // The comparison needs the tags as they stand, so it comes before `teamSays` replaces them.
    allowed(ask, team);
    stillAs(ask.body, tagsOf(liveItem(ask.town, ask.params.id)));
    teamSays(ask.town, ask.params.id, { tags: texts(ask.body, 'tags', 30) });
  },
};

/**
 * Reading and writing both take the tags from here, so a listing without any is an empty list on
 * both sides of the comparison.
 */
const tagsOf = ({ more }: Listing): { tags: string[] } => ({ tags: more?.tags ?? [] });

/** Whether a request speaks for the business of which this was said. */
function answers(ask: Ask, said: Pick<KeptSaid, 'k'>): boolean {
  // A key is enough, so this can be asked before anybody has said anything.
  const business = saidOf(ask.town, said);
  return business !== undefined && reaches(ask, business, 'run');
}

/**
 * Without a sign-in, `mine` is false even for sample guests, because undefined is not 0.
 * `to_answer` goes once there is a reply.
 */
const reviewFor =
  (ask: Ask) =>
  (said: KeptSaid): Review => ({
    id: said.id,
    name: said.name,
    created_at: said.created_at,
    body: said.body,
    mine: ask.person?.id === said.person,
    stars: said.stars ?? null,
    booked: said.booked,
    photo: said.photo,
    reply: said.reply,
    to_answer: (!said.reply && answers(ask, said)) || undefined,
  });

function write(ask: Ask, stars: number | null): KeptSaid {
  return say(ask, socialKey(text(ask.body, 'k')), stars);
}

/** The guests of the sample came before likes were kept: they like what they reviewed. */
function countsOf(town: Town, key: string, person?: number): SocialCounts & { stars?: number } {
  // With 2 kept likes and 5 reviews, 3 of them by sample guests, this gives 5 likes, 5 comments
  // and 27 views on top of those counted.
  const likes = own(town.likes, key) ?? [];
  const said = reviewsOf(town, key);
  const earlier = said.filter(one => !one.person).length;
  return {
    likes: likes.length + earlier,
    comments: said.length,
    views: (town.counts[`view ${key}`] ?? 0) + earlier * 9,
    liked: person !== undefined && likes.includes(person),
    stars: ratingOf(said).stars ?? undefined,
  };
}
