/*
 * Lets somebody put their figure together and save it. `QZV.av` is itself the draft: each tap
 * writes one part into it and redraws the preview, and saving sends the whole of it. A pick that
 * was not saved therefore stays there until the object is replaced, as `openLiveSheet` does.
 */
import './live.css';
import { api } from '../../../server/requests/api';
import { sendOnce } from '../../../server/requests/send-form';
import { type Html, html, label } from '../../../shell/markup';
import { self, tap } from '../../../shell/operations-table';
import { $, draw } from '../../../shell/page';
import { sheetHead } from '../../../shell/parts/parts';
import { closeSheetOf, openSheet } from '../../../shell/sheets/sheets';
import { toast } from '../../../shell/toast';
import type { Word } from '../../../words';
import { QZV } from '../state';
import type { AvatarLook } from '../types';
import { liveRefresh } from './live';
import { AV_COL, AV_HAT, AV_OUT, AV_SKIN } from './looks';
import { portrait } from './portrait';

/** How somebody looks on the map: skin, clothes, their colour, and what is on the head. */

type Part = keyof AvatarLook;

/** What a choice is called; a colour is seen, and its name read aloud. */
const CALLED: Record<string, Word> = {
  '#f1d0b0': 'Light|skin',
  '#c68a5a': 'Tanned',
  '#8d5524': 'Brown|skin',
  '#5a3416': 'Dark|skin',
  kanzu: 'Kanzu',
  buibui: 'Buibui',
  tshirt: 'T-shirt',
  dress: 'Dress',
  kikoi: 'Kikoi',
  '#2b5da0': 'Blue',
  '#c1272d': 'Red',
  '#2ead4b': 'Green',
  '#f9c200': 'Yellow',
  '#8e44ad': 'Purple',
  '#e67e22': 'Orange',
  '#1c2430': 'Black',
  '#f4f1e8': 'White',
  none: 'Nothing',
  kofia: 'Kofia',
  cap: 'Cap',
  scarf: 'Scarf',
};

const ROWS: [part: Part, title: Word, values: readonly string[]][] = [
  ['skin', 'Skin', AV_SKIN],
  ['outfit', 'Clothes|worn', AV_OUT],
  ['color', 'Colour', AV_COL],
  ['hat', 'On the head', AV_HAT],
];

function choice(part: Part, value: string): Html {
  // Each value offered in `ROWS` needs its entry in `CALLED`, so a new one in the lists of looks
  // needs a word there too.
  const name = label(CALLED[value]!);
  // Values that begin with # become coloured dots, whose name is only in the `aria-label`; the
  // others show their word.
  const look = value.startsWith('#')
    ? html`class="live-dot" style="--dot:${value}" aria-label="${name}"`
    : html`class="live-word"`;
  return html`<button ${look} aria-pressed="${String(QZV.av[part] === value)}" ${tap(
    'pickLook',
    part,
    value,
    self,
  )}>${!value.startsWith('#') && name}</button>`;
}

export const openAvatar = (): void =>
  openSheet(
    html`${sheetHead(html`Your character`)}<div class="live-look"><span id="lookNow">${portrait(
      QZV.av,
    )}</span>${ROWS.map(
      ([part, title, values]) =>
        html`<fieldset><legend>${label(title)}</legend><div>${values.map(value => choice(part, value))}</div></fieldset>`,
    )}<button class="btn gold wide" data-main ${tap('saveAvatar', self)}>Save my look</button></div>`,
    'sheet2',
  );

export function pickLook(part: Part, value: string, chosen: HTMLElement): void {
  QZV.av[part] = value;
  // The siblings are the choices of one row, since each row has its own `div`. The buttons must
  // stay its direct children, or the earlier choice would remain marked.
  for (const one of chosen.parentElement!.children) one.setAttribute('aria-pressed', String(one === chosen));
  draw($('lookNow')!, portrait(QZV.av));
}

export const saveAvatar = (button: HTMLButtonElement): Promise<boolean> =>
  sendOnce(button, async () => {
    // If this fails, nothing below runs: the sheet stays open with the draft as it was.
    await api('PATCH', 'me/avatar', { avatar: QZV.av });
    // Whoever has opened the choice anew meanwhile keeps it.
    closeSheetOf(button);
    toast(html`Looking good`);
    const shown = $('liveLook');
    if (shown) draw(shown, portrait(QZV.av));
    // The figure on the map takes its look from the server's rows, so they are read again; the
    // button does not wait for that.
    void liveRefresh();
  });
