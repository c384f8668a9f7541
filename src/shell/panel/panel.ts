import './panel.css';
import type { Word } from '../../words';
import { hideOverlay, overlayCloser, showOverlay } from '../back/overlays';
import { after, hookPoint } from '../hooks';
import { ki } from '../icons/icons';
import { type Html, html, label, nothing } from '../markup';
import { tap } from '../operations-table';
import { $, draw, insert } from '../page';
import { leaveOverlay } from '../sheets/unsent';

/** The one full-screen panel of the wizard and of the tools of businesses. */

/** Where the keyboard was before the panel took it. */
let from: HTMLElement | null = null;

const frame = (): Html =>
  html`<div id="qzw" role="dialog" aria-modal="true" aria-labelledby="qzwT" tabindex="-1"><header><button class="x-ib" aria-label="Close" ${tap('qzwClose')}>${ki(
    'close',
  )}</button><div><h2 id="qzwT"></h2><p id="qzwSt" role="status"></p></div></header><div id="qzwBar"><i></i></div><nav id="qzwTabs" class="hscroll chip-row" aria-label="Steps"></nav><div id="qzwB" tabindex="-1"></div><footer id="qzwF"></footer></div>`;

/** The panel goes, or makes way for another one. */
export const panelGoes = hookPoint('panelGoes', (panel: HTMLElement): void => panel.remove());

/** What becomes of what stands there unsaved once its person has said that they leave it. */
let leave: () => void;

/**
 * Shows a fresh panel in place of any other and gives its body; ✕ and back call `close`, and so does whatever else closes it.
 * Only its person throws away what stands there unsaved: `left` hears of that.
 */
export function qzwPanel(
  title: Word | Html,
  foot: Html,
  close: () => void,
  left: () => void = () => {},
): HTMLElement {
  leave = left;
  after('screenLeft', 'panel', (_, { id }) => {
    if (id === 'qzw') leave();
  });
  const old = $('qzw');
  if (old) panelGoes(old);
  else from = document.activeElement as HTMLElement | null;
  const panel = insert(document.body, 'append', frame());
  overlayCloser('qzw', close);
  showOverlay('qzw');
  panelTitle(label(title));
  draw($('qzwF'), foot);
  $('frame')!.inert = true;
  keepAbove();
  visualViewport?.addEventListener('resize', keepAbove);
  panel.focus({ preventScroll: true });
  return $('qzwB')!;
}

/** What a person does who closes it; false when it asked about something that was not sent. */
export const qzwClose = (): boolean => leaveOverlay('qzw');

export function removePanel(): void {
  visualViewport?.removeEventListener('resize', keepAbove);
  hideOverlay('qzw');
  const panel = $('qzw');
  if (panel) panelGoes(panel);
  $('frame')!.inert = false;
  from?.focus({ preventScroll: true });
}

/** Leaves the screen to the map for a while, and comes back. */
export function panelAside(aside: boolean): void {
  const panel = $('qzw');
  if (panel) panel.hidden = aside;
  $('frame')!.inert = panel !== null && !aside;
}

/** The panel ends above the phone's keyboard: neither the field nor the way on lies under it. */
function keepAbove(): void {
  const { height = innerHeight, scale = 1 } = visualViewport ?? {};
  const panel = $('qzw');
  if (!panel || scale !== 1) return;
  panel.style.setProperty('--room', `${height}px`);
  panel.classList.toggle('low', height < LOW);
  const field = document.activeElement;
  if (field?.matches('#qzwB :is(input, textarea)')) field.scrollIntoView({ block: 'nearest' });
}

/** With less room than this the keyboard is open, px. */
const LOW = 480;

export const panelTitle = (title: Html): void => draw($('qzwT'), title);

/** What the panel says about saving; an empty text says nothing. */
export function qzwStatus(text: Word | Html = nothing, isError = false): void {
  const line = $('qzwSt');
  draw(line, label(text));
  line?.classList.toggle('bad', isError);
}

/** Where a panel says why something was refused: `tell(error, panelError)`. */
export const panelError = (why: Html): void => qzwStatus(why, true);

/** Marks a field that something is wrong with until it is changed, says what, and leads there. */
export function qzwFlag(id: string, text?: Word | Html): void {
  if (text) qzwStatus(text, true);
  const field = $<HTMLInputElement>(id);
  if (!field) return;
  field.ariaInvalid = 'true';
  for (const event of ['input', 'change'])
    field.addEventListener(event, () => field.removeAttribute('aria-invalid'), { once: true });
  field.scrollIntoView({ block: 'center' });
  if (field.type !== 'file') field.focus({ preventScroll: true });
}
