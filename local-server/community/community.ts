/*
 * Runs the members' page: reading and filtering posts, writing, changing and deleting them,
 * reacting and replying. Reads start from postsFor, which takes the request and so the person who
 * asks, and turn what is kept into what is shown with postFor. Writes check their input first and
 * change the town's own objects last, so a refused request leaves posts and replies as they were.
 * A new post may be held for a while before others see it, and a reply leaves the post's writer a
 * note.
 */
import { REACTIONS, SECTIONS, STICKERS } from '../../src/community/kinds';
import type { CommunityPost, Feed, OrdersToShare, Posted, Reacted, Replies } from '../../src/community/types';
import { EDIT_HOURS } from '../../src/places/limits';
import { type Routes, refuse, signedIn } from '../asking/ask';
import { oneOf, text } from '../asking/fields';
import { stillAs } from '../asking/mark';
import { playing } from '../market/paying/playing';
import { noteTo } from '../me/notes/notes';
import { ownUpload } from '../media/uploads';
import { nextId } from '../store/town';
import { circleIn } from './circles/circles';
import { pollIn } from './circles/polls';
import { areaIn, catchIn, contentIn, tagsIn } from './draft';
import { orderIn, ordersToShare } from './orders';
import {
  deletePost,
  isEditable,
  isHeld,
  isTeam,
  type KeptPost,
  newestOf,
  ownPost,
  postFor,
  postOf,
  postsFor,
  postsIn,
  repliesIn,
  repliesTo,
  replyIn,
  written,
} from './posts';

const NOW = 14 * 86_400_000;

/** Whoever has asked so long ago waits no more. */
const isOfNow = ({ made }: KeptPost): boolean => made > Date.now() - NOW;

/** The page of the members: posts, reactions and replies. */
export const communityRoutes: Routes = {
  'GET community': (ask): Feed => {
    const { id, sec, area } = ask.query;
    // The filters add up, and one that is missing or empty lets everything through. The id comes
    // as text and is compared as a number.
    const posts = postsFor(ask)
      .filter(post => !id || post.id === Number(id))
      .filter(post => (!sec || post.sec === sec) && (!area || post.area === area));
    return { posts: newestOf(ask, posts).map(postFor(ask)), team: isTeam(ask) };
  },
  'GET community/asks': (ask): { asks: CommunityPost[] } => ({
    asks: ask.person
      ? postsFor(ask)
          .filter(post => post.sec === 'ask' && post.state !== 'done' && !isHeld(post) && isOfNow(post))
          .reverse()
          .slice(0, 10)
          .map(postFor(ask))
      : [],
  }),
  'GET community/mine': (ask): OrdersToShare => ({ orders: ordersToShare(ask) }),
  'POST community': (ask): Posted => {
    const { id: person } = signedIn(ask);
    const sec = oneOf(ask.body, 'sec', SECTIONS);
    if (sec === 'teams' && !isTeam(ask)) refuse(403, 'Only the team posts to “Our teams”');
    const posts = postsIn(ask.town);
    // Known is whoever has a post that is not held. It is worked out before the new post joins the
    // list.
    const known = posts.some(post => post.person === person && !isHeld(post));
    const made = Date.now();
    const { circle, first } = circleIn(ask);
    // The team's posts show at once. Others need an earlier post that shows and a circle that does
    // not ask for a first reading, so a newcomer's post is held until made plus the reading time.
    const shows = isTeam(ask) || (known && !first);
    const poll = pollIn(ask);
    const post: KeptPost = {
      person,
      sec,
      made,
      area: areaIn(ask),
      tags: tagsIn(ask),
      catch: catchIn(ask),
      order: orderIn(ask),
      circle,
      poll,
      ...contentIn(ask, [], poll),
      id: nextId(ask.town),
      state: sec === 'ask' ? 'open' : undefined,
      held: shows ? undefined : made + playing(ask.town).reading,
      reacted: {},
    };
    posts.push(post);
    return { held: isHeld(post) };
  },

  'PATCH posts/:id': ask => {
    const post = ownPost(ask);
    if (!isEditable(post))
      refuse(403, `Posts can be edited for ${EDIT_HOURS} hours. You can still delete it.`);
    // Both this and stillAs can refuse, so the post is touched only after them. The mark is
    // checked against the post as it stands, which keeps an edit from overwriting a newer one.
    const content = contentIn(ask, post.media, post.poll);
    stillAs(ask.body, written(post), undefined, 'This post has been changed meanwhile');
    Object.assign(post, content);
  },
  'DELETE posts/:id': ask => {
    deletePost(ask.town, ownPost(ask));
  },
  'POST posts/:id/react': (ask): Reacted => {
    const { id } = signedIn(ask);
    const { reacted } = postOf(ask);
    const kind = oneOf(ask.body, 'kind', REACTIONS);
    // Each person has one reaction to a post, kept under their id. The same kind again takes it
    // back and returns null; another kind replaces it.
    const again = reacted[id] === kind;
    if (again) delete reacted[id];
    else reacted[id] = kind;
    return { my_reaction: again ? null : kind };
  },
  'GET posts/:id/replies': (ask): Replies => ({
    replies: repliesTo(ask.town, postOf(ask)).map(replyIn(ask.town)),
  }),
  'POST posts/:id/replies': ask => {
    const { id: post, person: writer } = postOf(ask);
    const { id: person, name } = signedIn(ask);
    const written = { post, person, made: Date.now() };
    // Called after the reply has been added, and silent when people reply to their own posts.
    const tellWriter = (body: string): void => {
      const note = {
        grp: 'messages',
        title: name ? `${name} replied to your post` : 'Somebody replied to your post',
        body,
        link: `?post=${post}`,
      } as const;
      if (writer !== person) noteTo(ask.town, { id: writer }, note);
    };
    const replies = repliesIn(ask.town);
    // A sticker is a whole reply: any text or photo sent along is left out, and the note has no
    // body.
    if (ask.body.sticker) {
      replies.push({ ...written, body: '', sticker: oneOf(ask.body, 'sticker', STICKERS) });
      return tellWriter('');
    }
    const body = text(ask.body, 'body', 'reply');
    const photo = ask.body.photo ? ownUpload(ask, ask.body.photo, 'photo') : '';
    // A photo is enough without words, and words without a photo.
    if (!body && !photo) refuse(400, 'Write a few words first');
    replies.push({ ...written, body, photo });
    tellWriter(body);
  },
};
