import { overlayOpen } from '../../shell/back/overlays';
import { $ } from '../../shell/page';
import { V36 } from '../state';
import type { ReelEntry } from '../types';

/** The reels on the screen: one page for each, in the order of the list. */

export const v36Open = (): boolean => overlayOpen('v30R');

export const pages = (): HTMLElement => $('v30RP')!;
export const pageAt = (k: number): HTMLElement | undefined => pages().children[k] as HTMLElement | undefined;

/** The page in view. */
export const shownPage = (): HTMLElement | undefined => (v36Open() ? pageAt(V36.cur) : undefined);

/** The place of a page in the list. */
export const placeOf = (page: HTMLElement): number => Number(page.dataset.k);
export const entryOf = (page: HTMLElement): ReelEntry => V36.flat[placeOf(page)]!;
