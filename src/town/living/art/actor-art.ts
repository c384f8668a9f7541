import './moving.css';
import { clamp } from '../../../map/units';
import { type Html, html } from '../../../shell/markup';
import { countOf, kindOf } from '../kinds';
import type { Actor } from '../types';
import { avatarArt } from './avatar';
import { DRAWINGS } from './drawings';
import { groupArt } from './groups';
import type { Drawn } from './pieces';
import { SCENES } from './scenes/scenes';
import { laApplyWind } from './wind';

type Seen = Pick<Actor, 'kind' | 'group' | 'avatar' | 'speed'>;

/** One drawing for the whole figure; a scene has all its people in it, however many belong to it. */
function alone(actor: Seen): Drawn | undefined {
  const { art } = kindOf(actor);
  return SCENES[art] ?? (actor.kind !== 'avatar' && countOf(actor) === 1 ? DRAWINGS[art] : undefined);
}

/** The drawing of a figure: 100 units to the height of its kind, its feet or its water line at (0, 0). */
export function actorArt(actor: Seen, detail: boolean): Html {
  if (actor.kind === 'avatar') return avatarArt(actor.avatar, detail);
  return alone(actor)?.still(detail) ?? groupArt(actor.kind, countOf(actor), detail);
}

/** So many metres are two steps. */
const STRIDE = 1.4;

/** One step to the left and one to the right, in seconds. */
const gait = (actor: Seen): number =>
  clamp(STRIDE / Math.max(0.3, (actor.speed ?? kindOf(actor).v) || 1), 0.35, 1.6);

/** The same figure from near by, where people walk, sails fill and a crowd sways. */
export function actorArtAnim(actor: Seen): Html {
  laApplyWind();
  const drawn = alone(actor);
  const art =
    actor.kind === 'avatar'
      ? html`<g class="bob">${avatarArt(actor.avatar, true)}</g>`
      : (drawn?.moving?.() ?? actorArt(actor, true));
  return html`<g class="alive ${!drawn && actor.kind !== 'avatar' && 'sway'}" style="--gait:${gait(actor).toFixed(2)}s">${art}</g>`;
}
