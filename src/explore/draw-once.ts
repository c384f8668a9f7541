import type { Html } from '../shell/markup';
import { draw } from '../shell/page';

/** What each element holds, as it was written last. */
const written = new WeakMap<Element, string>();

/** Writes markup into an element, unless it holds the same already. */
export function drawOnce(el: Element | null | undefined, markup: Html): void {
  if (!el || (written.get(el) ?? '') === markup.text) return;
  written.set(el, markup.text);
  draw(el, markup);
}
