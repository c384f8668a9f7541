import { serverText } from '../../shell/text/words';

export type FailureKind = 'no server' | 'no network' | 'refused';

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
  ) {
    super(serverText(said));
  }
}

export const noNetwork = (error: unknown): boolean =>
  error instanceof RequestFailure && error.kind === 'no network';
