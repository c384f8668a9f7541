import './back-to-top.css';
import { ki } from '../icons/icons';
import { type Html, html } from '../markup';
import { tap } from '../operations-table';
import { $, insert } from '../page';

/** Long lists lead back to their beginning, by one button for all of them. */

/** It shows from so far down on, px. */
const FAR = 1400;
/** A page that scrolls has enough to do: it looks so seldom, ms. */
const PAUSE = 200;

/** The list that scrolled last. */
let list: HTMLElement | undefined;
let shown = false;

/** No class of the page's: rules ask the whole frame for those, and it would be styled anew under the finger. */
function show(on: boolean): void {
  if (on === shown) return;
  shown = on;
  $('k27top')?.toggleAttribute('data-far', on);
}

const button = (): Html =>
  html`<button id="k27top" aria-label="Back to top" ${tap('k27Up')}>${ki('up')}Top</button>`;

/** Scrolls the list back to its beginning. */
export const k27Up = (): void => list?.scrollTo({ top: 0, behavior: 'smooth' });

/** A list that was left or drawn down takes the button along. */
const left = new IntersectionObserver(
  seen => {
    if (seen.some(({ target, intersectionRatio }) => target === list && intersectionRatio < 0.5)) show(false);
  },
  // A half-drawn panel is below the half already when it is left.
  { threshold: [0, 0.5] },
);

const known = new WeakSet<HTMLElement>();

/** Gives the button to a list that scrolls; once is enough. */
export function k27TopBtn(scroller: HTMLElement | null): void {
  if (!scroller || known.has(scroller)) return;
  known.add(scroller);
  if (!$('k27top')) insert($('frame')!, 'append', button());
  left.observe(scroller);
  let looking = false;
  const look = (): void => {
    looking = false;
    list = scroller;
    show(scroller.scrollTop > FAR);
  };
  const scrolled = (): void => {
    if (looking) return;
    looking = true;
    setTimeout(look, PAUSE);
  };
  scroller.addEventListener('scroll', scrolled, { passive: true });
}

/** The lists that are always there; beside the map the whole panel scrolls. */
export function startTop(): void {
  for (const id of ['xsBody', 'xs', 'v-gundua', 'v-jamii', 'v-trips']) k27TopBtn($(id));
}
