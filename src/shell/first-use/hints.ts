import './first-use.css';
import { coverLower, openOverlays } from '../back/overlays';
import { XS } from '../explore/explore-state';
import { ki } from '../icons/icons';
import { type Html, html } from '../markup';
import { $, insert } from '../page';
import { anySheet } from '../sheets/sheets';
import { S } from '../state';

/** Hints come by themselves: one at a time, and only to somebody who looks at the plain map. */

const HINTS = '#k26tr0, #k37left, .k29ask, #newBuild';

export const hintShows = (): boolean => document.querySelector(HINTS) !== null;

export const onPlainMap = (): boolean =>
  S.tab === 'ramani' && XS.mode === 'home' && !anySheet() && !openOverlays().length;

export const mayHint = (): boolean => onPlainMap() && !hintShows();

/** A hint over the foot of the screen, until it is followed or closed. */
export function footHint(id: string, icon: string, text: Html, close: Html): HTMLElement {
  const hint = insert(
    $('frame')!,
    'append',
    html`<aside id="${id}" class="foot-hint">${ki(icon)}${text}<button class="x-ib" aria-label="Close" ${close}>${ki('close')}</button></aside>`,
  );
  // A sheet may have opened meanwhile.
  coverLower();
  return hint;
}
