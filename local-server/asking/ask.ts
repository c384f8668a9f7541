import type { Reason, Refused } from '../../src/server/requests/reasons';
import type { Answer } from '../store/once';
import type { Media } from '../store/store';
import type { Person, Town } from '../store/town';

/** One request, as a route sees it. */
export interface Ask {
  town: Town;
  /** None when nobody is signed in. */
  person: Person | undefined;
  /** The town's own web address, without a slash at its end. */
  base: string;
  /** This sign-in has passed the team's second check. */
  checked: boolean;
  /** The sign-in token as it was sent. */
  token: string;
  /** The business that a team member acts for; empty for none. */
  as: string;
  /** The parts of the path that the route names with ":". */
  params: Record<string, string>;
  query: Record<string, string>;
  body: Record<string, unknown>;
  media: Media;
  papers: Media;
  /** What the browser says that it is. */
  browser: string;
  /** The address that the request came from. */
  from: string;
  /** What an earlier request of this person was answered, by its key; see `becameOf`. */
  became(key: string): Promise<Answer | undefined>;
}

type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';

/** A folder's routes: method and path to the function that gives the answer. */
export type Routes = Record<`${Method} ${string}`, (ask: Ask) => unknown>;

/** A question that is too long for an address: its answer leaves the town as it is. */
export const onlyAsks = <T>(answer: (ask: Ask) => T): ((ask: Ask) => T) => {
  questions.add(answer);
  return answer;
};
const questions = new WeakSet<(ask: Ask) => unknown>();

/** Whether the town may be another one after a request. */
export const isChange = (method: string, answer: Routes[keyof Routes]): boolean =>
  method !== 'GET' && !questions.has(answer);

/** The end of a request with an error status and a text that people can read. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    text: string,
    readonly more: Refused = {},
  ) {
    super(text);
  }
}

/** An answer that is a file of its own, not a record. */
export class TextFile {
  constructor(
    readonly type: string,
    readonly text: string,
  ) {}
}

/** 401 is for unknown tokens only: it signs the app out. */
export function refuse(status: number, text: string, reason?: Reason): never {
  throw new Refusal(status, text, { reason });
}

/** Reads one field of a request: its refusal names it, so that the app can leave out that one alone. */
export function inField<T>(field: string, read: () => T): T {
  try {
    return read();
  } catch (error) {
    if (error instanceof Refusal) error.more.field ??= field;
    throw error;
  }
}

export const signedIn = ({ person }: Ask): Person => person ?? refuse(401, 'Sign in first');
