import './at-door.css';
import { around } from '../../map/moving/home';
import { animateVB } from '../../map/moving/transitions';
import { clamp, M_PER_UNIT } from '../../map/units';
import { vb } from '../../map/view';
import { type Html, html } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { toast } from '../../shell/toast';
import { go } from '../../shell/views/views';
import { ST } from '../state';
import { stInit } from '../streets/model';
import { walkChanged } from '../walking/walk';
import { sayHere } from '../walking/walk-start';
import { WALK } from '../walking/walk-state';
import { k21Code, k21FromCode } from './door-code';

/** Who stands at a door tells the app so, without camera and GPS: walks then begin there. */

function startAt(id: string): boolean {
  const house = stInit() && ST.byId.get(id);
  if (!house) return false;
  sayHere(house.c);
  walkChanged();
  return true;
}

/** The link of a door plate was followed. */
export function atPlate(id: string): void {
  if (startAt(id)) toast(html`You are at ${k21Code(id)}. Tap Walk me there to go anywhere from here.`, 5000);
}

const form = (): Html =>
  html`${sheetHead(html`Type the code by the door`, {
    sub: html`It is on the plate, like SL1083. The app then knows exactly where you are, with no camera and no GPS.`,
  })}<form novalidate ${on('submit', 'typeDoorCode', self)}><div class="field"><input class="dc-in" id="k21code" name="code" aria-label="Door code" placeholder="${k21Code('S1083')}" maxlength="12" autocomplete="off" autocapitalize="characters" autocorrect="off" spellcheck="false" enterkeyhint="go"></div><button class="btn gold wide">I am here</button></form>`;

/** Asks for the code of a door. */
export function k21CodeAsk(): void {
  openSheet(form());
  setTimeout(() => $('k21code')?.focus(), 80);
}

export const typeDoorCode = (from: HTMLFormElement): void => void k21AtCode(typed(from, 'code'));

/** So much of the surroundings shows, metres. */
const AROUND = 160;

/** Sets the start of walks to the house of a code, and shows it. */
function k21AtCode(text: string): boolean {
  const id = k21FromCode(text);
  const said = (words: Html): false => {
    toast(words, 3500);
    return false;
  };
  if (!id) return said(html`A code looks like SL1083`);
  if (!stInit()) return said(html`The street map is still loading`);
  if (!startAt(id)) return said(html`No such code: ${k21Code(id)}`);
  closeSheet();
  if (S.tab !== 'ramani') go('ramani');
  animateVB(around(WALK.pin!, clamp(AROUND / M_PER_UNIT, 0, vb[2])), 600);
  toast(html`You are at ${k21Code(id)}. Walk me there now starts from here.`, 4500);
  return true;
}
