/*
 * Ties the community to the rest of the app by registering operations, links, the `jamii` screen
 * and its way back, and hooks on functions that live elsewhere. Two wrappers stand around
 * `renderJamii`, one for circles and one for the members gate, and either can keep the feed from
 * being drawn. Other hooks clear `K30` and `K27` when the person or the page changes.
 */
import { addLinks } from '../places/sharing/link-table';
import { asReturn } from '../shell/back/returning';
import { trail, v338Base } from '../shell/back/tab-trail';
import { after, around, before, late } from '../shell/hooks';
import { addOperations, call, run } from '../shell/operations-table';
import { $ } from '../shell/page';
import { S } from '../shell/state';
import { lateScreen } from '../shell/views/late-screen';
import { K27 } from './circles/state';
import * as operations from './operations';
import { K30 } from './state';

export function installCommunity(): void {
  addOperations(operations);
  addLinks(() => import('./links'));
  lateScreen('jamii', call('renderJamii'));
  trail.MAIN.push('jamii');
  trail.OPEN.jamii = call('feedBack');
  around(
    'renderJamii',
    'circles',
    late(() => import('./circles/page'), 'withCircles'),
  );
  // With a circle open on this tab, back leads to the side `c` of the community and `next` is not
  // called; otherwise the usual way back goes on.
  around('qzBack', 'open circle', next => {
    if (!K27.cf || S.tab !== 'jamii' || !v338Base()) return next();
    asReturn(() => void run(call('chooseCommunitySide', 'c')));
    return 1;
  });
  around(
    'renderJamii',
    'members gate',
    late(() => import('./feed/members'), 'membersOnly'),
  );
  before(
    'accountGone',
    'unfinished posts',
    late(() => import('./compose/draft'), 'forgetDraftsOf'),
  );
  // What the next person may see, the server says anew.
  after('clearAccount', 'posts', () => {
    // An empty list also makes `feedBack` draw the page anew instead of restoring what the last
    // person saw.
    K30.list = [];
    Object.assign(K27, { cf: 0, jt: '' });
  });
  after('sheetRestored', 'chat', () => {
    if ($('chMsgs')) void run(call('chatAgain'));
    if ($('chL')) void run(call('chatListAgain'));
  });
  after('sendWaiting', 'chat', () => {
    if ($('chMsgs')) void run(call('chatNews'));
  });
  // Who leaves the page has seen what a link has put first.
  before('go', 'community', tab => {
    // `openLinkedPost` sets `linked` and then goes to `jamii`, so that tab has to be left out here
    // or the link would be lost.
    if (tab !== 'jamii') K30.linked = 0;
  });
}

const REMIND_AFTER = 8000;

/** After the first screen. */
export const startCommunity = (): void =>
  void setTimeout(
    () => void import('./events/reminders').then(({ remindOfTomorrow }) => remindOfTomorrow()),
    REMIND_AFTER,
  );
