/*
 * Lets the team list, sort, edit, hide and decide on posts, and staff decide on stories for
 * circles and of the town. A handler checks the right first, through `allowed` or `postToSort`,
 * and then changes the kept post in place or hands it on. Both kinds of decision read `show`: 1
 * puts the thing up after `notOwnWord`, 0 deletes it and tells its writer.
 */
import { ASK_STATES, SECTIONS } from '../../../src/community/kinds';
import type { CommunityPost, HeldStory } from '../../../src/community/types';
import { townTime } from '../../../src/shell/calendar/dates';
import { allowed, staffOnly, team } from '../../accounts/rights';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { oneOf, text, whole } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import { putUp, unreadStories } from '../../conditions/guides/stories';
import { noteTo } from '../../me/notes/notes';
import { teamTakesOff } from '../../staff/content/content';
import { notOwnWord } from '../../staff/own-word';
import type { Town } from '../../store/town';
import {
  isHeld,
  isHeldStory,
  type KeptPost,
  postFor,
  postOf,
  postsFor,
  postsIn,
  showPost,
  written,
} from '../posts';

/** What the team does with the members' page. */
export const moderationRoutes: Routes = {
  'GET team/community/held': (ask): { held: CommunityPost[] } => {
    allowed(ask, team);
    // Filters the kept posts first and turns only the held ones into what the asker gets.
    return { held: postsFor(ask).filter(isHeld).map(postFor(ask)) };
  },
  'POST team/community/samples': (ask): { removed: number } => {
    allowed(ask, team);
    const back = ask.body.seed === 1;
    // Counted before the flag changes. No post is deleted here: `samples_away` alone decides, so
    // replies are still there when `seed` 1 brings the samples back, and `removed` is then 0.
    const removed = back ? 0 : postsFor(ask).filter(({ demo }) => demo).length;
    ask.town.samples_away = !back;
    return { removed };
  },
  'POST team/community/:id/state': ask => {
    const post = postToSort(ask);
    if (post.sec !== 'ask') refuse(409, 'Only questions have a state');
    post.state = oneOf(ask.body, 'state', ASK_STATES);
  },
  'POST team/community/:id/sec': ask => {
    const post = postToSort(ask);
    post.sec = oneOf(ask.body, 'sec', SECTIONS);
    // A post that becomes a question needs a state. One that was a question before keeps its old
    // one, since moving it away does not clear `state`.
    if (post.sec === 'ask') post.state ??= 'open';
  },
  'POST team/community/:id/edit': ask => {
    const post = postToSort(ask);
    const body = text(ask.body, 'body', 'post');
    // An empty text is fine as long as media or a poll remain.
    if (!body && !post.media.length && !post.poll) refuse(400, 'Write something or add a photo');
    // Must come before the body is set: afterwards the request would be compared with the new text
    // instead of the one it was written against.
    stillAs(ask.body, written(post));
    post.body = body;
    return marked({}, written(post));
  },
  'POST team/community/:id/hide': ask => teamTakesOff(ask, 'post', postToSort(ask).id, 'hide'),
  'POST team/community/:id/show': ask => answer(ask, postToSort(ask)),

  'GET admin/circle-held': (ask): { held: HeldStory[] } => {
    allowed(ask, staffOnly);
    const asPost = postFor(ask);
    const held = storiesIn(ask).map(story => {
      const { id, user, created_at: at, body, media, circle } = asPost(story);
      return {
        id,
        who: user.name,
        circle: circle!,
        at,
        body,
        photo: media[0]?.poster ?? media[0]?.url,
      };
    });
    // Brought into the shape of held posts, so one list serves both: the title becomes the first
    // line of the body, and a writer who is not among the people gets an empty name.
    const told = unreadStories(ask.town).map(({ id, person, at, title, body, photo }) => ({
      id,
      who: ask.town.people.find(one => one.id === person)?.name ?? '',
      circle: 'Zandrel stories',
      at: townTime(at),
      body: `${title}\n${body}`,
      photo,
    }));
    return { held: [...told, ...held] };
  },
  'POST admin/circle-held/:id': ask => {
    allowed(ask, staffOnly);
    // Told stories are looked through first; the id is taken for a post only when none of them has
    // it.
    const told = unreadStories(ask.town).find(({ id }) => id === Number(ask.params.id));
    if (told) return decideOnStory(ask, told);
    answer(
      ask,
      storiesIn(ask).find(({ id }) => id === Number(ask.params.id)),
    );
  },
};

/**
 * Checks the right before it looks for the post, so handlers that start with it need no check of
 * their own.
 */
function postToSort(ask: Ask): KeptPost {
  allowed(ask, team);
  return postOf(ask);
}

const storiesIn = ({ town }: Ask): KeptPost[] => postsIn(town).filter(isHeldStory);

const showsIt = ({ body }: Ask): boolean => whole(body, 'show', 0, 1) === 1;

/** The same for what somebody has told of the town. */
function decideOnStory(ask: Ask, story: ReturnType<typeof unreadStories>[number]): void {
  const { town } = ask;
  // `notOwnWord` is asked only on the way to showing; refusing a story goes past it.
  if (showsIt(ask)) {
    notOwnWord(ask, { people: [story.person] });
    return putUp(town, story, true);
  }
  teamTakesOff(ask, 'story', story.id, 'delete', false);
  tellRefused(town, story.person, story.title);
}

/**
 * `body` carries the post's text or the story's title, so the writer can tell which one is meant.
 */
const tellRefused = (town: Town, id: number, body: string): void =>
  noteTo(town, { id }, { grp: 'messages', title: 'The team did not put up your post', body, link: '' });

/** Shows what was waiting, or puts it into the trash; its writer hears of both. */
function answer(ask: Ask, post: KeptPost | undefined): void {
  const { town } = ask;
  const shows = showsIt(ask);
  // Also takes in a post that was not found. Without it, a late 0 would delete a post that a
  // colleague has already put up.
  if (!post || !isHeld(post)) return refuse(409, 'Somebody of the team has answered this one', 'changed');
  if (shows) {
    notOwnWord(ask, { people: [post.person] });
    return showPost(town, post);
  }
  teamTakesOff(ask, 'post', post.id, 'delete', false);
  tellRefused(town, post.person, post.body);
}
