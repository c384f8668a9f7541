import './flying-heart.css';
import { ki } from '../../shell/icons/icons';
import { html } from '../../shell/markup';
import { insert } from '../../shell/page';

const FLIGHT = 800;

/** A large heart that grows and flies up from a point of the screen. */
export function flyHeart(x: number, y: number): void {
  const heart = insert(
    document.body,
    'append',
    html`<i class="k37h" aria-hidden="true" style="left:${Math.round(x)}px;top:${Math.round(y)}px">${ki('heart')}</i>`,
  );
  setTimeout(() => heart.remove(), FLIGHT);
}
