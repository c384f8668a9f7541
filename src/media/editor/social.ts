/*
 * Draws the current edit once for each entry of SHAPES and offers the JPEG files to save or share.
 * medSocial makes them one by one into copies and shows them; medShare later sends the same files
 * from there. The addresses of the pictures live until the editor closes.
 */
import { fault } from '../../shell/fault';
import { type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import type { Word } from '../../words';
import { asJpeg } from '../upload';
import { canvasOf, medDraw } from './draw';
import { medOutSize, type Ratio } from './edit';
import { MED, type OpenEditor } from './state';

/** The edit in the shapes that other apps show. */

const SHAPES: [ratio: Ratio, file: string, name: Word][] = [
  ['1:1', 'square', 'Square'],
  ['4:5', 'portrait', 'Portrait'],
  ['9:16', 'story', 'Story|size'],
];
const LONG = 1350;

/**
 * Kept until the tap on Share all: browsers open the share sheet only right after a tap, so the
 * files must be ready by then.
 */
let copies: File[] = [];

async function copy(now: OpenEditor, ratio: Ratio, name: string): Promise<File> {
  // A shallow copy with another ratio; the open edit keeps its own.
  const edit = { ...now, ratio };
  const canvas = canvasOf(medOutSize(edit, now, LONG));
  // Drawn from the source itself, not from now.copy, which has only about the pixels the stage
  // needs.
  medDraw(canvas, edit, now.el);
  return new File([(await asJpeg(canvas, 0.9))!], `marhalo-zandrel-${name}.jpg`, { type: 'image/jpeg' });
}

export async function medSocial(): Promise<void> {
  const { now } = MED;
  if (!now) return;
  draw($('medSoc'), html`Making…`);
  try {
    copies = [];
    // The order must stay that of SHAPES, because shown takes each name by its position.
    for (const [ratio, name] of SHAPES) copies.push(await copy(now, ratio, name));
  } catch (error) {
    fault('copies for other apps', error);
    return draw($('medSoc'), html`Could not finish`);
  }
  // Making takes time: the editor may have been closed meanwhile, or another opened, and shown
  // needs the one that is open.
  if (MED.now !== now) return;
  draw($('medSoc'), shown(copies));
}

const shown = (files: File[]): Html => {
  const one = (file: File, at: number): Html => {
    const address = URL.createObjectURL(file);
    MED.now!.closed.signal.addEventListener('abort', () => URL.revokeObjectURL(address));
    const name = label(SHAPES[at]![2]);
    return html`<a href="${address}" download="${file.name}"><img src="${address}" alt="">${name}</a>`;
  };
  // Where the browser has no canShare, or refuses these files, the hint to save by tapping takes
  // the place of the button.
  return html`<div class="med-c">${files.map(one)}</div>${
    navigator.canShare?.({ files })
      ? html`<div class="med-b"><button ${tap('medShare')}>Share all</button></div>`
      : html`<p>Tap a picture to save it.</p>`
  }`;
};

/** Closing the share sheet is no failure. */
export const medShare = (): Promise<void> =>
  navigator.share({ files: copies, title: 'Marhalo Zandrel' }).catch(() => {});
