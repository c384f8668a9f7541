import './old-stands.css';
import { emblem, type Html, html } from '../../shell/markup';
import { img } from '../requests/api';
import type { CheckedChange } from '../types';

/** Of what the team had checked and somebody has changed, guests read the old until the team has looked again. */
export const oldStands = (changes: readonly CheckedChange[] = []): Html | false =>
  changes.length > 0 &&
  html`<p class="mut">The team looks at what you changed first. Until then guests read the old. ${oldAndNew(changes)}</p>`;

/** In words; `faces` shows the pictures to whoever compares them. */
export function oldAndNew(changes: readonly CheckedChange[] = []): Html | false {
  const words = changes.filter(({ picture }) => !picture);
  return (
    words.length > 0 &&
    html`${words.map(({ was, now }) => html`<b><bdi>${was || '–'}</bdi> → <bdi>${now || '–'}</bdi></b> `)}`
  );
}

const face = (path: string): Html =>
  html`<span class="of-f">${emblem('🧑')}${path && html`<img src="${img(path)}" alt="">`}</span>`;

export const faces = (changes: readonly CheckedChange[] = []): Html[] =>
  changes.filter(({ picture }) => picture).map(({ was, now }) => html`${face(was)} → ${face(now)}`);
