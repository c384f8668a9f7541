import { type Html, html, label } from '../../shell/markup';
import type { Word } from '../../words';
import type { Space, TeamPromotion } from '../types';

/** Where adverts can be put. Two spaces show nowhere now; adverts that were kept still name them. */
const V345_SPACES: Record<Space, [name: Word, where: Word]> = {
  top: ['Explore banner', 'The moving banner at the end of Explore'],
  cat: ['Category strip', 'Not shown in the app now'],
  plan: ['Plan my day', 'The wide space on Plan my day, with video'],
  end: ['End of Explore', 'Not shown in the app now'],
};

export const V345_CATS: Record<string, Word> = {
  '': 'Every category',
  boats: 'Boats',
  stay: 'Stays',
  shop: 'Shop Zandrel',
  exp: 'Things to do',
  her: 'History of Zandrel',
  svc: 'Services',
  mkt: 'Markets',
  prop: 'Property',
  bsale: 'Boats & parts',
  farm: 'Farm & mainland',
  grp: 'Groups',
};

export const SPACES = Object.entries(V345_SPACES) as [Space, [name: Word, where: Word]][];

export const isIn = (places: string[], space: Space): boolean =>
  places.some(place => place === space || place.startsWith(`${space}:`));

/** The category of a place such as "cat:boats"; empty for all. */
export const categoryIn = (places: string[]): string =>
  places.find(place => place.startsWith('cat:'))?.slice(4) ?? '';

function placeName(place: string): Html {
  const [space = '', category = ''] = place.split(':');
  const name = V345_SPACES[space as Space]?.[0];
  const of = V345_CATS[category];
  return html`${name ? label(name) : space}${category && html` · ${of ? label(of) : category}`}`;
}

/** Where an advert shows, in words. */
export const v345Where = ({ places }: Pick<TeamPromotion, 'places'>): Html =>
  places.length
    ? html`${places.map((place, i) => html`${i > 0 && ', '}${placeName(place)}`)}`
    : html`Every space`;

export const v345Name = ({ name, title, id }: Pick<TeamPromotion, 'name' | 'title' | 'id'>): Html =>
  name || title ? html`${name || title}` : html`Advert ${id}`;
