/*
 * Keeps a list of things for children to tick off and, once all are found, draws a certificate to
 * share. The ticks live in storage, and `trail` builds its markup from them each time.
 * `funKidTick` saves a change and then redraws that part. `funKidCert` reads the name from the
 * sheet, has `drawCertificate` paint it on a canvas outside the page, and passes that on for
 * sharing.
 */
import './kids-trail.css';
import { HASHTAG } from '../../server/link/social';
import { sendOnce } from '../../server/requests/send-form';
import { dayIn, townDay } from '../../shell/calendar/dates';
import { type Html, html, label } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { storedJson } from '../../shell/storage/stored';
import { k29T } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { funShareCanvas } from './share-picture';

/** Twelve things that children spot in the lanes, and the certificate for them. */

const KIDS: [emoji: string, find: Word][] = [
  ['🫏', 'A donkey carrying something'],
  ['🚪', 'A carved wooden door'],
  ['⛵', 'A dhow with its sail up'],
  ['🐈', 'A cat on a wall'],
  ['🕌', 'A minaret'],
  ['🌴', 'A coconut palm'],
  ['🦀', 'A crab on the beach'],
  ['🎣', 'A fisherman’s net'],
  ['🌳', 'Mangrove trees'],
  ['⚓️', 'A jetty with boats'],
  ['🐚', 'A seashell'],
  ['🌺', 'Bougainvillea flowers'],
];

/** The places of the ticked finds in the list. */
const spotted = storedJson<number[]>('qz-kids', []);

/**
 * A find is known only by its place in `KIDS`, so reordering that list would move ticks already
 * stored to other finds.
 */
const find = ([emoji, text]: (typeof KIDS)[number], at: number): Html =>
  html`<button aria-pressed="${String(spotted.get().includes(at))}" ${tap('funKidTick', at)}><i aria-hidden="true">${emoji}</i>${label(text)}</button>`;

const certificate = (): Html =>
  html`<label class="field">Explorer's name<input name="explorer" maxlength="30" autocomplete="off"></label><button class="btn gold wide" ${tap(
    'funKidCert',
    self,
  )}>🏅 My certificate</button>`;

function trail(): Html {
  const { length } = spotted.get();
  return html`<div id="kids"><div class="kids-f">${KIDS.map(find)}</div><p class="kids-n"><b>${length} / ${KIDS.length}</b></p>${
    length === KIDS.length && certificate()
  }</div>`;
}

export const funKids = (): void =>
  openSheet(
    html`${sheetHead(html`🧒 Kids' trail`, {
      sub: html`Spot them all on your walk — tick each one. Find ${KIDS.length} and get a Zandrel explorer certificate!`,
    })}${trail()}`,
  );

export function funKidTick(at: number): void {
  const before = spotted.get();
  // A second tap takes the tick away. A place is added only if it is missing, so there are no
  // duplicates and the length alone tells whether all are found.
  const ticked = before.includes(at) ? before.filter(one => one !== at) : [...before, at];
  spotted.set(ticked);
  if (ticked.length === KIDS.length) toast(html`🏅 All found — what an explorer!`, 4000);
  // Comes after `set`, since `trail` reads the stored ticks again for the count and the
  // certificate button.
  redraw($('kids'), trail());
}

// ---- the certificate ----

const [WIDTH, HEIGHT] = [1200, 850];
/** What is written stays inside the frames. */
const WIDEST = 1030;
const [NAVY, RED, GREY] = ['#173a63', '#c1272d', '#6b6457'];

function drawCertificate(name: string): HTMLCanvasElement {
  const canvas = Object.assign(document.createElement('canvas'), { width: WIDTH, height: HEIGHT });
  const g = canvas.getContext('2d')!;
  g.fillStyle = '#fbf6ea';
  g.fillRect(0, 0, WIDTH, HEIGHT);
  // `rim` is measured to the middle of the line: the red frame, 14 wide at 30, covers 23 to 37,
  // and the navy one ends at about 56. That leaves some 1088 pixels between them, more than
  // `WIDEST`.
  const frame = (colour: string, line: number, rim: number): void => {
    Object.assign(g, { strokeStyle: colour, lineWidth: line });
    g.strokeRect(rim, rim, WIDTH - 2 * rim, HEIGHT - 2 * rim);
  };
  frame(RED, 14, 30);
  frame(NAVY, 3, 54);
  // With centred text, the x given in `write` is the middle of the line.
  g.textAlign = 'center';
  const write = (text: string, y: number, size: number, colour = GREY, style = ''): void => {
    const font = (px: number): string => `${style} ${px}px Georgia, "Noto Serif", serif`;
    // The full size must be set first, as `measureText` uses the current font. A name 2060 wide at
    // 78 pixels is then halved to 39; shorter text keeps its size, and empty text does too.
    g.font = font(size);
    g.font = font(size * Math.min(1, WIDEST / g.measureText(text).width));
    g.fillStyle = colour;
    g.fillText(text, WIDTH / 2, y);
  };
  write(k29T('Zandrel Explorer'), 190, 64, NAVY, 'bold');
  write(k29T('This certifies that'), 280, 30);
  write(name, 390, 78, RED, 'italic bold');
  write(k29T('found all {1} treasures of Zandrel on the Marhalo Zandrel kids’ trail', KIDS.length), 470, 30);
  write(KIDS.map(([emoji]) => emoji).join(' '), 590, 64);
  write(`${dayIn(townDay(), 'written')} · Hongera!`, 700, 26);
  return canvas;
}

export const funKidCert = (button: HTMLButtonElement): Promise<boolean> =>
  sendOnce(button, () => {
    // The field stands beside the button in `certificate`, so it is there when the button is
    // tapped. A name of spaces alone counts as empty and gives way to the word for an explorer.
    const name = document.querySelector<HTMLInputElement>('#kids [name="explorer"]')!.value.trim();
    return funShareCanvas(
      drawCertificate(name || k29T('Explorer')),
      'Zandrel Explorer certificate',
      `${k29T('Zandrel Explorer')} 🏅 ${HASHTAG}`,
    );
  });
