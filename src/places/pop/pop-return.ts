import { countInHistory, syncHistory } from '../../shell/back/history';
import { stepsAside } from '../../shell/back/step-aside';
import { after, around } from '../../shell/hooks';
import { $ } from '../../shell/page';
import { v338Under } from '../../shell/sheets/sheet-stack';
import { anySheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { cardNow, K30, k30PopClose, popBack } from './pop-card';

/** Back closes the small card, and brings it back after the full page that it has led to. */

/** A full page, or another that was opened from there, lies over the map. */
const pageOpen = (): boolean => anySheet() || v338Under();

function comeBack(): void {
  const { left } = K30;
  if (left && !pageOpen() && S.tab === left.tab) popBack(left);
  else forget();
}

/** The page was closed in another way than by going back: the person has gone on. */
function forget(): void {
  if (!K30.left || pageOpen()) return;
  K30.left = null;
  syncHistory();
}

export function installPopReturn(): void {
  around('qzBack', 'pop card', next => {
    if ($('k30pk')) {
      k30PopClose();
      return 1;
    }
    const closed = next();
    if (closed) comeBack();
    else K30.left = null;
    return closed;
  });
  after('xPlaceClose', 'pop card', comeBack);
  after('xCat', 'pop card', forget);
  after('go', 'pop card', forget);
  after('sheetsSettled', 'pop card', forget);
  stepsAside('k30pk', () => {
    const card = cardNow();
    if (!card) return undefined;
    k30PopClose();
    return () => popBack(card);
  });
  countInHistory(() => Number($('k30pk') !== null || K30.left !== null));
}
