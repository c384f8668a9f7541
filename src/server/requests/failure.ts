import { provider } from '../../shell/hooks';
import { serverText } from '../../shell/text/words';
import { type Reason, type Refused, reasonOf } from './reasons';

type FailureKind = 'no server' | 'no network' | 'refused';

/** A request that gave no good answer, with a text for the person in the language of the app. */
export class RequestFailure extends Error {
  /** The layers around a request let it pass: it is what the request gave, not something that broke. */
  readonly result = true;

  constructor(
    readonly kind: FailureKind,
    /** The reason as the server wrote it. */
    readonly said: string,
    /** The status of the server's answer; 0 when none came. */
    readonly status = 0,
    /** All of a refusal, as the server sent it. */
    readonly answer: Refused = {},
  ) {
    super(serverText(status && isMute(said) ? NO_REASON : said));
  }

  /** The server gave no reason that people could read, only its status or a key: “none”. */
  get isMute(): boolean {
    return isMute(this.said);
  }

  /** Why it was refused, for code; people read `message`. */
  get reason(): Reason | undefined {
    return this.kind === 'refused' ? reasonOf(this.answer.reason, this.said) : undefined;
  }
}

const isMute = (said: string): boolean => /^(Error \d+|[a-z]+(_[a-z]+)*)$/.test(said);

const NO_REASON = 'That did not work — try again in a moment';

/** Nothing is known of the request. */
export const unanswered = (): RequestFailure =>
  new RequestFailure('no network', 'No signal — try again in a moment');

/** What was sent with a key of its own counts once, however often it is sent. */
export const NO_ANSWER = 'No answer has come yet. Tap again: it counts only once.';

export const NOT_SENT = 'No internet — nothing was sent. Check your signal and try again.';

/** Why a change may not be sent now; empty when it may. */
export const noChanges = provider((_path: string): string => '');

export function changeRefused(path: string): RequestFailure | undefined {
  const why = noChanges(path);
  return why ? new RequestFailure('refused', why, 403) : undefined;
}

export const noNetwork = (error: unknown): boolean =>
  error instanceof RequestFailure && error.kind === 'no network';
