import type { Word } from '../../words';
import { type Html, html, label } from '../markup';
import { draw } from '../page';
import { money0 } from '../text/money';
import { toRead } from '../text/reading-time';
import { wholeIn } from '../text/text';

/** Nobody remembers longer what a button has asked: a touch after that is no answer, ms. */
const REMEMBERED = 20_000;

/** What each button has asked, and what stood on it before. */
const asked = new WeakMap<HTMLElement, { about: string; was: Node[]; name: string | null; title: string }>();

/**
 * The first tap on a button only makes it ask; the next one on the same button means it. When the question or the fields of
 * its form are others by then, it asks anew; so it does when what was answered has failed.
 */
export function sure(button: HTMLElement | undefined, asks: Word | Html): boolean {
  if (!button) return true;
  const form = button.closest('form');
  const about = JSON.stringify([String(asks), form && [...new FormData(form)]]);
  const before = button.dataset.sure ? asked.get(button) : undefined;
  const { was, name, title } = before ?? {
    was: [...button.childNodes],
    name: button.ariaLabel,
    title: button.title,
  };
  if (before?.about === about) {
    asksNoMore(button);
    return true;
  }
  asked.set(button, { about, was, name, title });
  const at = String(performance.now());
  button.dataset.sure = at;
  // The name of an icon says nothing of the question.
  button.ariaLabel = null;
  button.removeAttribute('title');
  draw(button, html`${label(asks)}`);
  const forget = (): void => void (button.dataset.sure === at && asksNoMore(button));
  setTimeout(forget, toRead(button.textContent, REMEMBERED));
  return false;
}

/** The button says again what it said before it asked. */
function asksNoMore(button: HTMLElement): void {
  const { was, name, title } = asked.get(button)!;
  delete button.dataset.sure;
  button.replaceChildren(...was);
  button.ariaLabel = name;
  if (title) button.title = title;
}

type Change = [before?: number, price?: number];

/**
 * The same for prices, each with the one before it: below half of that, or above double, one may be half typed. Forms ask
 * so by themselves about each field of the kind "price" (`sendForm`).
 */
export function surePrice(button: HTMLElement, ...prices: Change[]): boolean {
  const odd = prices.filter(
    ([before, price]) => before && price && (price * 2 < before || price > before * 2),
  );
  if (odd.length) return sure(button, html`Tap again: ${odd.map(([, price]) => money0(price!)).join(', ')}`);
  if (button.dataset.sure) asksNoMore(button);
  return true;
}

export const surePrices = (button: HTMLElement, form: HTMLFormElement): boolean =>
  surePrice(
    button,
    ...[...form.querySelectorAll<HTMLInputElement>('[data-kind="price"]')].map(
      ({ dataset, defaultValue, value }): Change => [wholeIn(dataset.was ?? defaultValue), wholeIn(value)],
    ),
  );
