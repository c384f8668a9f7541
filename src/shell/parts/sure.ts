import type { Word } from '../../words';
import { type Html, html, label } from '../markup';
import { draw } from '../page';

/** What each button has asked. */
const asked = new WeakMap<HTMLElement, string>();

/**
 * The first tap on a button only makes it ask; the next one on the same button means it. When the question or the fields of
 * its form are others by then, it asks anew.
 */
export function sure(button: HTMLElement | undefined, asks: Word | Html): boolean {
  if (!button) return true;
  const form = button.closest('form');
  const about = JSON.stringify([String(asks), form && [...new FormData(form)]]);
  if (button.dataset.sure && asked.get(button) === about) return true;
  asked.set(button, about);
  button.dataset.sure = String(performance.now());
  // The name of an icon says nothing of the question.
  button.ariaLabel = null;
  button.removeAttribute('title');
  draw(button, html`${label(asks)}`);
  return false;
}
