import type { PostPoll } from '../../../src/community/types';
import { type Ask, refuse } from '../../asking/ask';
import { type Fields, text, texts } from '../../asking/fields';

/** The question of a post as it is kept. */
export interface KeptPoll {
  q: string;
  opts: string[];
  /** The answer that each person chose, by their ids, and those of the sample town. */
  votes: Record<number, number>;
  others?: number[];
}

const LONGEST_ANSWER = 60;

/** The question of a new post, with two to four answers. */
export function pollIn({ body }: Ask): KeptPoll | undefined {
  if (!body.poll) return undefined;
  const fields = body.poll as Fields;
  const q = text(fields, 'q') || refuse(400, 'Write the question');
  const opts = texts(fields, 'opts', 4).map(opt => opt.trim());
  if (opts.length < 2 || !opts.every(opt => opt && opt.length <= LONGEST_ANSWER))
    refuse(400, 'A question needs two to four short answers');
  return { q, opts, votes: {} };
}

/** The same as a person gets it. */
export function pollFor({ q, opts, votes, others = [] }: KeptPoll, person: number): PostPoll {
  const chosen = Object.values(votes);
  const count = (at: number): number => (others[at] ?? 0) + chosen.filter(vote => vote === at).length;
  return { q, opts: opts.map((opt, at) => ({ text: opt, votes: count(at) })), mine: votes[person] ?? null };
}
