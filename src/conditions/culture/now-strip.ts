import { smallPhoto } from '../../shell/storage/light-copies';
import './festival.css';
import { img } from '../../server/requests/api';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, draw, insert } from '../../shell/page';
import { funStoriesLoad, storiesAwaited } from '../shop-pictures/stories';
import { festivalCard, funFestCheck } from './festival';
import { FUN } from './state';
import type { BizStory } from './types';

/** Over the sections of the explore sheet: what is celebrated today, and what businesses have posted. */

/** So many words of a name; a sign in place of the last one says nothing. */
const inShort = (name: string, words: number): string =>
  name.split(' ').slice(0, words).join(' ').replace(/ \W$/, '');

const face = (photo: string, name: string): Html =>
  html`<img src="${img(smallPhoto(photo))}" alt="" loading="lazy" data-lost="remove" data-of="${name}">`;

const awaited = (): Html =>
  html`<div class="cu-stories hscroll" aria-hidden="true">${[1, 2, 3, 4].map(
    () => html`<button disabled><i></i><span></span></button>`,
  )}</div>`;

/** The businesses that have posted something, one circle each. */
const circles = (inside: (story: BizStory) => Html, words: number): Html | false => {
  if (!FUN.stories.length) return storiesAwaited() && awaited();
  return html`<div class="cu-stories hscroll" role="group" aria-label="Stories">${FUN.stories.map(
    (story, index) =>
      html`<button ${tap('funStory', index)}>${inside(story)}<span>${inShort(story.name, words)}</span></button>`,
  )}</div>`;
};

const v31Tray = (): Html | false =>
  circles(({ logo, name }) => (logo ? face(logo, name) : html`<i aria-hidden="true">${name[0]}</i>`), 1);

/** They stand on Discover too, over its tags. */
export function onDiscover<B extends { name: string; markup: Html }>(blocks: B[]): B[] {
  void funStoriesLoad();
  const tray = { name: 'stories', markup: html`<div id="v31Tray">${v31Tray()}</div>` } as B;
  return blocks.toSpliced(
    blocks.findIndex(({ name }) => name === 'tags'),
    0,
    tray,
  );
}

let shown = '';

/** Draws them anew where something has changed. */
export function drawStrip(): void {
  draw($('v31Tray'), html`${v31Tray()}`);
  const first = $('v45-now');
  if (!first) return;
  const strip = $('cuNow') ?? insert(first, 'before', html`<section id="cuNow"></section>`);
  const markup = html`${festivalCard()}${circles(({ logo, name, items }) => face(logo || items.at(-1)!.photo, name), 2)}`;
  if (markup.text !== shown || !strip.childElementCount) draw(strip, markup);
  shown = markup.text;
}

/** Called each time the sections are drawn. */
export function nowStrip(): void {
  funFestCheck();
  void funStoriesLoad();
  drawStrip();
}
