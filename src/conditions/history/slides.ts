/*
 * Shows the pictures of one entry in a second sheet, as a row that scrolls sideways with a dot for
 * each picture. The scroll position is the only record of which picture is on; the dots are worked
 * out from it each time. This relies on each picture being as wide as the row.
 */
import { v334Pic } from '../../places/heritage/pictures';
import { type Html, html } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { openSheet, panelOf } from '../../shell/sheets/sheets';
import { k36By, picturesOf } from './entries';
import type { HistoryPhoto } from './types';

/** The pictures of an entry, large, one beside the other. */

const slide = ({ f, c, cap }: HistoryPhoto): Html =>
  html`<figure><img src="${v334Pic({ f })}" alt="${cap}" loading="lazy" data-lost="remove"><figcaption>${cap && html`<b>${cap}</b>`}${
    c && html`<small>${c}</small>`
  }</figcaption></figure>`;

/**
 * The start is an index from zero.
 */
export function k36Slides(slug: string, start = 0): void {
  const entry = k36By(slug);
  const pictures = entry ? picturesOf(entry) : [];
  // With nothing to show, the tap leads to the text of the entry instead of an empty sheet.
  if (!entry || !pictures.length) return void run(call('k36Reel', slug));
  openSheet(
    html`<article class="k36-slides"><h2>${entry.title}</h2><button class="x-ib" aria-label="Close" ${tap(
      'closeSheet',
      'sheet2',
    )}>✕</button><div class="hscroll" tabindex="0">${pictures.map(slide)}</div>${
      pictures.length > 1 &&
      html`<p class="k36-dots" aria-hidden="true">${pictures.map(() => html`<i></i>`)}</p>`
    }<footer><span>${entry.label}</span><button class="link" ${tap(
      call('closeSheet', 'sheet2'),
      call('k36Reel', slug),
    )}>More details ›</button></footer></article>`,
    'sheet2',
  );
  const pager = panelOf('sheet2')!.querySelector<HTMLElement>('.hscroll')!;
  // In a row 390 pixels wide, start 2 scrolls to 780. The width can be measured only now that the
  // sheet is open.
  pager.scrollLeft = start * pager.clientWidth;
  pager.onscroll = () => light(pager);
  // Starting at the first picture moves nothing and so fires no scroll event; its dot has to be
  // lit here.
  light(pager);
}

/** Lights the dot of the picture that shows. */
function light(pager: HTMLElement): void {
  // Rounding switches dots halfway: at width 390, a scroll of 150 is still picture 0 and 200 is
  // already picture 1. A single picture has no dots, and the loop does nothing.
  const at = Math.round(pager.scrollLeft / pager.clientWidth);
  const dots = pager.parentElement!.querySelectorAll('.k36-dots i');
  for (const [index, dot] of dots.entries()) dot.classList.toggle('on', index === at);
}
