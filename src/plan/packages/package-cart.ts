import './packages.css';
import { packageCart, setPackageCart } from '../../places/package-cart';
import { dayWord } from '../../shell/calendar/day-text';
import type { Block } from '../../shell/explore/explore-sheet';
import { type Html, html } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { peopleText } from '../../shell/parts/parts';
import { k26Undo } from '../../shell/parts/undo-bar';
import { money } from '../../shell/text/money';
import { drawAgain } from '../../shell/views/draw-again';
import { drawNav } from '../../shell/views/nav';
import { v31HeadIcons } from '../../shell/views/view-head';
import { K25 } from './state';
import type { PackageLine } from './types';

/** Packages that wait to be sent have a box of their own in the cart; they are never paid there. */

/** Keeps the package cart; the cart on the screen and every count of it follow. */
export function k25Keep(lines: PackageLine[]): void {
  setPackageCart(lines);
  drawNav();
  v31HeadIcons();
  drawAgain('cart', call('v30Cart'));
}

const extrasText = (count: number): Html | false => count > 0 && html` · ${html`${count} [extra|extras]`}`;

const row = (line: PackageLine, at: number): Html =>
  html`<li><button type="button" class="pg-t" ${tap('openPackageLine', at)}><b>${line.title}</b><small>${dayWord(
    line.day,
  )} · ${line.time} · ${peopleText(line.people)}${extrasText(line.extras.length)}</small></button><button type="button" class="pg-x" aria-label="Remove" ${tap(
    'k26RmPkg',
    at,
  )}>✕</button><b>${money(line.total)}</b><button type="button" class="btn" ${tap('k25Send', at)}>Send</button></li>`;

const k25CartHTML = (lines: PackageLine[]): Html =>
  html`<section id="k25cb" class="x-box pg-box"><h3>Packages</h3><ul>${lines.map(
    row,
  )}</ul><p class="mut">Packages are sent as requests. Nothing is charged until the team confirms.</p></section>`;

/** The box stands over what can be paid; with it the cart is not empty. */
export function withPackages(blocks: Block[]): Block[] | undefined {
  const lines = packageCart();
  if (!lines.length) return undefined;
  return [{ name: 'packages', markup: k25CartHTML(lines) }, ...blocks.filter(({ name }) => name !== 'empty')];
}

/** Opens what lies in the cart, to change it or to send it from there. */
export function openPackageLine(at: number): void {
  const line = packageCart()[at];
  if (!line) return;
  const { title: _, total: __, ...choice } = line;
  K25.cur = { ...structuredClone(choice), lies: choice.day };
  void run(call('k25Open', choice.slug, true));
}

/** Takes a package out; until the bar is gone it can be put back where it was. */
export function k26RmPkg(at: number): void {
  const lines = packageCart();
  const [line] = lines.splice(at, 1);
  if (!line) return;
  k25Keep(lines);
  k26Undo(html`Removed ${line.title} from your cart`, () => {
    const now = packageCart();
    now.splice(Math.min(at, now.length), 0, line);
    k25Keep(now);
  });
}
