import type { Word } from '../../words';
import { type Html, html, label } from '../markup';
import { draw } from '../page';
import { money0 } from '../text/money';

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
    delete button.dataset.sure;
    button.replaceChildren(...was);
    button.ariaLabel = name;
    if (title) button.title = title;
    return true;
  }
  asked.set(button, { about, was, name, title });
  button.dataset.sure = String(performance.now());
  // The name of an icon says nothing of the question.
  button.ariaLabel = null;
  button.removeAttribute('title');
  draw(button, html`${label(asks)}`);
  return false;
}

/** The same for the price of what is on sale: below half of the one before, or above double, it may be half typed. */
export const surePrice = (button: HTMLElement, before: number, price: number): boolean =>
  !before ||
  !price ||
  (price * 2 >= before && price <= before * 2) ||
  sure(button, html`Tap again: ${money0(price)}`);
