import { type Html, html, label } from '../../shell/markup';
import type { Word } from '../../words';
import { SPACE_KEYS } from '../kinds';
import type { Space, TeamPromotion } from '../types';

/** Where adverts can be put. */
export const V345_SPACES: Record<Space, [name: Word, where: Word]> = {
  top: ['Explore banner', 'The moving banner at the end of Explore'],
  plan: ['Plan my day', 'The wide space on Plan my day, with video'],
};

/** The spaces where an advert shows; those that are no more are still named by adverts that were kept. */
export const spacesOf = ({ places }: Pick<TeamPromotion, 'places'>): readonly Space[] =>
  places.length ? SPACE_KEYS.filter(key => places.includes(key)) : SPACE_KEYS;

/** The same in words. */
export function v345Where(one: Pick<TeamPromotion, 'places'>): Html {
  const names = spacesOf(one).map(key => label(V345_SPACES[key][0]));
  if (!one.places.length) return html`Every space`;
  return names.length ? html`${names.map((name, i) => html`${i > 0 && ', '}${name}`)}` : html`None`;
}

export const v345Name = ({ name, title, id }: Pick<TeamPromotion, 'name' | 'title' | 'id'>): Html =>
  name || title ? html`${name || title}` : html`Advert ${id}`;
