import { guard } from './fault';

/** True when the system asks for reduced motion. */
export const k22Calm = (): boolean => matchMedia('(prefers-reduced-motion: reduce)').matches;

/** A haptic tick, only when the system allows motion and the phone can vibrate. */
export function k22Tick(ms = 8): void {
  if (!k22Calm()) guard('vibrate', () => navigator.vibrate?.(ms));
}

let wide: MediaQueryList | undefined;

/** From 900 px the map stays beside the other views and sheets are centred panels. */
export function xIsWide(): boolean {
  wide ??= matchMedia('(min-width: 900px)');
  return wide.matches;
}

let desk: MediaQueryList | undefined;

/** On a computer with room the app is a web site: a bar on top, and wide pages beside the map. */
export function onDesk(): boolean {
  desk ??= matchMedia('(min-width: 1000px)');
  return desk.matches && document.documentElement.classList.contains('qz-desk');
}
