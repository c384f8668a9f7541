import './from-server.css';
import { type Html, html } from '../../../shell/markup';
import type { PageBlock } from '../page-block';

/**
 * What the server tells has its place on a page from the start, so that nothing moves when it comes. A place that
 * turns out empty closes, unless somebody is looking at it.
 */

/** For which category each place was open last. */
const open = new Map<string, string>();

function inView(name: string): boolean {
  const place = document.querySelector(`#v-k11h [data-block="${name}"]`)?.getBoundingClientRect();
  return place !== undefined && place.bottom > 0 && place.top < innerHeight;
}

interface Told {
  name: string;
  category: string;
  heading: Html;
  /** None until the server has told it. */
  parts?: readonly Html[];
  /** What holds the parts. */
  list: (parts: readonly Html[]) => Html;
}

export function place({ name, category, heading, parts, list }: Told): PageBlock | false {
  const emptied = parts?.length === 0;
  if (emptied && !(open.get(name) === category && inView(name))) {
    open.delete(name);
    return false;
  }
  open.set(name, category);
  const inside = parts?.length
    ? list(parts)
    : html`<div class="k11wait" data-for="${name}" aria-busy="${String(!parts)}">${
        emptied && html`<p class="mut">Nothing here right now.</p>`
      }</div>`;
  return { name, markup: html`${heading}${inside}`, count: parts?.length };
}
