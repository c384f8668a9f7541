import { $ } from '../../shell/page';
import { MC } from '../mc';
import { picture } from '../tiles/picture';

/** Whatever the next view still lacks, the old one is gone after so long, ms. */
const PATIENCE = 400;

/** Lays a copy of what the map shows over it; it fades away as soon as the next view has a picture. */
export function fadeFromHere(): void {
  const { left, top, width, height } = $('mapwrap')!.getBoundingClientRect();
  const copy = document.createElement('canvas');
  copy.className = 'mapfade';
  copy.setAttribute('aria-hidden', 'true');
  copy.style.background = MC.sea;
  Object.assign(copy, { width, height });
  const g = copy.getContext('2d')!;
  for (const shown of $('mapmove')!.querySelectorAll('canvas')) {
    if (shown.style.visibility === 'hidden') continue;
    const at = shown.getBoundingClientRect();
    g.drawImage(shown, at.left - left, at.top - top, at.width, at.height);
  }
  $('mapmove')!.after(copy);
  copy.addEventListener('animationend', () => copy.remove());
  const began = performance.now();
  const look = (): void => {
    const drawn = MC.drawnAt > began && picture?.blank === false;
    if (drawn || performance.now() - began > PATIENCE) copy.classList.add('going');
    else requestAnimationFrame(look);
  };
  look();
}
