/*
 * Keeps a board of posts in the town's store, where businesses ask, offer, answer and close. Each
 * of the three writing routes finds the acting business through businessIn, which wants the right
 * to run it. Posts are stored with ids only; postFor looks up names and telephone numbers on
 * reading and decides who sees them. Age and closing never remove a post: old ones are filtered
 * out of the list, closed ones sink to its end.
 */
import type { BoardKind, BoardPost } from '../../../src/business/board/types';
import { townTime } from '../../../src/shell/calendar/dates';
import { admin, may, workplaceOf, workplacesOf } from '../../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { oneOf, text } from '../../asking/fields';
import { tellOwners } from '../../me/notes/notes';
import { type Business, nextId, type Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    /**
     * Missing until the first post, so readers have to allow for undefined.
     */
    board?: KeptPost[];
  }
}

/** Businesses tell each other what they need and what they have. They agree by telephone; no money moves here. */

interface KeptPost {
  id: number;
  business: number;
  kind: BoardKind;
  body: string;
  qty: string;
  at: number;
  closed?: true;
  replies: { business: number; note: string }[];
}

const KINDS: readonly BoardKind[] = ['need', 'supply', 'group'];
/**
 * Fourteen days in milliseconds, counted from when the post was made; replies do not prolong it.
 */
const STAYS = 14 * 86_400_000;

export const boardRoutes: Routes = {
  'GET board': (ask): BoardPost[] => {
    const own = workplacesOf(ask.town, signedIn(ask));
    if (!own.length && !may(ask, admin)) refuse(403, 'This is for businesses listed on Marhalo Zandrel.');
    // The filter drops posts whose business is gone, which postFor relies on. It also makes a new
    // array, so the sorting leaves the stored order alone. Open posts count as 0 and closed ones
    // as 1, then the newest comes first.
    return (ask.town.board ?? [])
      .filter(post => post.at > Date.now() - STAYS && businessWith(ask.town, post))
      .sort((one, other) => Number(one.closed ?? 0) - Number(other.closed ?? 0) || other.at - one.at)
      .map(post => postFor(ask.town, post, own));
  },
  'POST board': ask => {
    const { town, body } = ask;
    const post: KeptPost = {
      id: nextId(town),
      business: businessIn(ask).id,
      at: Date.now(),
      replies: [],
      kind: oneOf(body, 'kind', KINDS),
      body: text(body, 'body'),
      qty: text(body, 'qty'),
    };
    // Checked before the post is stored, so a text of two characters leaves nothing on the board.
    if (post.body.length < 3) refuse(400, 'Say what it is');
    town.board = [...(town.board ?? []), post];
    return { id: post.id };
  },
  'POST board/:id/reply': ask => {
    const { town } = ask;
    const business = businessIn(ask);
    const post = postWith(ask);
    if (post.business === business.id) refuse(409, 'This is your own post');
    if (post.closed) refuse(409, 'This post is closed');
    // A second reply from the same business ends quietly: the first note stays and the owners are
    // not told twice.
    if (post.replies.some(reply => reply.business === business.id)) return;
    post.replies.push({ business: business.id, note: text(ask.body, 'note') });
    const title = post.kind === 'supply' ? `${business.name} wants this` : `${business.name} can help`;
    tellOwners(town, businessWith(town, post)!, title, post.body, '?go=board');
  },
  'POST board/:id/close': ask => {
    const post = postWith(ask);
    if (post.business !== businessIn(ask).id) refuse(403, 'Only who posted it can close it');
    post.closed = true;
  },
};

const businessIn = (ask: Ask): Business => workplaceOf(ask, text(ask.body, 'slug'), 'run');

/**
 * An id that is not a number becomes NaN, which equals nothing, and so ends in the 404.
 */
const postWith = ({ town, params }: Ask): KeptPost =>
  town.board?.find(({ id }) => id === Number(params.id)) ?? refuse(404, 'This post is not here any more');

/** None once it is deleted. */
const businessWith = (town: Town, { business }: { business: number }): Business | undefined =>
  town.businesses.find(({ id }) => id === business);

/**
 * An empty phone also falls through to whatsapp, which ?? would not do.
 */
const numberOf = ({ phone, whatsapp }: Business): string | undefined => phone || whatsapp || undefined;

function postFor(town: Town, post: KeptPost, own: Business[]): BoardPost {
  const { id, kind, body, qty, at, closed, replies } = post;
  const business = businessWith(town, post)!;
  // Compares objects, not ids, so own has to hold the very objects that stand in town.businesses.
  const mine = own.includes(business);
  return {
    id,
    kind,
    body,
    qty,
    business: business.name,
    slug: business.slug,
    phone: numberOf(business),
    created_at: townTime(at),
    status: closed ? 'closed' : 'open',
    replies: replies.flatMap(({ note, ...reply }) => {
      // A reply whose business has been deleted is left out. The numbers of those who replied go
      // only to the business that posted.
      const by = businessWith(town, reply);
      return by ? { business: by.name, slug: by.slug, note, phone: mine ? numberOf(by) : undefined } : [];
    }),
  };
}
