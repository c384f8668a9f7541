import { DB } from '../../places/catalogue/db';
import { QZF } from '../../places/feed/filter';
import { XS } from '../../shell/explore/explore-state';
import { nothing } from '../../shell/markup';
import { xIsWide } from '../../shell/motion';
import { $, draw } from '../../shell/page';
import { money } from '../../shell/text/money';
import { wordsNow } from '../../shell/text/words';
import { GROUPS } from '../groups/groups';
import { forYou, partOfDay } from './for-you';

/** "For you now" over the sections of the explore sheet. */

/** What it was drawn for, and the markup that it shows. */
let drawnFor = '';
let shown: string | undefined;

/** What people see change, or have changed themselves. */
const current = (): string =>
  JSON.stringify([partOfDay(), wordsNow(), money(1000), QZF.now, DB.items.length, GROUPS.list?.length]);

/** Somebody may be choosing from it: the sheet is open at its top. */
const inUse = (section: HTMLElement): boolean =>
  (xIsWide() || XS.state !== 'peek') && section.getBoundingClientRect().bottom > 0;

/** Draws it anew while nobody looks at it, so that no card moves from under a finger. */
export function drawForYou(): void {
  const section = $('v45-now');
  if (!section || (drawnFor === current() && inUse(section))) return;
  drawnFor = current();
  const picks = forYou('', 'now') || nothing;
  if (shown === picks.text) return;
  shown = picks.text;
  section.hidden = !shown;
  draw(section, picks);
}

/** What the person told of their taste shows at once. */
export function redrawForYou(): void {
  drawnFor = '';
  drawForYou();
}
