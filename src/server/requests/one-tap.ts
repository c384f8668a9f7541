import { asRead, type Terms } from '../../places/orders/terms';
import { type Html, html } from '../../shell/markup';
import { type Api, api } from './api';
import { NO_ANSWER, RequestFailure } from './failure';
import { wordsIn } from './outbox';
import { keepPrompt, paymentIn } from './prompts';
import { foundOut, isAtWork, placeOf, SOON, sendWish, type Wish } from './sent-once';

/** What a wish is called when its person is told what became of it: "KES 300 to ZNU 101". What is said is its own name. */
export interface Called {
  what?: Html;
  says?: boolean;
  /** Money goes with it: what its payer has read, for the server to compare; null where they say themselves how much. */
  pays?: Terms | null;
  /**
   * What the app has read for it: the price on the button, where the phone is, where a photo lies now. It is no part of the
   * wish: the same one goes out as it did at first.
   */
  along?: object;
}

/**
 * Books, pays, adds or says something: one tap is one request until it is answered. When its answer is lost, the same again
 * goes out under the same key, so it never counts twice; anything else is a request of its own, and what became of the
 * first one is told if it has a name. Gives nothing while an earlier tap for the same is still at work.
 */
export function oneTap<T>(
  path: string,
  wish: object,
  { what, pays, along, ...how }: Called = {},
): Promise<T | undefined> {
  const read = pays ? { ...along, ...asRead(pays) } : along;
  const words = wordsIn(wish);
  const name = what ?? (words && html`“${words}”`);
  const told = name && {
    what: name.text,
    says: !what,
    ...how,
    pays: pays !== undefined,
    body: { ...wish, ...read },
  };
  return sendAlone(path, { path, along: read, ...told }, wish);
}

/** Begins something that can be changed later: `thing` is begun once, even when it is described anew meanwhile. */
export const beginOnce = <T>(path: string, body: object, thing: string): Promise<T | undefined> =>
  sendAlone(path, { path, body }, body, thing);

async function sendAlone<T>(
  path: string,
  wish: Omit<Wish, 'key' | 'at'>,
  body: object,
  thing?: string,
): Promise<T | undefined> {
  const place = placeOf('POST', path, body, thing);
  await foundOut(place);
  if (isAtWork(place)) return undefined;
  // Where somebody was yesterday says nothing today.
  const life = wish.along && !wish.body ? SOON : undefined;
  const send = (): Promise<T> =>
    sendWish(
      place,
      wish,
      sent =>
        (api as Api)<T>('POST', path, sent.body ?? { ...body, ...sent.along }, {
          key: sent.key,
        }),
      life,
    );
  const answer = await send().catch(error => {
    // The door was closed while it was found out what became of it, and it had not come in.
    if (error instanceof RequestFailure && error.reason === 'withdrawn') return send();
    const broken = error instanceof RequestFailure && error.status > 401 && place.get();
    throw broken ? new RequestFailure('no network', NO_ANSWER) : error;
  });
  const payment = wish.pays && paymentIn(answer);
  if (payment) keepPrompt(payment, wish.what ?? '');
  if (wish.what) void import('./left-open').then(({ tellLeftOpen }) => tellLeftOpen(place.key));
  return answer;
}
