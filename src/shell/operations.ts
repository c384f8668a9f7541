import { qzBack } from './back';
import { copyLink } from './copy';
import { xsStep } from './explore-drag';
import { xExplore, xHome } from './explore-frame';
import { xCat, xListBack, xsSnap } from './explore-sheet';
import { ready } from './operations-table';
import { slideCloseSheet } from './sheet-drag';
import { closeSheet } from './sheets';
import { go, rerender } from './views';

export const frame = ready({
  go,
  rerender,
  qzBack,
  closeSheet,
  copyLink,
  slideCloseSheet,
  xCat,
  xListBack,
  xsSnap,
  xsStep,
  xExplore,
  xHome,
});
