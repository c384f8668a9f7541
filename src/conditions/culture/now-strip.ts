import { smallPhoto } from '../../shell/storage/light-copies';
import './festival.css';
import { img } from '../../server/requests/api';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, draw, insert } from '../../shell/page';
import { festivalCard, funFestCheck } from './festival';
import { FUN } from './state';
import { funStoriesLoad } from './stories';
import type { BizStory } from './types';

/** Over the sections of the explore sheet: what is celebrated today, and what businesses have posted. */

/** The first two words of a name; a sign in place of the second says nothing. */
const inShort = (name: string): string => name.split(' ').slice(0, 2).join(' ').replace(/ \W$/, '');

const circle = ({ logo, name, items }: BizStory, index: number): Html =>
  html`<button ${tap('funStory', index)}><img src="${img(smallPhoto(logo || items.at(-1)!.photo))}" alt="" loading="lazy" data-lost="remove"><span>${inShort(name)}</span></button>`;

const stories = (): Html | false =>
  FUN.stories.length > 0 &&
  html`<div class="cu-stories hscroll" aria-label="Stories">${FUN.stories.map(circle)}</div>`;

let shown = '';

/** Draws it anew where something has changed. */
export function drawStrip(): void {
  const first = $('v45-now');
  if (!first) return;
  const strip = $('cuNow') ?? insert(first, 'before', html`<section id="cuNow"></section>`);
  const markup = html`${festivalCard()}${stories()}`;
  if (markup.text !== shown || !strip.childElementCount) draw(strip, markup);
  shown = markup.text;
}

/** Called each time the sections are drawn. */
export function nowStrip(): void {
  funFestCheck();
  void funStoriesLoad();
  drawStrip();
}
