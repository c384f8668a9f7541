/*
 * Moves a screen down with the finger while a tip tells whether letting go is enough; the release
 * clears both and goes back only if the pull works.
 */
import { qzBack } from '../back/back';
import { html } from '../markup';
import { k22Tick } from '../motion';
import { $, insert, redraw } from '../page';
import type { Pull } from './pull';

/** A category page, the day wizard and the search are left by pulling them down. */

const FAR = 120;
const MOST = 150;

function tip(ready: boolean): void {
  const pill = $('k24pull') ?? insert($('frame')!, 'append', html`<p id="k24pull"></p>`);
  redraw(
    pill,
    ready
      ? html`<p id="k24pull" class="rdy">Let go to go back</p>`
      : html`<p id="k24pull">Pull down to go back</p>`,
  );
}

export const pullBack: Pull = {
  screens: { 'v-k11h': '.k11page:last-child .k11body', 'v-k12p': '#v-k12p', xsrch: '#xqRes' },
  far: FAR,
  follow(screen, down) {
    // At half the finger's way the screen has moved 60 px at FAR, and stops at 150 after 300.
    screen.style.transform = `translateY(${Math.min(MOST, down / 2)}px)`;
    tip(down > FAR);
  },
  end(screen, works) {
    // Read before it is cleared, as the way back starts from there.
    const from = screen.style.transform;
    screen.style.transform = '';
    $('k24pull')?.remove();
    screen.animate({ transform: [from, 'none'] }, { duration: 180, easing: 'ease-out' });
    if (!works) return;
    k22Tick(10);
    qzBack();
  },
};
