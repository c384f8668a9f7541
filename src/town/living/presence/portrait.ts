import { type Html, html } from '../../../shell/markup';
import { avatarArt } from '../art/avatar';
import type { AvatarLook } from '../types';

/** Somebody's figure from near by. */
export const portrait = (look: AvatarLook): Html =>
  html`<svg viewBox="-30 -100 60 104" aria-hidden="true">${avatarArt(look, true)}</svg>`;
