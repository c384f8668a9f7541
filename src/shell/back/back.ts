import { xCat, xsSnap } from '../explore/explore-sheet';
import { XS } from '../explore/explore-state';
import { guard } from '../fault';
import { hookPoint } from '../hooks';
import { call, run } from '../operations-table';
import { isOpen } from '../sheets/sheets';
import { leaveOverlay, leaveSheet } from '../sheets/unsent';
import { S } from '../state';
import { go } from '../views/views';
import { listOf, type OverlayId, openOverlays, overlaysOverSheets } from './overlays';
import { asReturn } from './returning';

/** 1 when something was closed, 0 when nothing was left to close. */
export type Closed = 0 | 1;

const leaveTop = ([top]: OverlayId[]): void => {
  const list = listOf(top!);
  if (list) list();
  else leaveOverlay(top!);
};

/** What back does, the topmost thing first; the first case that applies closes. */
const cases: [applies: () => boolean, close: () => void][] = [
  [() => overlaysOverSheets().length > 0, () => leaveTop(overlaysOverSheets())],
  [() => isOpen('sheet2'), () => leaveSheet('sheet2')],
  [() => isOpen('sheet'), () => leaveSheet()],
  [() => openOverlays().length > 0, () => leaveTop(openOverlays())],
  [() => S.tab === 'trips', () => asReturn(() => go('mimi'))],
  [() => S.tab !== 'ramani', () => asReturn(() => go('ramani'))],
  [() => XS.mode === 'place', () => void run(call('xPlaceClose'))],
  [() => XS.mode === 'list', () => xCat(null)],
  [() => XS.state !== 'peek' && XS.state !== 'hide', () => xsSnap('peek')],
];

/**
 * The one way back: the browser's and the phone's back key, back buttons, swipes and Escape all end here.
 * An overlay adds a step that closes it when it is shown.
 */
export const qzBack = hookPoint(
  'qzBack',
  (): Closed =>
    guard('back', (): Closed => {
      const [, close] = cases.find(([applies]) => applies()) ?? [];
      close?.();
      return close ? 1 : 0;
    }) ?? 0,
  [
    'quick sheet',
    'view back stack',
    'sheet back stack',
    'tab trail',
    'viewer page',
    'category choice',
    'open circle',
    'day wizard',
    'view-map mode',
    'category history',
    'walking panel',
    'notifications',
    'pop card',
    'panels',
    'scroll keep',
    'taps that wait',
    'list left',
  ],
);
