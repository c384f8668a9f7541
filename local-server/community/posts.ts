import type { Reaction, Section, Sticker } from '../../src/community/kinds';
import type {
  Author,
  CommunityPost,
  DayCatch,
  PostReply,
  PostTag,
  SentMedia,
} from '../../src/community/types';
import { EDIT_HOURS } from '../../src/places/limits';
import { townTime } from '../../src/shell/calendar/dates';
import { businessesOf, isOfTeam, may, team } from '../accounts/rights';
import { type Ask, refuse, signedIn } from '../asking/ask';
import { marked } from '../asking/mark';
import { pageOf } from '../asking/pages';
import { stockLeft } from '../market/booking/stock';
import { noteTo } from '../me/notes/notes';
import { CIRCLES } from '../sample/community/circles';
import { samplePosts } from '../sample/community/posts/sample-posts';
import { type Happening, waits } from '../store/happenings';
import { withId } from '../store/lists';
import type { Personal } from '../store/personal';
import type { Town } from '../store/town';
import { type KeptPoll, pollFor } from './circles/polls';

declare module '../store/town' {
  interface Town {
    /** The members' page, the oldest first; absent until somebody opens it. */
    posts?: KeptPost[];
    replies?: KeptReply[];
    /** The team has put the sample posts away. */
    samples_away?: boolean;
  }
}

interface Written {
  /** Who wrote it; 0 for somebody of the sample town, who has no account. */
  person: number;
  by?: Author;
  body: string;
  made: number;
}

/** A post as it is kept. */
export interface KeptPost extends Written, Pick<CommunityPost, 'state'> {
  id: number;
  sec: Section;
  area: string;
  media: SentMedia[];
  /** Ids of listings. */
  tags: number[];
  /** Until then only its writer and the team see it. */
  held?: number;
  /** The id of its circle. */
  circle?: number;
  poll?: KeptPoll;
  /** The team has taken it off. */
  hidden?: true;
  /** The number of the order it was shared from; 0 for one of the sample town. */
  order?: number;
  demo?: boolean;
  catch?: DayCatch;
  /** How people reacted, by their ids. */
  reacted: Record<number, Reaction>;
  /** How many people of the sample town did. */
  cheered?: Partial<Record<Reaction, number>>;
}

export interface KeptReply extends Written {
  post: number;
  sticker?: Sticker;
  photo?: string;
}

/** The town's posts, the oldest first. */
export function postsIn(town: Town): KeptPost[] {
  if (!town.posts) Object.assign(town, samplePosts(town));
  return town.posts!;
}

export function repliesIn(town: Town): KeptReply[] {
  postsIn(town);
  town.replies ??= [];
  return town.replies;
}

export const isTeam = (ask: Ask): boolean => may(ask, team);

export const sells = (ask: Ask): boolean =>
  signedIn(ask).role === 'provider' || businessesOf(ask.town, signedIn(ask)).length > 0;

export const isHeld = ({ held = 0 }: KeptPost): boolean => held > Date.now();

/** The circle of a post. */
const circleOf = ({ circle }: KeptPost) => Object.values(CIRCLES).find(({ id }) => id === circle);

/** What waits for the team because of its circle; it is in nobody's feed but its writer's. */
export const isHeldStory = (post: KeptPost): boolean => isHeld(post) && circleOf(post)?.first === true;

/** The posts that the person of a request may see. */
export function postsFor(ask: Ask): KeptPost[] {
  const { id } = signedIn(ask);
  const all = isTeam(ask);
  const { samples_away: away } = ask.town;
  return postsIn(ask.town)
    .filter(({ hidden, demo }) => !hidden && !(away && demo))
    .filter(post => !isHeld(post) || post.person === id || (all && !isHeldStory(post)));
}

const PAGE = 50;

/** The newest of these posts, or those before the one that a request names. */
export const newestOf = (ask: Ask, posts: KeptPost[]): KeptPost[] =>
  pageOf(ask, posts.toReversed(), ({ id }, before) => id >= Number(before), PAGE);

/** The post of the path. */
export const postOf = (ask: Ask): KeptPost =>
  postsFor(ask).find(({ id }) => id === Number(ask.params.id)) ??
  refuse(404, 'This post is not here any more');

export function ownPost(ask: Ask): KeptPost {
  const post = postOf(ask);
  return post.person === ask.person?.id ? post : refuse(403, 'Only its writer can change a post');
}

export const isEditable = ({ made }: KeptPost): boolean => Date.now() < made + EDIT_HOURS * 3_600_000;

const NOBODY: Author = { name: '', avatar: '' };

function authorOf(town: Town, { person, by }: Written): Author {
  const writer = town.people.find(({ id }) => id === person);
  const { name, avatar } = writer ?? by ?? NOBODY;
  return { name, avatar, official: (writer && isOfTeam(writer)) || undefined };
}

function tagOf(town: Town, listing: number): PostTag[] {
  const item = town.items.find(({ id }) => id === listing);
  if (!item) return [];
  const shop = town.businesses.find(({ id }) => id === item.business);
  return [{ id: item.id, title: item.title, biz: shop?.name ?? '', slug: shop?.slug ?? '' }];
}

/** What its writer and the team can change in a post, as the app sends it. */
export const written = ({ body, media }: KeptPost): Pick<KeptPost, 'body' | 'media'> => ({
  body,
  media: media.map(({ kind, url, poster = null, w = null, h = null }) => ({ kind, url, poster, w, h })),
});

/** A post as the person of a request gets it. */
export function postFor(ask: Ask): (post: KeptPost) => CommunityPost {
  const { town } = ask;
  const person = signedIn(ask).id;
  const sorts = may(ask, team);
  return post => {
    const { id, sec, area, body, media, state } = post;
    const reactions = reactionsTo(post);
    return {
      ...((sorts || post.person === person) && marked({}, written(post))),
      id,
      sec,
      area,
      body,
      media,
      state,
      reactions,
      user: authorOf(town, post),
      created_at: townTime(post.made),
      tags: post.tags.flatMap(listing => tagOf(town, listing)),
      my_reaction: post.reacted[person] ?? null,
      cheers: Object.values(reactions).reduce((sum, many) => sum + many, 0),
      comments: repliesTo(town, post).length,
      mine: post.person === person,
      demo: post.demo === true,
      held: isHeld(post),
      booked: post.order !== undefined,
      circle: circleOf(post)?.name,
      poll: post.poll && pollFor(post.poll, person),
      catch: catchNow(town, post),
      editable: isEditable(post),
    };
  };
}

/** Kilos that are sold at the listing of a catch are gone from its post, too. */
function catchNow(town: Town, { catch: landed, tags: [first] }: KeptPost): DayCatch | null {
  const item = landed && withId(town.items, first ?? 0);
  const left = item?.unit === 'kg' ? stockLeft(town, item) : undefined;
  return landed ? { ...landed, ...(left !== undefined && { left: Math.min(landed.kg, left) }) } : null;
}

function reactionsTo({ cheered, reacted }: KeptPost): Partial<Record<Reaction, number>> {
  const all: Partial<Record<Reaction, number>> = { ...cheered };
  for (const kind of Object.values(reacted)) all[kind] = (all[kind] ?? 0) + 1;
  return all;
}

export const repliesTo = (town: Town, { id }: KeptPost): KeptReply[] =>
  repliesIn(town).filter(({ post }) => post === id);

export const replyIn =
  (town: Town) =>
  (reply: KeptReply): PostReply => ({
    user: authorOf(town, reply),
    body: reply.body,
    sticker: reply.sticker ?? '',
    photo: reply.photo ?? '',
    at: townTime(reply.made),
  });

/** Somebody's first post shows from now on. */
export function showPost(town: Town, post: KeptPost): void {
  post.held = undefined;
  const note = {
    grp: 'messages',
    title: 'Your post shows now',
    body: post.body,
    link: `?post=${post.id}`,
  } as const;
  noteTo(town, { id: post.person }, note);
}

export function deletePost(town: Town, { id }: KeptPost): void {
  town.posts = postsIn(town).filter(post => post.id !== id);
  town.replies = repliesIn(town).filter(({ post }) => post !== id);
}

export const postTimes: Happening = waits(
  town => town.posts,
  ({ held }) => held,
  showPost,
);

export const reactions: Personal = {
  forgets({ posts = [] }, person) {
    for (const { reacted, poll } of posts) {
      delete reacted[person];
      if (poll) delete poll.votes[person];
    }
  },
};
