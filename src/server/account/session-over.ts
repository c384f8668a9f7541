import { closeOverlay, openOverlays } from '../../shell/back/overlays';
import { after } from '../../shell/hooks';
import { html, nothing } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { k26Bar } from '../../shell/parts/undo-bar';
import { V338 } from '../../shell/sheets/sheet-stack';
import { closeSheet, isOpen, openSheet, panelOf } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { drawNav } from '../../shell/views/nav';
import { rerender } from '../../shell/views/views';
import { SV } from '../state';
import { whose } from './person';

/** What is open when a sign-in ends stays for its person, who signs in over it, and closes for everybody else. */

const READING = 12_000;

const signIn = (): unknown => run(call('openAccount', 'in'));

/** Whose screens are still open, and the sheet among them. */
let left: { who?: number; sheet?: Element | null } | undefined;

/** Closes all that lies over the main screens. */
export function leaveAll(): void {
  for (const id of openOverlays()) closeOverlay(id);
  for (const layer of ['sheet2', 'sheet'] as const) closeSheet(layer);
  Object.assign(V338, { st: [], pend: null });
}

/** The server has ended somebody's sign-in. */
export function tellSessionOver(who?: number): void {
  after('otherPerson', 'screens left open', screensLeft);
  left = { who, sheet: isOpen('sheet') ? panelOf('sheet')?.children[1] : undefined };
  V338.st = [];
  drawNav();
  if (!document.querySelector('#views [data-unsent]')) rerender();
  k26Bar(html`You were signed out`, 'Sign in', signIn, READING);
}

function screensLeft(): void {
  const who = whose();
  if (!left || !who) return;
  const { who: before, sheet } = left;
  left = undefined;
  if (who === before) return;
  under = undefined;
  for (const id of openOverlays()) closeOverlay(id);
  if (!sheet?.isConnected || !isOpen('sheet')) return;
  SV.after = null;
  closeSheet();
  V338.pend = null;
}

/** What lay on the upper sheet when the sign-in took its place. */
let under: ChildNode[] | undefined;

/** Something could not be sent without a sign-in: that lies over it, and then all is there as it was typed. */
export function signInOver(): void {
  after('closeSheet', 'under the sign-in', (_, layer) => {
    if (layer === 'sheet2') uncover();
  });
  if (isOpen('sheet2')) under = [...panelOf('sheet2')!.childNodes];
  signIn();
  if (left) toast(html`You were signed out`, 4000);
}

function uncover(): void {
  const nodes = under;
  under = undefined;
  if (!nodes) return;
  openSheet(nothing, 'sheet2');
  panelOf('sheet2')!.replaceChildren(...nodes);
}
