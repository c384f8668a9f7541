import { $ } from '../page';
import { type Stand, stand } from './keyboard';

/** Full-screen layers over the frame, in the order in which back closes them. */
const ORDER = [
  'v331lb',
  'med',
  'k32w',
  'qzask',
  'qzchg',
  'qzgone',
  'qzpart',
  'cmViewer',
  'qzpick',
  'actPick',
  'svyBar',
  'meBar',
  'qzw',
  'gal',
  'v31St',
  'v30Gal',
  'v34Pop',
  'v30Pop',
  'v30R',
  'v30Cal',
  'xyavo',
  'xsrch',
] as const;
export type OverlayId = (typeof ORDER)[number];

const closers = new Map<OverlayId, () => void>();
/** How back leads from the thing that an overlay shows to the list in which it was chosen. */
const lists = new Map<OverlayId, () => void>();

/** Says how an overlay closes itself; without this it just stops being shown. */
export const overlayCloser = (id: OverlayId, close: () => void): void => {
  closers.set(id, close);
  lists.delete(id);
};

/** An overlay shows one thing of its list: back leads to that first. Without `back` it shows the list again. */
export function overlayList(id: OverlayId, back?: () => void): void {
  if (back) lists.set(id, back);
  else lists.delete(id);
  changed();
}

export const listOf = (id: OverlayId): (() => void) | undefined => lists.get(id);
/** So many things that back can close are open in overlays. */
export const overlayDepth = (): number => openOverlays().length + lists.size;

export const overlayOpen = (id: OverlayId): boolean => $(id)?.classList.contains('on') ?? false;
export const openOverlays = (): OverlayId[] => ORDER.filter(overlayOpen);

/** From these one opens sheets, which lie over them. */
const UNDER_SHEETS: readonly OverlayId[] = ['svyBar', 'meBar', 'v34Pop', 'v30R', 'xyavo', 'xsrch'];
export const overlaysOverSheets = (): OverlayId[] => openOverlays().filter(id => !UNDER_SHEETS.includes(id));

const watchers: (() => void)[] = [];
export const onOverlayChange = (work: () => void): void => void watchers.push(work);
const changed = (): void => {
  for (const work of watchers) work();
};

/** Where the keyboard was before each of them. */
const cameFrom = new Map<OverlayId, Stand>();

export function showOverlay(id: OverlayId): void {
  if (!overlayOpen(id)) {
    if (document.activeElement === document.body) cameFrom.delete(id);
    else cameFrom.set(id, stand());
  }
  $(id)?.classList.add('on');
  changed();
}

/** Closes it; a keyboard that it held goes back to where it was. */
export function hideOverlay(id: OverlayId): void {
  const layer = $(id);
  layer?.classList.remove('on');
  lists.delete(id);
  coverLower();
  changed();
  const { activeElement: active } = document;
  if (active === document.body || layer?.contains(active)) cameFrom.get(id)?.back();
}

export const closeOverlay = (id: OverlayId): void => (closers.get(id) ?? (() => hideOverlay(id)))();

/** Screens of their own: whoever goes on to another view leaves them. */
export function leaveScreens(): void {
  for (const id of ['xsrch', 'xyavo'] as const) if (overlayOpen(id)) closeOverlay(id);
}

/** What lies under a sheet or under a screen that fills the frame is out of reach. */
export function coverLower(): void {
  const sheet = document.querySelector('.sheet.on') !== null;
  const frame = sheet || overlayOpen('xsrch') || overlayOpen('xyavo');
  const view = frame || overlayOpen('v30R');
  const cover = (id: string, covered: boolean): void => void $(id)?.toggleAttribute('inert', covered);
  cover('nav', frame);
  cover('k28bar', frame);
  cover('views', view);
  for (const hint of document.querySelectorAll('.foot-hint')) hint.toggleAttribute('inert', view);
  for (const id of UNDER_SHEETS)
    cover(id, sheet || (id === 'xsrch' && (overlayOpen('xyavo') || overlayOpen('v30R'))));
}
