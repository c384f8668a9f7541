import type { Word } from '../../words';
import { type Html, html, label } from '../markup';
import { draw } from '../page';

/** What each button has asked, and the words that it had before. */
const asked = new WeakMap<HTMLElement, { about: string; was: Node[]; name: string | null }>();

/**
 * The first tap on a button only makes it ask; the next one on the same button means it. When the question or the fields of
 * its form are others by then, it asks anew.
 */
export function sure(button: HTMLElement | undefined, asks: Word | Html): boolean {
  if (!button) return true;
  const form = button.closest('form');
  const about = JSON.stringify([String(asks), form && [...new FormData(form)]]);
  const before = button.dataset.sure ? asked.get(button) : undefined;
  if (before?.about === about) {
    // It is answered: what fails now is asked again with the next tap.
    delete button.dataset.sure;
    button.replaceChildren(...before.was);
    button.ariaLabel = before.name;
    return true;
  }
  const { was, name } = before ?? { was: [...button.childNodes], name: button.ariaLabel };
  asked.set(button, { about, was, name });
  button.dataset.sure = String(performance.now());
  // The name of an icon says nothing of the question.
  button.ariaLabel = null;
  button.removeAttribute('title');
  draw(button, html`${label(asks)}`);
  return false;
}
