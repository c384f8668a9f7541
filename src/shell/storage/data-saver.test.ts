/*
 * Checks how lighter copies stand in for photos and films, on the test's own document and the one
 * connection object that `light-copies` took at import. A case first makes that object report
 * something, then sets the saver or asks for an address. What it reports stays for later tests,
 * while the saver is turned off after each.
 */
import { afterEach, expect, test } from 'vitest';
import { dropLostPicture } from '../lost-pictures';
import { html } from '../markup';
import { draw } from '../page';
import { saverOn, saverSet } from './data-saver';
import { QZVid, smallPhoto, wholePhoto } from './light-copies';

const connection = (navigator as { connection?: object }).connection!;
const pretend = (told: object): void => {
  // Configurable, so that the next case can define the same name again; otherwise another value
  // would throw.
  for (const [name, value] of Object.entries(told))
    Object.defineProperty(connection, name, { value, configurable: true });
};
afterEach(() => saverSet('off'));

test.each([
  [{ effectiveType: 'slow-2g', saveData: false }, true],
  [{ effectiveType: '2g', saveData: false }, true],
  [{ effectiveType: '3g', saveData: false }, false],
  [{ effectiveType: '4g', saveData: true }, true],
])('on a connection %o automatic saves data: %s', (told, saves) => {
  pretend(told);
  saverSet('auto');
  expect(saverOn()).toBe(saves);
});

test('photos get small and films rest, whether they were there before or come later', async () => {
  // `a_m` loses its `_m` and then becomes `a_t`, `b_t` is small already, and `/img/` has no small
  // copies.
  const media = html`<img src="/uploads/a_m.jpg"><img src="/uploads/b_t.jpg"><img src="/img/c.jpg"><video autoplay></video>`;
  const seen = () => [
    ...[...document.querySelectorAll('img')].map(photo => photo.getAttribute('src')),
    document.querySelector('video')!.autoplay,
  ];
  draw(document.body, media);
  saverSet('on');
  expect(seen()).toEqual(['/uploads/a_t.jpg', '/uploads/b_t.jpg', '/img/c.jpg', false]);
  draw(document.body, html`<p>${media}</p>`);
  // The observer reports in a microtask, so one must pass before new elements are light;
  // `saverSet` treats those already there at once.
  await Promise.resolve();
  expect(seen()).toEqual(['/uploads/a_t.jpg', '/uploads/b_t.jpg', '/img/c.jpg', false]);
  saverSet('off');
  draw(document.body, media);
  await Promise.resolve();
  expect(seen()).toEqual(['/uploads/a_m.jpg', '/uploads/b_t.jpg', '/img/c.jpg', true]);
});

test.each([
  ['/uploads/a.jpg', '/uploads/a_t.jpg'],
  ['/uploads/b.jpeg', '/uploads/b_t.jpg#jpeg'],
  ['/media/rooms/c.jpg', '/media/rooms/c_t.jpg'],
  ['/img/c.jpg', '/img/c.jpg'],
  ['https://elsewhere.example/c.jpg', 'https://elsewhere.example/c.jpg'],
])('%s has the small copy %s, which leads back to it', (photo, small) => {
  expect([smallPhoto(photo), smallPhoto(small), wholePhoto(small)]).toEqual([small, small, photo]);
});

test('a slow line gets the light copy of a film; where there is none the whole film plays, from then on at once', () => {
  pretend({ type: undefined, effectiveType: '3g', downlink: 1 });
  const film = `${location.origin}/t/x/uploads/a.MOV`;
  expect(['/uploads/b.mp4', '/uploads/b_l.mp4', '/img/c.mp4'].map(QZVid)).toEqual([
    '/uploads/b_l.mp4',
    '/uploads/b_l.mp4',
    '/img/c.mp4',
  ]);
  const video = document.createElement('video');
  video.src = QZVid(film);
  expect(video.src).toMatch(/a_l\.mp4$/);
  dropLostPicture({ target: video } as unknown as Event);
  // The ending `_l.mp4` no longer tells that the whole film is a `.MOV`: it is found by the full
  // address that `QZVid` noted.
  expect([video.src, QZVid(film)]).toEqual([film, film]);
  pretend({ effectiveType: '4g', downlink: 10 });
  expect(QZVid('/uploads/b.mp4')).toBe('/uploads/b.mp4');
});
