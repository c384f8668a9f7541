import { now, wait } from '../../shell/clock';
import { type Html, html, ownMarkup } from '../../shell/markup';
import { hideBar, k26Bar } from '../../shell/parts/undo-bar';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { Became } from '../types';
import { answerTo } from './answer';
import { api } from './api';
import { oneTap } from './one-tap';
import { wordsIn } from './outbox';
import { paymentEnd } from './payment-end';
import { type openPrompts, paymentIn } from './prompts';
import { tell } from './send-form';
import { findOut, isAtWork, openWishes, type Wish } from './sent-once';
import { SENT_AGAIN } from './write-life';

/** What was asked for and never answered: its person is told what became of it. Nothing of it is done by itself. */

/** The bar with the answer stays so long: ms. */
const READING = 12_000;

const TRIES = 5;

/** Who taps once more before the news has reached them means the same: so long it still gets the first answer, ms. */
const SAME = 2 * 60_000;

let telling: Promise<void> | undefined;

/** Where the wish lies of which the bar speaks. */
let barOf = '';

/**
 * Finds out what became of all unanswered wishes with a name, and tells one after the other. One that its person has
 * `sent` again by then is not offered any more.
 */
export function tellLeftOpen(sent?: string): Promise<void> {
  if (sent === barOf) hideBar();
  telling ??= tellAll().finally(() => {
    telling = undefined;
  });
  return telling;
}

async function tellAll(): Promise<void> {
  for (const place of openWishes()) {
    const wish = place.get();
    if (!wish?.what || isAtWork(place)) continue;
    const became = await findOut(place, async () => {
      const ask = (): Promise<Became> => api('DELETE', `sent/${wish.key}`);
      let answer = await answerTo(ask);
      // On a bad line an answer is lost now and then.
      for (let lost = 1; !answer && lost < TRIES; lost++) {
        await wait(lost * 1000);
        answer = await answerTo(ask);
      }
      if (answer?.got?.done) place.set({ ...wish, what: undefined, at: now() - SENT_AGAIN + SAME });
      else if (answer?.got) place.remove();
      // A server that cannot say is not asked again; the key stays, for the same wish again.
      else if (answer?.refused) place.set({ ...wish, what: undefined });
      return answer;
    });
    if (!became?.got && !became?.refused) return;
    const forget = (): void => {
      if (became.got && !isAtWork(place) && place.get()?.key === wish.key) place.remove();
    };
    barOf = place.key;
    await told(wish, forget, became.got);
    barOf = '';
    forget();
  }
}

/**
 * What was sent under that key and never answered is not done any more. Gives its answer where it had been done all the
 * same; nothing while nobody can say.
 */
export async function withdraw<T>(key: string): Promise<{ done?: T } | undefined> {
  const became = await answerTo(() => api<Became>('DELETE', `sent/${key}`));
  if (!became?.got && !became?.refused) return undefined;
  return became.got?.done ? { done: became.got.answer as T } : {};
}

const named = ({ what = '' }: Wish): Html => ownMarkup(what);

async function told(wish: Wish, forget: () => void, became?: Became): Promise<void> {
  const what = named(wish);
  const say = (text: Html): void => k26Bar(text, undefined, undefined, READING);
  if (!became) say(html`${what}: no word came. Look before you ask for it again.`);
  else if (wish.pays) await toldMoney(wish, became, forget);
  else if (became.done) {
    say(html`${what}: it had arrived`);
    arrived(wish);
  } else if (wish.says)
    k26Bar(html`${what}: it did not arrive`, 'Send it now', () => void again(wish), READING);
  else say(html`${what}: it did not arrive`);
  await wait(READING);
}

/** Payments that were asked for before the app was closed: their end is told, whatever the screen shows. */
export async function tellPrompts(asked: ReturnType<typeof openPrompts>): Promise<void> {
  const tell = async ([code, { what }]: (typeof asked)[number]): Promise<void> => {
    const end = await paymentEnd(code);
    const name = ownMarkup(what);
    if (end) toast(end.status === 'paid' ? html`${name}: paid` : html`${name}: not paid`, 5000);
  };
  await Promise.all(asked.map(tell));
}

async function toldMoney(wish: Wish, { done, answer }: Became, forget?: () => void): Promise<void> {
  const what = named(wish);
  const payment = paymentIn(answer);
  const end = done && (payment ? (await paymentEnd(payment))?.status : 'paid');
  if (end === 'paid') k26Bar(html`${what}: paid`, undefined, undefined, READING);
  else if (end === undefined) k26Bar(html`${what}: not paid yet`, undefined, undefined, READING);
  else {
    // To pay now is another wish.
    forget?.();
    k26Bar(html`${what}: not paid`, 'Pay it now', () => void again(wish), READING);
  }
}

/** Its words no longer stand in their form, to be sent once more. */
const arrived = ({ body }: Wish): void =>
  void import('../account/kept-words').then(({ forgetSent }) => forgetSent([wordsIn(body)]));

/** The same again, as a new wish; its end is told as well. */
async function again(wish: Wish): Promise<void> {
  barOf = '';
  const { path, body, pays, says } = wish;
  try {
    const answer = await oneTap<{ message?: string }>(path, body!, {
      says,
      what: named(wish),
      // The sum is in it already.
      pays: pays ? null : undefined,
    });
    if (!answer) return;
    arrived(wish);
    if (answer.message || says)
      toast(answer.message ? html`${serverText(answer.message)}` : html`Sent`, 4000);
    if (pays && (paymentIn(answer) || !answer.message)) await toldMoney(wish, { done: true, answer });
  } catch (error) {
    tell(error);
  }
}
