import './hover-tip.css';
import { labelAt } from '../../../map/moving/hit-test';
import { html } from '../../../shell/markup';
import { $, draw, insert } from '../../../shell/page';
import { wholeText } from '../../../shell/text/words';
import { actorUnder } from '../layer/under';
import { actorById } from '../model/actors';
import type { Actor } from '../types';
import { subOf } from './about';

/** A mouse that rests on a figure is told who it is. */

/** How far from the pointer it stands, and how wide it gets, px. */
const [RIGHT, ABOVE, WIDTH] = [12, 10, 230];

export const hideTip = (): void => void $('actTip')?.toggleAttribute('hidden', true);

/** Who is under the pointer; pins, names and buttons lie above them. */
function under({ target }: Event, px: number, py: number): Actor | undefined {
  if ((target as Element).closest('.pin, button, a, #xTop') || labelAt(px, py)) return undefined;
  const id = actorUnder(px, py);
  return id === undefined ? undefined : actorById(id);
}

export function actorHover(event: PointerEvent): void {
  if (event.pointerType !== 'mouse') return;
  const map = $('mapwrap')!;
  const { left, top, width } = map.getBoundingClientRect();
  const [px, py] = [event.clientX - left, event.clientY - top];
  const actor = under(event, px, py);
  if (!actor) return hideTip();
  const tip = $('actTip') ?? insert(map, 'append', html`<div id="actTip" aria-hidden="true"></div>`);
  draw(
    tip,
    html`<b>${wholeText(actor.name)}</b><span>${subOf(actor)}</span>${
      actor.bag && html`<span>${'🎈'} ${wholeText(actor.bag.label)}</span>`
    }`,
  );
  tip.style.translate = `${Math.min(px + RIGHT, width - WIDTH)}px ${py - ABOVE}px`;
  tip.hidden = false;
}
