/*
 * Draws the circles' part of the community page and the two buttons that switch sides. What stands
 * there follows from K27: an open circle (`cf`) goes before the list (`jt`), and the list before
 * everything. Taps change K27 first and then call `renderJamii`, so the state must be complete
 * before the page is drawn.
 */
import './circles.css';
import { type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, draw, insert } from '../../shell/page';
import { V38_SK } from '../../shell/parts/skeleton';
import { serverText } from '../../shell/text/words';
import { go } from '../../shell/views/views';
import { renderJamii, showFeed, writeButton } from '../feed/feed';
import { K30 } from '../state';
import type { Circle, Circles } from '../types';
import { circleWith, k27CIc, k27Cir } from './load';
import { K27 } from './state';

/** The town's page has two sides: everything that is posted, and circles of people with one thing in common. */

const side = (jt: '' | 'c', name: Html): Html => {
  // An open circle belongs to the circles' side although `k27CirOpen` clears `jt`: with `cf` 7 the
  // button for 'c' is the pressed one.
  const on = jt === (K27.cf ? 'c' : K27.jt);
  return html`<button aria-pressed="${String(on)}" ${tap('chooseCommunitySide', jt)}>${name}</button>`;
};

const sides = (): Html =>
  html`<div class="seg ci-s" role="group" aria-label="Community">${side('', label('Explore'))}${side('c', html`Circles`)}</div>`;

/** An open circle, or the list of them, stands in place of everything; the way between them is always above. */
export function withCircles(next: () => void): void {
  // Looks among the circles already read. An id that is not there opens nothing, and the list or
  // everything is shown instead.
  const circle = circleWith(K27.cf);
  if (circle)
    return showFeed(
      html`${sides()}${k27CirHead(circle)}${writeButton(html`Write in this circle`, { circle: circle.id })}`,
    );
  if (K27.jt) return void drawList();
  // This has to draw before the query below, since the buttons are put into the page that it
  // leaves there.
  next();
  const page = document.querySelector('#jamiiBody > .k30cm');
  if (page) insert(page, 'prepend', sides());
}

// ---- the list ----

async function drawList(): Promise<void> {
  // No posts stand on this side, so the shared list of posts is emptied too.
  K30.list = [];
  const show = (below: Html): void => draw($('jamiiBody'), html`<div class="k30cm">${sides()}${below}</div>`);
  // Known circles show at once, even old ones; the skeleton is for the first read.
  show(K27.cir.circles.length ? list(K27.cir) : html`<div class="k30wt">${V38_SK}</div>`);
  const circles = await k27Cir();
  // During the wait somebody may have opened a circle or gone to the other side. Both clear `jt`,
  // and the late list must not be drawn over them.
  if (K27.jt) show(list(circles));
}

/**
 * No circles is taken as a failed read, because `k27Cir` passes no error on. Trying again does ask
 * anew: a failed read leaves `cirAt` as it was.
 */
const list = ({ circles, talk }: Circles): Html =>
  circles.length
    ? html`<p class="k30in">Read along, or write: there is nothing to join.</p>${
        talk.length > 0 &&
        html`<section class="ci-t"><h3>People are talking in</h3><div class="k30ca chip-row hscroll k22m">${talk.map(
          ({ id, name, posts }) =>
            html`<button ${tap('k27CirOpen', id)}>${serverText(name)} <small>${posts}</small></button>`,
        )}</div></section>`
      }<div class="x-card ci-l">${circles.map(row)}</div>`
    : html`<div class="k30ld"><p>The circles could not be loaded.</p><button class="btn" ${tap(
        'chooseCommunitySide',
        'c',
      )}>Try again</button></div>`;

const postsText = (count: number): Html => html`${count} [post|posts]`;

const row = (circle: Circle): Html =>
  html`<button class="x-row" ${tap('k27CirOpen', circle.id)}><span class="x-row-i">${k27CIc(circle)}</span><span class="x-row-t"><b>${serverText(
    circle.name,
  )}</b><small>${serverText(circle.about)}</small></span>${circle.posts > 0 && html`<small class="mut">${postsText(circle.posts)}</small>`}</button>`;

// ---- one circle ----

const k27CirHead = (circle: Circle): Html =>
  html`<header class="ci-h"><span>${k27CIc(circle)}</span><div><h2>${serverText(circle.name)}</h2><p class="mut">${serverText(
    circle.about,
  )}</p>${circle.first && html`<p class="mut">The team reads each post here before it shows.</p>`}</div></header>`;

// ---- ways between them ----

export async function k27CirOpen(id: number): Promise<void> {
  // A circle can be opened before the list was read; without this `withCircles` would not find it.
  if (!circleWith(id)) await k27Cir();
  Object.assign(K27, { cf: id, jt: '' });
  renderJamii();
  $('v-jamii')!.scrollTop = 0;
}

/**
 * `cf` must go back to 0 on both sides: an open circle wins over `jt`, and the buttons would
 * otherwise not lead out of it.
 */
export function chooseCommunitySide(jt: '' | 'c'): void {
  Object.assign(K27, { cf: 0, jt });
  renderJamii();
}

/** Opens the community. */
export const k27Jamii = (): void => go('jamii');
