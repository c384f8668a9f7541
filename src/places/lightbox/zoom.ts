import { steady } from '../../shell/clock';

/** Two fingers look closer, a double tap too, and then one finger moves the picture. */

const CLOSEST = 4;
const DOUBLE = 2.2;
/** Two taps so near to each other are one, ms. */
const TOGETHER = 280;
/** From here on a picture counts as enlarged; what is let go below `SNAP` goes back whole. */
const ENLARGED = 1.02;
const SNAP = 1.05;

interface View {
  scale: number;
  x: number;
  y: number;
}

const WHOLE: Readonly<View> = { scale: 1, x: 0, y: 0 };

const apart = ([a, b]: TouchList | readonly Touch[]): number =>
  Math.hypot(a!.clientX - b!.clientX, a!.clientY - b!.clientY);

export function v331Zoom(strip: HTMLElement): void {
  let view = { ...WHOLE };
  let pinch: { apart: number; scale: number } | undefined;
  let from: { x: number; y: number } | undefined;
  let tapped = -Infinity;

  const show = (picture: HTMLElement | null, to: View): void => {
    view = { ...to };
    const large = view.scale > ENLARGED;
    if (picture)
      picture.style.transform = large ? `translate(${view.x}px, ${view.y}px) scale(${view.scale})` : '';
    strip.classList.toggle('large', large);
  };
  const pictureOf = ({ target }: Event): HTMLElement | null =>
    (target as Element).closest('figure')?.querySelector('img') ?? null;
  const toggle = (event: Event): void =>
    show(pictureOf(event), view.scale > ENLARGED ? WHOLE : { ...WHOLE, scale: DOUBLE });

  strip.addEventListener(
    'touchstart',
    event => {
      const { touches } = event;
      if (touches.length === 2) {
        pinch = { apart: apart(touches), scale: view.scale };
        return;
      }
      from = { x: touches[0]!.clientX - view.x, y: touches[0]!.clientY - view.y };
      if (steady() - tapped < TOGETHER) {
        toggle(event);
        tapped = 0;
        // Else the browser makes a double click of them, and the picture would go back at once.
        event.preventDefault();
      } else tapped = steady();
    },
    { passive: false },
  );
  strip.addEventListener(
    'touchmove',
    event => {
      const { touches } = event;
      if (pinch && touches.length === 2) {
        const scale = (pinch.scale * apart(touches)) / pinch.apart;
        show(pictureOf(event), { ...view, scale: Math.min(CLOSEST, Math.max(1, scale)) });
      } else if (from && view.scale > ENLARGED)
        show(pictureOf(event), {
          ...view,
          x: touches[0]!.clientX - from.x,
          y: touches[0]!.clientY - from.y,
        });
      else return;
      event.preventDefault();
    },
    { passive: false },
  );
  strip.addEventListener('touchend', event => {
    pinch = undefined;
    from = undefined;
    if (view.scale < SNAP) show(pictureOf(event), WHOLE);
  });
  strip.addEventListener('dblclick', toggle);
}
