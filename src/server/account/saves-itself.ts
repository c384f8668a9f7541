import { wait } from '../../shell/clock';
import { fault } from '../../shell/fault';
import type { Word } from '../../words';
import { signalOr } from '../link/offline-banner';
import { hasToWait } from '../requests/answer';
import { RequestFailure } from '../requests/failure';
import { oneByOne } from '../requests/one-by-one';
import { type Beginner, begunBy, whose, writer } from './person';

/** What saves itself while its person goes on: a draft, a price, a photo on its way. */
export interface Saving {
  /** Once nothing more was changed for so many ms. */
  soon(ms: number): void;
  /** At once, or after what is under way. False when not all of it could be saved. */
  now(): Promise<boolean>;
}

export type Waits = NonNullable<ReturnType<typeof hasToWait>>;

/** What its person reads meanwhile. */
export const WAITS = {
  'no signal': 'No signal — saved on this phone',
  'no answer': 'Saved on this phone, sent a little later',
} as const satisfies Record<Waits, Word>;

/** Until a server in trouble is asked again, ms. */
const AGAIN = 15_000;

const isHere = (by: Beginner): boolean => !by() || by() === whose();

/** Fails once somebody else is there, or nobody: what takes several requests goes on when its person is back. */
export function stillHere(by: Beginner): void {
  if (!isHere(by)) throw new RequestFailure('refused', 'Sign in first', 401);
}

/**
 * Sends by itself what somebody has begun: one request at a time, again with the next signal, and only while they are
 * signed in: nobody else on this phone sends it, or hears of it. `send` sends all that is there by then; it gives false when
 * some of it needs its person first.
 */
export function savesItself(
  send: () => Promise<unknown>,
  waits: (why: Waits) => unknown = () => {},
  by: Beginner = begunBy(),
): Saving {
  const inTurn = oneByOne();
  let turn = 0;
  let next: Promise<boolean> | undefined;
  async function after(pause: Promise<void>): Promise<void> {
    const own = ++turn;
    await pause;
    if (own === turn) await now();
  }
  async function once(): Promise<boolean> {
    turn++;
    next = undefined;
    let why: Waits = 'no answer';
    try {
      stillHere(by);
      return (await send()) !== false;
    } catch (error) {
      // A part of the app that could not be loaded, say, comes later as well.
      if (!(error instanceof RequestFailure)) fault('saving', error);
      why = hasToWait(error) ?? why;
    }
    if (by() === writer()) waits(why);
    void after(isHere(by) && why === 'no answer' ? wait(AGAIN) : signalOr());
    return false;
  }
  function now(): Promise<boolean> {
    next ??= inTurn(once);
    return next;
  }
  return { soon: ms => void after(wait(ms)), now };
}

/** Sends one after another. One at which the server or the app breaks holds up no other, and goes again with the next try. */
export async function oneAfterAnother<T>(
  all: readonly T[],
  by: Beginner,
  send: (one: T) => Promise<unknown>,
): Promise<void> {
  let broken: unknown;
  for (const one of all) {
    stillHere(by);
    await send(one).catch(error => {
      if (error instanceof RequestFailure && error.status !== 500) throw error;
      broken = error;
    });
  }
  if (broken) throw broken;
}

/** The same for all of one kind that waits on the phone, one after another; each person has their own. */
export function savesEach(
  phoneOf: (by: Beginner) => { all(): object },
  send: (name: string, by: Beginner) => Promise<unknown>,
  waits: (name: string, why: Waits) => unknown,
): (by?: Beginner) => Saving {
  const all = new Map<number | undefined, Saving>();
  return (by = begunBy()) => {
    const names = (): string[] => Object.keys(phoneOf(by).all());
    const own =
      all.get(by()) ??
      savesItself(
        () => oneAfterAnother(names(), by, name => send(name, by)),
        why => names().map(name => waits(name, why)),
        by,
      );
    all.set(by(), own);
    return own;
  };
}

/** The same for one thing; gives what the server has answered, however long that takes. */
export const sentInTheEnd = <T>(
  send: () => Promise<T>,
  waits?: (why: Waits) => unknown,
  by?: Beginner,
): Promise<T> =>
  new Promise((done, fail) => {
    const once = () => send().then(done, error => (hasToWait(error) ? Promise.reject(error) : fail(error)));
    void savesItself(once, waits, by).now();
  });
