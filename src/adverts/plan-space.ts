/*
 * Draws one advert out of those for the plan space and lets two arrows step through them.
 * planAdvert puts the advert after the markup it is given; space picks the entry at the shared
 * `turn`, counts a view if it is a promotion, and builds the section. v345PlanAd moves `turn` and
 * redraws that section in place, which counts a view of the new entry too.
 */
import './plan-space.css';
import { type Html, html, join, nothing } from '../shell/markup';
import { k22Calm } from '../shell/motion';
import { tap } from '../shell/operations-table';
import { $, redraw } from '../shell/page';
import { QZVid, v327Lite } from '../shell/storage/light-copies';
import { banner } from './banner/banner';
import { countView } from './counted';
import { entriesFor } from './entries';
import type { Entry } from './types';

/** The wide advert on the first screen of "Plan my day". */

/** Whose turn it is; it stays so while the page lives. */
let turn = 0;

/**
 * A film gives way to the picture when v327Lite or k22Calm holds, but without a picture it plays
 * even then.
 */
function media({ img = '', clip = '', ...entry }: Entry): Html {
  if (clip && !(img && (v327Lite() || k22Calm())))
    return html`<video src="${QZVid(clip)}" ${img && html`poster="${img}"`} muted loop playsinline autoplay preload="metadata"></video>`;
  if (img) return html`<img src="${img}" alt="" loading="lazy" data-lost="remove">`;
  return banner({ ...entry, anim: 'scene' });
}

const arrow = (by: 1 | -1): Html =>
  html`<button class="ad-a" aria-label="${by < 0 ? html`Previous advert` : html`Next advert`}" ${tap('v345PlanAd', by)}>${
    by < 0 ? '‹' : '›'
  }</button>`;

function space(): Html {
  const entries = entriesFor('plan');
  const entry = entries[turn % entries.length];
  if (!entry) return nothing;
  const { t, s, f, offer, cta, paid, pid } = entry;
  if (pid) countView(pid);
  return html`<section id="planAd"><div class="ad-m"><button aria-label="${t}" ${tap(f)}>${media(entry)}</button>${
    paid && html`<span class="kad-tag">Ad</span>`
  }${entries.length > 1 && [arrow(-1), arrow(1)]}</div><div class="ad-r"><p><b>${t}</b>${s && html`<small>${s}</small>`}${
    offer && html`<em>${offer}</em>`
  }</p><button class="btn gold" ${tap(f)}>${cta || html`Book now`}</button></div></section>`;
}

export const planAdvert = (before: Html): Html => join([before, space()]);

export function v345PlanAd(by: number): void {
  const count = entriesFor('plan').length;
  // Adding count keeps the remainder from going below zero: from 0 of 3, one step back is (0 - 1 +
  // 3) % 3 = 2, the last entry.
  turn = ((turn % count) + by + count) % count;
  redraw($('planAd'), space());
}
