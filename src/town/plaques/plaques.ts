/*
 * Takes plaque codes and shows the sheets of the street code and treasure trials. A chip, the
 * typed form and a plaque's card all end in `scanCode`, which sets the position, stores the stamp,
 * lets `solve` look at the trail and moves the map there. Progress lives in the stored hunt, and
 * the sheets read it afresh each time they open. A tapped hidden thing takes its own path through
 * `hiddenFound`.
 */
import './plaques.css';
import { renderMap } from '../../map/commit';
import { showOnMap } from '../../map/moving/fly-to';
import { HOME_W } from '../../map/units';
import { emblem, type Html, html, label } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { field, fieldError, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { k29T } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { sayHere } from '../walking/walk-start';
import { drawPlaques } from './layer';
import { bar } from './stamps';
import { CLUES, FINDS, hunt, keepHunt, PLAQUES, type StreetPlaque } from './table';

/** Plaques at the corners of the lanes: their code tells where somebody stands, where no position does. */

/** Takes the code of a plaque; false when there is none like it. */
export function scanCode(code: string): boolean {
  // The ids in the table are in capitals, so " sh-004 " is found as SH-004.
  const plaque = PLAQUES.find(({ id }) => id === code.trim().toUpperCase());
  if (!plaque) {
    toast(html`❓ Unknown code — check the plaque and try again`);
    return false;
  }
  sayHere(plaque.xy, plaque.id);
  // Hooks the layers in if nothing has done so yet, so that the position pin can be drawn.
  drawPlaques();
  // The set keeps one stamp for each plaque, in the order of their first scans.
  keepHunt({ stamps: [...new Set([...hunt().stamps, plaque.id])] });
  const solved = solve(plaque);
  closeSheet();
  showOnMap(plaque.xy, HOME_W, 900);
  // Only one of the two toasts appears: a solved clue has already shown its own.
  if (!solved) toast(html`📍 You are at ${plaque.id} — ${label(plaque.at)}`);
  // Comes shortly after the 900 handed to `showOnMap`, to draw the map again at the new place.
  setTimeout(renderMap, 950);
  return true;
}

/** While the trail is on, the plaque of the present riddle solves it. */
function solve({ id }: StreetPlaque): boolean {
  // The number of solved riddles is also the index of the present one: with 0 solved, `CLUES[0]`
  // waits for SH-004.
  const { solved } = hunt();
  // After the last riddle `CLUES[solved]` is undefined, which equals no id, so later scans are
  // plain scans.
  if (!S.flags.treasure || CLUES[solved]?.target !== id) return false;
  keepHunt({ solved: solved + 1 });
  // `solved` still holds the count from before the store was changed: with three riddles, 2 + 1
  // ends the trail.
  const done = solved + 1 === CLUES.length;
  toast(html`🗝️ Clue solved!`);
  run(
    call(
      'pushAlert',
      k29T(
        done
          ? '🏴‍☠️ You finished the Shela treasure trail!'
          : '🗝️ Clue solved! The next one is waiting in your treasure trail.',
      ),
      '/app/?go=treasure',
    ),
  );
  return true;
}

/**
 * The id goes to the same operation that typed codes reach, so both ways behave alike.
 */
const chip = ({ id }: StreetPlaque): Html =>
  html`<button type="button" class="xc" ${tap('scanCode', id)}>▣ ${id}</button>`;

/**
 * The typed form needs a handler of its own, since it must read its field and show an error there;
 * the chips call `scanCode` directly.
 */
export function openScan(): void {
  openSheet(
    html`${sheetHead(html`📷 Scan a street code`, {
      sub: html`The carved Marhalo Zandrel plaques pin you to the exact corner. No GPS needed in the narrow lanes.`,
    })}<p class="pq-cam"><b>▣</b>No camera scan yet — tap the plaque code you are standing at, or type it</p><div class="pq-all">${PLAQUES.map(
      chip,
    )}</div><form novalidate ${on('submit', 'scanTyped', self)}>${field(
      'text',
      'code',
      'Or type the code from the plaque',
      {
        placeholder: html`${PLAQUES[3]!.id}`,
        more: html`maxlength="12" autocapitalize="characters" spellcheck="false"`,
      },
    )}<button class="btn gold wide">Go</button></form>`,
  );
}

export function scanTyped(form: HTMLFormElement): void {
  // A known code has closed the sheet by now. An unknown one leaves it open, so the error can
  // stand at the field beside the toast.
  if (!scanCode(typed(form, 'code')))
    fieldError(form, 'code', html`❓ Unknown code — check the plaque and try again`);
}

export function openTreasure(): void {
  const { solved } = hunt();
  // Undefined once all riddles are solved, and that chooses the cup instead of a clue.
  const clue = CLUES[solved];
  openSheet(
    html`${sheetHead(html`🏴‍☠️ The Shela Treasure Trail`, {
      sub: html`Clues are solved with your FEET — be there and scan the plaque. Ask locals; that's the point.`,
    })}${bar(solved, CLUES.length)}${
      clue
        ? html`<div class="x-card pq-clue"><small>Clue ${solved + 1} of ${CLUES.length}</small><p><i>“${label(clue.riddle)}”</i></p><p class="mut">Hint: ${label(
            clue.hint,
          )}</p><button class="btn gold wide" ${tap(call('closeSheet'), call('openScan'))}>📷 I'm there — scan the plaque</button></div>`
        : html`<div class="x-card pq-clue"><b class="pq-cup">${emblem('🏆')}</b><p><b>Trail complete!</b></p><p class="mut">New trails drop every festival week.</p></div>`
    }`,
  );
}

/** What a plaque on the map opens. */
export function plaqueCard(code: string): void {
  // The code must be one from the table, as the ids of the plaque pins are; there is no fallback
  // for others.
  const { id, at } = PLAQUES.find(one => one.id === code)!;
  openSheet(
    html`${sheetHead(html`▣ Plaque ${id}`, { sub: html`${label(at)} — carved street code. In the real town you'd scan it on the wall.` })}<button class="btn gold wide" ${tap(
      'scanCode',
      id,
    )}>📷 Simulate scanning here</button>`,
  );
}

/** Something that hid on the map was tapped. */
export function hiddenFound(id: string): void {
  const { emoji, text, by } = FINDS.find(one => one.id === id)!;
  // Finding the same thing twice counts once, which keeps the number left below right.
  const finds = [...new Set([...hunt().finds, id])];
  keepHunt({ finds });
  // The layer leaves out what is in `finds`, so this drawing takes the pin away beneath the sheet.
  renderMap();
  // With three things, the first find leaves 2; at 0 the closing sentence is chosen.
  const left = FINDS.length - finds.length;
  openSheet(
    html`<div class="pq-clue"><b class="pq-cup">${emblem(emoji)}</b><h2>You found ${label(text)}!</h2>${
      by && html`<p class="mut">placed by ${label(by)}</p>`
    }<p>${
      left === 0
        ? html`Logged in your Passport. That was the last one.`
        : html`Logged in your Passport. ${left} hidden [thing remains|things remain]…`
    }</p><button class="btn gold wide" ${tap('closeSheet')}>Keep hunting</button></div>`,
  );
}
