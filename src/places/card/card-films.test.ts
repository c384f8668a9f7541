/*
 * Draws three cards at different heights of one view, runs v327Pick under changed settings and
 * reads from the page which films exist and play. The steps share that page, so each expectation
 * builds on the films made before it.
 */
import { expect, test } from 'vitest';
import { openWith } from '../../../test/frame';
import { html } from '../../shell/markup';
import { draw } from '../../shell/page';
import { S } from '../../shell/state';
import { saverSet } from '../../shell/storage/data-saver';
import { connection } from '../../shell/storage/light-copies';
import { v327Pick } from './card-films';

await openWith();

test('of the cards on a page only the one seen best plays, and none while data is saved', () => {
  const card = (top: number) =>
    html`<button data-clip="/uploads/${top}.mp4" style="position:absolute;left:0;width:100px;height:100px;top:${top}px"><img alt=""></button>`;
  // Of their 100 pixels 50, 80 and 0 are in sight, and a card needs a share above 0.59 to play:
  // only the second has it.
  draw(
    document.getElementById('views'),
    html`<section class="view on" id="v-discover">${[innerHeight - 50, innerHeight - 80, innerHeight + 50].map(card)}</section>`,
  );
  S.tab = 'discover';
  const plays = (): (boolean | undefined)[] =>
    [...document.querySelectorAll('[data-clip]')].map(one => {
      const film = one.querySelector('video');
      // Undefined is a card without a film, false one whose film is made but paused.
      return film ? !film.paused : undefined;
    });
  saverSet('on');
  v327Pick();
  expect(plays()).toEqual([undefined, undefined, undefined]);
  saverSet('off');
  Object.defineProperty(connection, 'type', { value: 'wifi' });
  v327Pick();
  // The first one gets ready; the third is out of sight.
  expect(plays()).toEqual([false, true, undefined]);
  S.tab = 'reels';
  v327Pick();
  expect(plays()).toEqual([false, false, undefined]);
});
