import './portrait.css';
import { type Html, html } from '../../../shell/markup';
import { actorArt } from '../art/actor-art';
import { countOf, kindOf } from '../kinds';
import type { Actor } from '../types';

/** A figure as the picture of its card: where it walks or swims, from near by. */
export function portrait(actor: Actor): Html {
  const half = countOf(actor) > 1 ? 160 : 110;
  const { water } = kindOf(actor);
  return html`<div class="ac-port no-ki ${water && 'sea'}"><svg viewBox="${-half} -125 ${2 * half} ${water ? 190 : 150}" aria-hidden="true"><ellipse rx="24" ry="6" opacity="0.16" />${actorArt(
    actor,
    true,
  )}</svg></div>`;
}
