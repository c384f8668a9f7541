import './flying-heart.css';
import { ki } from '../../shell/icons/icons';
import { html } from '../../shell/markup';
import { insert } from '../../shell/page';

const FLIGHT = 800;

/** A large heart that grows and flies up over a picture, from a point of the screen. */
export function flyHeart(over: Element, x: number, y: number): void {
  const { left, top } = over.getBoundingClientRect();
  const heart = insert(
    over,
    'append',
    html`<i class="k37h" aria-hidden="true" style="left:${Math.round(x - left)}px;top:${Math.round(y - top)}px">${ki('heart')}</i>`,
  );
  setTimeout(() => heart.remove(), FLIGHT);
}
