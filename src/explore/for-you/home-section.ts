import { v30Item } from '../../places/catalogue/find';
import { QZF } from '../../places/feed/filter';
import { XS } from '../../shell/explore/explore-state';
import { nothing } from '../../shell/markup';
import { xIsWide } from '../../shell/motion';
import { $, draw } from '../../shell/page';
import { money } from '../../shell/text/money';
import { wordsNow } from '../../shell/text/words';
import { shownView } from '../../shell/views/views';
import { sailsStayIn } from '../../town/boats/out-today';
import { v341Here } from '../card/distance';
import { GROUPS } from '../groups/groups';
import { forYou, partOfDay, v341ForYou } from './for-you';

/** "For you now" over the sections of the explore sheet. */

/** What it was drawn for, its things, and the markup that it shows. */
let drawnFor = '';
let picked: ReturnType<typeof v341ForYou> = [];
let shown: string | undefined;

/** What people see change, or have changed themselves. */
const current = (): string =>
  JSON.stringify([
    partOfDay(),
    v341Here(),
    sailsStayIn(),
    wordsNow(),
    money(1000),
    QZF.now,
    GROUPS.list?.length,
  ]);

/** Somebody may be choosing from it: the sheet is open at its top, or they look at what one of its cards has opened. */
const inUse = (section: HTMLElement): boolean =>
  (xIsWide() || XS.state !== 'peek') &&
  (shownView()?.id !== 'v-ramani' || section.getBoundingClientRect().bottom > 0);

/** It shows something, and all of that can still be had. */
const stands = (): boolean => Boolean(shown) && picked.every(({ e }) => e.t !== 'item' || v30Item(e.id));

/** Draws it anew while nobody looks at it, so that no card moves from under a finger. */
export function drawForYou(): void {
  const section = $('v45-now');
  if (!section || (drawnFor === current() && stands() && inUse(section))) return;
  drawnFor = current();
  picked = v341ForYou();
  const cards = forYou('', 'now', picked) || nothing;
  if (shown === cards.text) return;
  shown = cards.text;
  section.hidden = !shown;
  draw(section, cards);
}

/** What the person told of their taste shows at once. */
export function redrawForYou(): void {
  drawnFor = '';
  drawForYou();
}
