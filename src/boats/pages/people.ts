import type { Sailor } from './types';
import './people.css';
import { starText } from '../../places/card/stars';
import { img } from '../../server/requests/api';
import { type Html, html } from '../../shell/markup';
import type { Rating } from '../types';

/** The rating with the number of reviews; who has none is new. */
export const v327Stars = (rating?: Rating | null): Html =>
  rating?.stars
    ? html`<span class="bp-stars">${starText(rating.stars)}${
        rating.reviews !== undefined && html`<small> (${rating.reviews})</small>`
      }</span>`
    : html`<span class="bp-new">New</span>`;

/** Somebody's round picture, so many pixels wide; without a photo the first letter of the name. */
export const v327Av = ({ name, photo }: Partial<Sailor>, size: number): Html =>
  html`<i class="bp-av" style="--av:${size}px">${(name?.trim()[0] ?? '?').toUpperCase()}${
    photo && html`<img src="${img(photo)}" alt="" data-lost="remove">`
  }</i>`;

export const firstName = (name: string): string => name.trim().split(/\s+/)[0]!;

/** A name with its stars, which never stand alone on the next line. */
export const withStars = (name: string, rating?: Rating): string =>
  rating?.stars ? `${name} ${starText(rating.stars).replace(' ', '\u00a0')}` : name;
