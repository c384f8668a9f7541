import { XS } from '../../shell/explore/explore-state';
import { nothing } from '../../shell/markup';
import { xIsWide } from '../../shell/motion';
import { $, draw } from '../../shell/page';
import { S } from '../../shell/state';
import { money } from '../../shell/text';
import { forYou } from './for-you';

/** "For you now" over the sections of the explore sheet. */

/** The language and currency in which it stands there; empty when it has to be drawn. */
let drawnIn = '';

/** Somebody may be choosing from it: the sheet is open at its top. */
const inUse = (section: HTMLElement): boolean =>
  (xIsWide() || XS.state !== 'peek') && section.getBoundingClientRect().bottom > 0;

/** Draws it anew while nobody looks at it, so that no card moves from under a finger. */
export function drawForYou(): void {
  const section = $('v45-now');
  const current = `${S.lang} ${money(1000)}`;
  if (!section || (drawnIn === current && inUse(section))) return;
  drawnIn = current;
  const picks = forYou('', 'now');
  section.hidden = !picks;
  draw(section, picks || nothing);
}

/** What the person told of their taste shows at once. */
export function redrawForYou(): void {
  drawnIn = '';
  drawForYou();
}
