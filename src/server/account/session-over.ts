import { makeWay } from '../../shell/back/cover';
import { closeOverlay, openOverlays } from '../../shell/back/overlays';
import { after, around, hookPoint } from '../../shell/hooks';
import { type Html, html, nothing } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { k26Bar } from '../../shell/parts/undo-bar';
import { V338 } from '../../shell/sheets/sheet-stack';
import { closeSheet, isOpen, openSheet, panelOf } from '../../shell/sheets/sheets';
import { leaveSheet } from '../../shell/sheets/unsent';
import { toast } from '../../shell/toast';
import { drawNav } from '../../shell/views/nav';
import { forgetPages } from '../../shell/views/view-stack';
import { rerender } from '../../shell/views/views';
import { SV } from '../state';
import { whose } from './person';

/** What is open when a sign-in ends stays for its person, who signs in over it, and closes for everybody else. */

const READING = 12_000;
const ENDED = (): Html => html`You were signed out`;

/** Whose screens are still open, and the sheet among them. */
let left: { who?: number; sheet?: Element | null } | undefined;

/** Closes what lies over the main screens and their sheets. */
export const leaveLayers = hookPoint('leaveLayers', (): void => {
  for (const id of openOverlays()) closeOverlay(id);
});

/** Closes all that lies over the main screens, and what back would lead to. */
export function leaveAll(): void {
  leaveLayers();
  for (const layer of ['sheet2', 'sheet'] as const) closeSheet(layer);
  Object.assign(V338, { st: [], pend: null });
  forgetPages();
}

/** The server has ended somebody's sign-in. */
export function tellSessionOver(who?: number): void {
  after('otherPerson', 'screens left open', screensLeft);
  left = { who, sheet: isOpen('sheet') ? panelOf('sheet')?.children[1] : undefined };
  V338.st = [];
  drawNav();
  if (!document.querySelector('#views [data-unsent]')) rerender();
  // The sign-in may be on its way already, and would hide the bar, as a panel over everything does.
  if (under || $('frame')?.inert) toast(ENDED(), 4000);
  if (!under) k26Bar(ENDED(), 'Sign in', signIn, READING);
}

function screensLeft(): void {
  const who = whose();
  if (!left || !who) return;
  const { who: before, sheet } = left;
  left = undefined;
  if (who === before) return;
  under = undefined;
  leaveLayers();
  if (!sheet?.isConnected || !isOpen('sheet')) return;
  SV.after = null;
  closeSheet();
  V338.pend = null;
}

/** What lay on the upper sheet when the sign-in took its place. */
let under: ChildNode[] | undefined;
/** Brings back what has made way for it. */
let back = (): void => {};

/** The sign-in lies over all that is open, and then that is there as it was typed. */
function signIn(): void {
  after('closeSheet', 'under the sign-in', (_, layer) => {
    if (layer === 'sheet2') uncover();
  });
  around('qzBack', 'sign-in', next => {
    if (!under) return next();
    leaveSheet('sheet2');
    return 1;
  });
  if (!under) {
    under = isOpen('sheet2') ? [...panelOf('sheet2')!.childNodes] : [];
    back = makeWay($('sheet2')!);
  }
  void run(call('openAccount', 'in'));
}

/** Something could not be sent without a sign-in. */
export function signInOver(): void {
  signIn();
  if (left) toast(ENDED(), 4000);
}

function uncover(): void {
  const nodes = under;
  under = undefined;
  back();
  back = () => {};
  if (!nodes?.length) return;
  openSheet(nothing, 'sheet2');
  panelOf('sheet2')!.replaceChildren(...nodes);
}
