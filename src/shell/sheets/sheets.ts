import { type Stand, stand } from '../back/keyboard';
import { coverLower } from '../back/overlays';
import { afterPaint } from '../clock';
import { hookPoint } from '../hooks';
import { ki } from '../icons/icons';
import { type Html, html } from '../markup';
import { tap } from '../operations-table';
import { $, draw } from '../page';

/** The main sheet, and the second one that covers it. */
export type Layer = 'sheet' | 'sheet2';

export const panelOf = (layer: Layer): HTMLElement | null => $(`${layer}Inner`);
export const isOpen = (layer: Layer): boolean => $(layer)?.classList.contains('on') ?? false;
/** Whether a part of a screen or sheet is still before the person: they may have closed it meanwhile, or gone on. */
export function stillOpen(part: Element): boolean {
  const layer = part.closest('#sheet, #sheet2');
  return part.checkVisibility() && (!layer || isOpen(layer.id as Layer));
}
/** A part by its id, while it is before the person: a closed sheet keeps its markup. */
export function shownPart(id: string): HTMLElement | undefined {
  const part = $(id);
  return part && stillOpen(part) ? part : undefined;
}
export const anySheet = (): boolean => isOpen('sheet') || isOpen('sheet2');

/** Where the keyboard was before a layer took it. */
const cameFrom: Partial<Record<Layer, Stand>> = {};

/** What lies under a sheet takes neither taps nor the keyboard. */
function coverUnder(): void {
  coverLower();
  $('sheet')?.toggleAttribute('inert', isOpen('sheet2'));
}

/** The handle, and beside it the button that stands in the head of every sheet. */
const grab = (layer: Layer): Html =>
  html`<div class="grab"><button class="sheet-x" aria-label="Close" ${tap('leaveSheet', layer)}>${ki('close')}</button></div>`;

const titleOf = (panel: Element): string => panel.querySelector('h2, h3')?.textContent?.trim() ?? '';

/** A sheet is called by what it shows now. */
let naming: MutationObserver | undefined;
function nameAll(changes: MutationRecord[]): void {
  for (const panel of new Set(changes.map(({ target }) => (target as Element).closest?.('.sheet-in'))))
    if (panel) panel.ariaLabel = titleOf(panel) || 'Marhalo Zandrel';
}

export const openSheet = hookPoint(
  'openSheet',
  (markup: Html, layer: Layer = 'sheet'): void => {
    const panel = panelOf(layer);
    if (!panel) return;
    const before = isOpen(layer) && titleOf(panel);
    if (!isOpen(layer)) cameFrom[layer] = stand();
    naming ??= new MutationObserver(nameAll);
    naming.observe(panel, { childList: true, subtree: true });
    draw(panel, html`${grab(layer)}${markup}`);
    // By this a style can give the whole sheet the look of what it holds.
    panel.dataset.holds = panel.children[1]?.className ?? '';
    panel.scrollTop = 0;
    panel.onscroll = () => panel.classList.toggle('scrolled', panel.scrollTop > 0);
    $(layer)!.classList.add('on');
    // The same sheet again: the keyboard is given back to where it was in it.
    if (!before || before !== titleOf(panel)) panel.focus({ preventScroll: true });
    // That styles the whole page anew.
    afterPaint(coverUnder);
  },
  ['slide out', 'sheet back stack', 'living map'],
);

export const closeSheet = hookPoint(
  'closeSheet',
  (layer: Layer = 'sheet'): void => {
    if (!isOpen(layer)) return;
    $(layer)!.classList.remove('on');
    coverUnder();
    // What opened it may be gone. What no sheet lies under is seen to with the screen.
    if (!cameFrom[layer]?.back() && isOpen('sheet')) panelOf('sheet')!.focus({ preventScroll: true });
  },
  ['sheet back stack', 'door lens', 'held figure', 'living map', 'sign-in left', 'left open'],
);

/** Closes the sheet that something stands on. What has opened since stays; false when the sheet was left before. */
export function closeSheetOf(element: Element): boolean {
  const sheet = element.closest('.sheet.on');
  if (sheet) closeSheet(sheet.id as Layer);
  return sheet !== null;
}
