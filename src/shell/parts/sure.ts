import type { Word } from '../../words';
import { type Html, html, label } from '../markup';
import { draw } from '../page';

/** The first tap on a button only makes it ask; the next one on the same button means it. */
export function sure(button: HTMLElement | undefined, asks: Word | Html): boolean {
  if (!button || button.dataset.sure) return true;
  button.dataset.sure = 'asked';
  draw(button, html`${label(asks)}`);
  return false;
}
