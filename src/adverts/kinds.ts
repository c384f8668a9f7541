import type { Movement, Scene, Space } from './types';

/** What promotions may say of themselves; the town's server asks the same lists. */

export const MOVEMENTS: readonly Movement[] = ['scene', 'photo', 'video', 'offer'];

export const SCENE_KEYS: readonly Scene[] = [
  'dhow',
  'boat',
  'food',
  'palms',
  'stay',
  'shop',
  'plane',
  'fish',
  'lantern',
];

export const SPACE_KEYS: readonly Space[] = ['top', 'plan'];

/** What a tap can open: an event, a listing, a business, a web page, or one of the app's screens. */
export const ADVERT_ACTION = /^(event:\d+|item:\d+|shop:[\w-]+|url:https?:\/\/\S+|app:\w+)$/i;

export const COLOUR = /^#[\da-f]{6}$/i;
