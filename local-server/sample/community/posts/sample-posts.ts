/*
 * Turns the short sample rows of all sections into the posts and replies that a town keeps. Rows
 * are first given a time and sorted, then made into posts, and only then into replies, which need
 * the id and time of their post. Writers, pictures and listings are names in the rows and are
 * looked up on the way. The result is returned, not stored, though ids are drawn from the town.
 */
import { type Reaction, type Section, STICKERS } from '../../../../src/community/kinds';
import type { SentMedia } from '../../../../src/community/types';
import { momentOf, townTime } from '../../../../src/shell/calendar/dates';
import { nextId, type RowOf, type Town } from '../../../store/town';
import { sampleFilm } from '../../discover/sample-clips';
import { CIRCLES } from '../circles';
import { ASKS } from './asks';
import { MOMENTS } from './moments';
import { accountOf, guestBy } from './people';
import type { Row } from './row';
import { STORIES } from './stories';
import { TEAMS } from './teams';
import { THANKS } from './thanks';
import { TOGETHER } from './together';

type KeptPost = RowOf<'posts'>;
type KeptReply = RowOf<'replies'>;

const ROWS: Record<Section, Row[]> = {
  moments: [...MOMENTS, ...STORIES],
  teams: TEAMS,
  together: TOGETHER,
  ask: ASKS,
  thanks: THANKS,
};

/** What people choose most in a section, most first. */
const CHOSEN: Record<Section, Reaction[]> = {
  moments: ['penda', 'nzuri', 'amani', 'hongera'],
  teams: ['hongera', 'asante', 'penda'],
  together: ['marhalo', 'penda', 'hongera', 'asante'],
  ask: ['amani', 'marhalo', 'penda'],
  thanks: ['asante', 'penda', 'marhalo', 'hongera', 'amani'],
};

const DAY = 86_400_000;
/** Until somebody of the team shows it. */
const FOR_GOOD = 8e15;

/** The page of the members as a new town has it: the oldest post first. */
export function samplePosts(town: Town): { posts: KeptPost[]; replies: KeptReply[] } {
  // Sorting comes before the ids are given out, so a later post is numbered after an older one.
  // The place in this order also decides who reacts and how.
  const rows = Object.entries(ROWS)
    .flatMap(([sec, list]) => list.map(row => ({ ...row, sec: sec as Section, made: lastTime(row.at) })))
    .sort((one, other) => one.made - other.made);
  const posts = rows.map((row, at) => postOf(town, row, at));
  // Posts and rows share their order, so the same index finds a row's own post.
  const replies = rows.flatMap((row, at) => repliesOf(town, row, posts[at]!));
  return { posts, replies };
}

/** "2 06:30": two days before the clock last said half past six. */
function lastTime(at: string): number {
  const [days, time] = at.split(' ') as [string, string];
  const today = momentOf(`${townTime(Date.now()).slice(0, 10)} ${time}`);
  // A time still to come today counts from yesterday, so no post lies in the future: at 20:00, "0
  // 21:30" means yesterday evening.
  return today - DAY * (Number(days) + (today > Date.now() ? 1 : 0));
}

function postOf(town: Town, row: Row & { sec: Section; made: number }, at: number): KeptPost {
  const { sec, made, area = '', state, demo, circle, liked = 0, asks, answers = {} } = row;
  // Every fourth post, from the first on, has its favourites turned round for variety. toReversed
  // makes a copy, so CHOSEN keeps its order.
  const kinds = at % 4 ? CHOSEN[sec] : CHOSEN[sec].toReversed();
  // On every sixth post that has reactions the sample guest has reacted too. Without a guest
  // account this is 0 and nobody is entered.
  const reader = at % 6 === 0 && liked > 0 && accountOf(town, 'guest');
  // Tags that match no listing are dropped, and one that has a ref is found by that alone, not by
  // its title. A booked post gets order 0 and others undefined, so the two must not be tested as
  // merely true or false.
  return {
    id: nextId(town),
    ...written(town, row.by, row.says),
    sec,
    made,
    area,
    state,
    demo,
    catch: row.catch,
    circle: circle && CIRCLES[circle].id,
    poll: asks
      ? { q: asks, opts: Object.keys(answers), votes: {}, others: Object.values(answers) }
      : undefined,
    media: (row.shows?.split(' ') ?? []).map(mediaOf),
    tags: (row.tags ?? []).flatMap(
      tag => town.items.find(({ ref, title }) => (ref ?? title) === tag)?.id ?? [],
    ),
    held: row.held && FOR_GOOD,
    order: row.booked && 0,
    cheered: shared(liked, kinds),
    reacted: reader ? { [reader]: kinds[0]! } : {},
  };
}

/** Somebody's words. In a hostile town they are what a hostile person would write. */
function written(town: Town, writer: string, words: string): Pick<KeptPost, 'person' | 'by' | 'body'> {
  const hostile = town.refusalEnd.trim();
  const person = accountOf(town, writer);
  const { name, avatar } = guestBy(writer);
  // Empty words stay empty even in a hostile town, because a reply that is only a sticker has no
  // body.
  return {
    person,
    by: person ? undefined : { name: hostile || name, avatar },
    body: words && (hostile || words),
  };
}

/**
 * "film-dhow" asks for the film "dhow". Other names are pictures, and their prefix picks the
 * folder: "item-..." lies in /img/p, "goats" in /uploads.
 */
function mediaOf(name: string): SentMedia {
  const film = name.startsWith('film-') && name.slice(5);
  if (film) return { kind: 'video', ...sampleFilm(film), w: 540, h: 960 };
  return {
    kind: 'photo',
    url: /^(item|sm|her|ev)-/.test(name) ? `/img/p/${name}.webp` : `/uploads/${name}.webp`,
  };
}

/** Half of the people choose the first kind, half of the others the second, and so on. */
function shared(many: number, kinds: Reaction[]): KeptPost['cheered'] {
  let left = many;
  const counts = kinds.map((kind, at): [Reaction, number] => {
    // Rounding up and giving the last kind what is left keeps the sum exact: 13 over four kinds
    // makes 7, 3, 2 and 1. Kinds that nobody chose are left out below.
    const chosen = at === kinds.length - 1 ? left : Math.ceil(left / 2);
    left -= chosen;
    return [kind, chosen];
  });
  return Object.fromEntries(counts.filter(([, chosen]) => chosen > 0));
}

/** Replies come soon at first, then more and more slowly, for three days at most. */
function repliesOf(town: Town, { replies = [] }: Row, { id: post, made }: KeptPost): KeptReply[] {
  // The span ends now at the latest, and the fraction below stays under 1, so replies to a fresh
  // post are not in the future. Two replies over three days come after 1/9 and 4/9 of it, at 8 and
  // 32 hours.
  const until = Math.min(Date.now() - made, 3 * DAY);
  return replies.map((line, at) => {
    // The words are matched as briefly as possible, so a picture in brackets at the end is taken
    // off them. A line of another form gives an empty writer and no words.
    const [, who = '', said = '', photo] = /^(\w+): (.*?)(?: \[([\w-]+)\])?$/.exec(line) ?? [];
    // Only a whole reply that names a known sticker becomes one; other words with a # stay text.
    const sticker = STICKERS.find(key => said === `#${key}`);
    return {
      post,
      ...written(town, who, sticker ? '' : said),
      sticker,
      photo: photo && mediaOf(photo).url,
      made: made + until * ((at + 1) / (replies.length + 1)) ** 2,
    };
  });
}
