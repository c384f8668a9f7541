import { storedJson, storedKeys, storedText } from '../../shell/storage/stored';
import { whose } from '../account/person';
import { answerTo, inTime } from './answer';
import { type Api, api } from './api';
import { NO_ANSWER, RequestFailure } from './failure';
import { newKey } from './outbox';

/** A request whose answer has not come yet. */
interface Sent {
  body: object;
  key: string;
}

const prefix = (person?: number): string => `qz-sent:${person ?? ''}:`;
const place = (thing: string) => storedJson<Sent | null>(prefix(whose()) + thing, null);

const underWay = new Set<string>();

/**
 * Books or pays something: one tap is one request until it is answered. It is written down before it leaves. When its
 * answer is lost, the next tap sends the same body under the same key, so it never counts twice. Gives nothing while
 * an earlier tap is still at work. What is asked for in the same place `about` another thing stands for itself.
 */
export async function oneTap<T>(path: string, body: object, about = ''): Promise<T | undefined> {
  const kept = place(path + about);
  if (underWay.has(kept.key)) return undefined;
  underWay.add(kept.key);
  try {
    const last = kept.get();
    const refused = last && (await send<T>(kept, path, last));
    if (refused && 'got' in refused) return refused.got;
    // What was asked for before is refused; what is asked for now may be something else.
    if (refused && JSON.stringify(last.body) === JSON.stringify(body)) throw refusal(refused.refused);
    const answer = await send<T>(kept, path, { body, key: newKey() });
    if ('got' in answer) return answer.got;
    throw refusal(answer.refused);
  } finally {
    underWay.delete(kept.key);
  }
}

const refusal = (reason: string): RequestFailure => new RequestFailure('refused', reason, 409);

/** Says or adds something: the same again, by a second tap or after a lost answer, is still the same one. */
export const sayOnce = <T>(path: string, body: object): Promise<T | undefined> =>
  oneTap<T>(path, body, ` ${JSON.stringify(body)}`);

async function send<T>(
  kept: ReturnType<typeof place>,
  path: string,
  sent: Sent,
): Promise<{ got: T } | { refused: string }> {
  kept.set(sent);
  const ask = (): Promise<T> => (api as Api)<T>('POST', path, sent.body, { key: sent.key, ...inTime() });
  const answer = await answerTo(ask);
  if (answer?.got === undefined && answer?.refused === undefined)
    throw new RequestFailure('no network', NO_ANSWER);
  kept.remove();
  return answer.refused === undefined ? { got: answer.got! } : { refused: answer.refused };
}

/** Nothing of somebody's unanswered requests stays on the phone. */
export function forgetSent(person?: number): void {
  for (const key of storedKeys(prefix(person))) storedText(key).remove();
}
