/*
 * Opens the sheet for being found on the map. It first makes sure of an account, then loads the
 * person's own data, their friends and the people who can be seen, and builds the markup from the
 * answers. The look is put into `QZV.av` before that, because the portrait is drawn from there.
 */
import './live.css';
import { needAccount } from '../../../server/account/need-account';
import { api } from '../../../server/requests/api';
import { openPage } from '../../../server/requests/open-page';
import { type Html, html } from '../../../shell/markup';
import { call, on, self, tap } from '../../../shell/operations-table';
import { field } from '../../../shell/parts/form';
import { sheetHead } from '../../../shell/parts/parts';
import { QZV } from '../state';
import { askName, friendRows } from './friends';
import { liveRefresh } from './live';
import { FIRST_LOOK } from './looks';
import { portrait } from './portrait';
import { sharingNow } from './sharing-now';
import type { FriendEntry, LiveMe } from './types';

/** Being found on the map: how one looks there, who may see it, and for how long. */

/** `code` is that of a friend who has sent it. */
export async function openLiveSheet(code = ''): Promise<void> {
  // The call is handed over with its code; on a false answer nothing is loaded.
  if (!needAccount(call('openLiveSheet', code))) return;
  // `liveRefresh` gives no rows back but fills `QZV.live`, where `friendRows` looks for friends
  // who are live, so it must have ended too.
  await openPage(
    () => Promise.all([api<LiveMe>('GET', 'me/live'), api<FriendEntry[]>('GET', 'friends'), liveRefresh()]),
    ([me, friends]) => {
      QZV.liveMe = me;
      // Later parts win: an avatar with only the hat "cap" keeps the skin, clothes and colour of
      // `FIRST_LOOK`. The copy matters because `pickLook` writes into this object.
      QZV.av = { ...FIRST_LOOK, ...me.avatar };
      return sheet(me, friends, code);
    },
  );
}

/**
 * `saveAvatar` and `drawFriends` find `liveLook` and `liveFriends` by these ids to redraw them in
 * place.
 */
const sheet = ({ friend_code }: LiveMe, friends: FriendEntry[], code: string): Html =>
  html`${sheetHead(html`📍 Live on the map`, {
    sub: html`Only the people you choose see you, and it switches itself off after two hours. Stop any time.`,
  })}<section class="live-me"><span id="liveLook">${portrait(QZV.av)}</span><div><b>Your character</b><p class="mut">How you appear on the map</p><button class="btn" ${tap(
    'openAvatar',
  )}>Change look</button></div></section><div id="liveNow">${sharingNow()}</div><h3>Friends</h3>${askName()}<section class="live-code"><div><small>Your code — share it with family and friends</small><b>${friend_code}</b></div><button class="btn" ${tap(
    'shareCode',
    friend_code,
  )}>Share</button></section><form class="live-add" novalidate ${on('submit', 'addFriend', self)}>${field(
    'text',
    'code',
    'Add a friend by their code',
    {
      value: code,
      placeholder: 'Their code, e.g. K4MPX7',
      more: html`maxlength="8" autocapitalize="characters" spellcheck="false"`,
    },
  )}<button class="btn gold">Add</button></form><div id="liveFriends">${friendRows(friends)}</div>`;
