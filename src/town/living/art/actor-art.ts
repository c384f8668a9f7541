import type { Html } from '../../../shell/markup';
import { countOf, kindOf } from '../kinds';
import type { Actor } from '../types';
import { avatarArt } from './avatar';
import { DRAWINGS } from './drawings';
import { groupArt } from './groups';

/** The drawing of a figure: 100 units to the height of its kind, its feet or its water line at (0, 0). */
export function actorArt(actor: Pick<Actor, 'kind' | 'group' | 'avatar'>, detail: boolean): Html {
  if (actor.kind === 'avatar') return avatarArt(actor.avatar, detail);
  const drawn = countOf(actor) > 1 ? undefined : DRAWINGS[kindOf(actor).art];
  return drawn ? drawn.still(detail) : groupArt(actor.kind, countOf(actor), detail);
}

/** The same figure seen from near by, where people walk and sails fill. */
export function actorArtAnim(actor: Pick<Actor, 'kind' | 'group' | 'avatar'>): Html {
  const moving = actor.kind !== 'avatar' && countOf(actor) === 1 && DRAWINGS[kindOf(actor).art]?.moving;
  return moving ? moving() : actorArt(actor, true);
}
