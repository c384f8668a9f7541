import type { Circle, Circles, Feed, PostPoll } from '../../../src/community/types';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { whole } from '../../asking/fields';
import { CIRCLES } from '../../sample/community/circles';
import { isHeld, isTeam, type KeptPost, newestOf, postFor, postOf, postsFor } from '../posts';
import { pollFor } from './polls';

/** Groups of posts about one thing; whoever is signed in reads them and posts in them. */

const DAY = 86_400_000;
/** A circle that was written in so lately is being talked in. */
const LATELY = 7 * DAY;
const MOST_TALK = 3;

const circles: Omit<Circle, 'posts'>[] = Object.values(CIRCLES);

const circleWith = (id: unknown): Omit<Circle, 'posts'> =>
  circles.find(circle => circle.id === Number(id)) ?? refuse(404, 'This circle is not here any more');

const shownIn = (ask: Ask, id: number): KeptPost[] =>
  postsFor(ask).filter(post => post.circle === id && !isHeld(post));

/** The circle that a new post goes to, and whether the team reads it there first. */
export function circleIn(ask: Ask): { circle?: number; first?: boolean } {
  if (!ask.body.circle) return {};
  const { id, first } = circleWith(ask.body.circle);
  return { circle: id, first };
}

export const circleRoutes: Routes = {
  'GET circles': (ask): Circles => {
    signedIn(ask);
    const lately = Date.now() - LATELY;
    const talk = circles
      .map(({ id, name }) => ({
        id,
        name,
        posts: shownIn(ask, id).filter(({ made }) => made > lately).length,
      }))
      .filter(({ posts }) => posts > 0)
      .sort((a, b) => b.posts - a.posts)
      .slice(0, MOST_TALK);
    return { circles: circles.map(one => ({ ...one, posts: shownIn(ask, one.id).length })), talk };
  },
  'GET circles/:id/posts': (ask): Feed => {
    signedIn(ask);
    const { id } = circleWith(ask.params.id);
    const posts = postsFor(ask).filter(post => post.circle === id);
    return { posts: newestOf(ask, posts).map(postFor(ask)), team: isTeam(ask) };
  },
  'POST posts/:id/vote': (ask): { poll: PostPoll } => {
    const { id } = signedIn(ask);
    const { poll } = postOf(ask);
    if (!poll) return refuse(409, 'This post asks nothing');
    poll.votes[id] = whole(ask.body, 'opt', 0, poll.opts.length - 1);
    return { poll: pollFor(poll, id) };
  },
};
