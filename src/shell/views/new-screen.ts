import { type Stand, stand } from '../back/keyboard';
import { onOverlayChange, openOverlays } from '../back/overlays';
import { afterPaint } from '../clock';
import { shownCategory } from '../desk/desk';
import { XS } from '../explore/explore-state';
import { after } from '../hooks';
import { $ } from '../page';
import { anySheet } from '../sheets/sheets';
import { S } from '../state';
import { enter } from './tab-keys';
import { shownView } from './views';

/** Who goes by keyboard or by ear goes on in what a new screen shows, and where they were when it is closed. */

interface Screen {
  name: string;
  /** Where the keyboard was last. */
  at?: Stand;
}

/** The screens that led to this one, and this one last. */
const way: Screen[] = [];

const inExplore = (): boolean => S.tab === 'ramani' && XS.mode !== 'home';
const name = (): string =>
  JSON.stringify([S.tab, shownCategory(), ...(S.tab === 'ramani' ? [XS.mode, XS.cat, XS.place?.id] : [])]);
const content = (): HTMLElement | null => (inExplore() ? $('xs') : shownView());

/** Whether the keyboard stands in what the screen shows. */
const inside = (element: Element | null): boolean =>
  !!element && content()!.contains(element) && element.checkVisibility() && !element.closest('#xTop');

/** A sheet has closed, and may have left the keyboard nowhere. */
let closed = false;

function follow(): void {
  if (anySheet() || openOverlays().length) return;
  const now = name();
  const before = way.findIndex(screen => screen.name === now);
  const moved = before < 0 || before < way.length - 1;
  if (before < 0) way.push({ name: now });
  else way.length = before + 1;
  const { at } = way.at(-1)!;
  const { activeElement: active } = document;
  // A screen that stays loses the keyboard only when what held it was drawn anew, or with a sheet.
  const gone = at?.element.isConnected === false;
  const nowhere = active === document.body || active?.closest('.sheet:not(.on)');
  const lost = moved ? !inside(active) : nowhere && (gone || closed);
  closed = false;
  if (lost && !((moved || gone) && at?.back())) enter(content());
}

let soon = false;

/** Several things may be drawn in one turn. */
function changed(): void {
  // The first is there from the start.
  if (!way.length) way.push({ name: name() });
  if (soon) return;
  soon = true;
  afterPaint(() => {
    soon = false;
    follow();
  });
}

export function installNewScreen(): void {
  for (const point of ['go', 'drawNav', 'xsRender'] as const) after(point, 'new screen', changed);
  after('closeSheet', 'new screen', () => {
    closed = true;
    changed();
  });
  onOverlayChange(changed);
  document.addEventListener('focusin', ({ target }) => {
    const screen = way.at(-1);
    if (screen?.name === name() && shownView()!.contains(target as Element))
      screen.at = stand(target as Element);
  });
}
