import './back-to-top.css';
import { ki } from './icons/icons';
import { html } from './markup';
import { tap } from './operations-table';
import { $, insert } from './page';

/** Long lists lead back to their beginning, by one button for all of them. */

/** It shows from so far down on, px. */
const FAR = 1400;

/** The list that scrolled last. */
let list: HTMLElement | undefined;
let shown = false;

function show(on: boolean): void {
  if (on === shown) return;
  shown = on;
  const button =
    $('k27top') ??
    insert(
      $('frame')!,
      'append',
      html`<button id="k27top" aria-label="Back to top" ${tap('k27Up')}>${ki('up')}Top</button>`,
    );
  button.classList.toggle('on', on);
}

export const k27Up = (): void => list?.scrollTo({ top: 0, behavior: 'smooth' });

/** A list that was left or drawn down takes the button along. */
const left = new IntersectionObserver(
  seen => {
    if (seen.some(({ target, intersectionRatio }) => target === list && intersectionRatio < 0.5)) show(false);
  },
  { threshold: 0.5 },
);

const known = new WeakSet<HTMLElement>();

/** Gives the button to a list that scrolls; once is enough. */
export function k27TopBtn(scroller: HTMLElement | null): void {
  if (!scroller || known.has(scroller)) return;
  known.add(scroller);
  left.observe(scroller);
  const scrolled = (): void => {
    list = scroller;
    show(scroller.scrollTop > FAR);
  };
  scroller.addEventListener('scroll', scrolled, { passive: true });
}

/** The lists that are always there; beside the map the whole panel scrolls. */
export function startTop(): void {
  for (const id of ['xsBody', 'xs', 'v-gundua', 'v-jamii', 'v-trips']) k27TopBtn($(id));
}
