import { syncHistory } from '../../shell/back/history';
import { now } from '../../shell/clock';
import { $ } from '../../shell/page';
import type { TabId } from '../../shell/state';
import type { PageCheck } from '../types';
import type { PopCardData } from './pop-data';

/** Which card is open over the map, and how it closes. */

export interface OpenCard {
  kind: string;
  id: string;
  d: PopCardData;
  /** All that it has is shown, not only the first. */
  all?: boolean;
  /** The slide that a link names, until its pictures have come. */
  linked?: number;
  /** The slide that showed when it was left, until those of the others stand there again. */
  leftAt?: number;
  /** How complete its page is, for whoever looks after it. */
  check?: PageCheck;
}

/** The card that opens over the map. */
export const K30 = {
  /** The open card; kept after it closes until the next one opens. */
  pop: null as OpenCard | null,
  popAt: 0,
  /** The card that a full page was opened from, and on which tab: back returns to it. */
  left: null as (OpenCard & { tab: TabId }) | null,
  /** The picture that a link names, counted from 1: the next card begins with it. */
  picture: 0,
  /** The list card under the last finger. */
  from: null as Element | null,
  /** The one that has opened the card: its neighbours follow. */
  listed: null as Element | null,
  /** The next card comes in from the right (1) or from the left (-1). */
  slide: 0 as -1 | 0 | 1,
  /** The first screen stands. */
  soon: false,
};

/** What features put on the card comes with the first one, or once the first screen stands: no other tap waits for it. */
export const cardSoon = (): boolean => K30.soon || K30.pop !== null;

/** The business that the card belongs to: whose listing it is, or the business itself. */
export const shopOf = ({ kind, id, d }: OpenCard): string =>
  kind === 'shop' ? id : (d.it?.shop?.slug ?? '');

/** Where the keyboard was before the card took it. */
let cameFrom: HTMLElement | null = null;

/** The keyboard goes to the card once it is seen: on a slow phone closing off the whole page takes a while. */
export function takeOver(layer: HTMLElement): void {
  if ($('k30pk') !== layer) return;
  cameFrom ??= document.activeElement as HTMLElement;
  $('frame')?.toggleAttribute('inert', true);
  layer.querySelector<HTMLElement>('.k30pc')!.focus({ preventScroll: true });
}

/** The tail of the tap that opened the card must not close it. */
const TAIL = 450;

export function closeBeside({ target, currentTarget }: Event): void {
  if (target === currentTarget && now() - K30.popAt > TAIL) k30PopClose();
}

/** Closes the card over the map. */
export function k30PopClose(): void {
  const layer = $('k30pk');
  if (!layer) return;
  leave();
  $('frame')?.removeAttribute('inert');
  cameFrom?.focus({ preventScroll: true });
  cameFrom = null;
  syncHistory();
}

const FADE = 220;

/** The card makes way: another one takes its place at once, else it fades out, and nothing reaches it any more. */
export function leave(): void {
  const layer = $('k30pk');
  if (!layer) return;
  for (const video of layer.querySelectorAll('video')) {
    video.pause();
    video.removeAttribute('src');
    video.load();
  }
  layer.removeAttribute('id');
  layer.inert = true;
  layer.classList.add('off');
  setTimeout(() => layer.remove(), K30.slide ? 0 : FADE);
}
