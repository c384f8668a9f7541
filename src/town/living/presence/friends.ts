/*
 * Draws the friends part of the live sheet and sends its changes to the server: a request by code,
 * an acceptance, a removal. Each of these ends in `drawFriends`, which reads the list again
 * instead of patching a row, and refreshes the live people along with it because a row depends on
 * both. The own name and the sharing of one's code are handled apart from that list.
 */
import { shareLink } from '../../../places/sharing/links';
import { passOn } from '../../../places/sharing/share';
import { keepName } from '../../../server/account/own-name';
import { api } from '../../../server/requests/api';
import { sendForm, sendOnce } from '../../../server/requests/send-form';
import { SV } from '../../../server/state';
import { type Html, html, label } from '../../../shell/markup';
import { on, self, tap } from '../../../shell/operations-table';
import { $, draw } from '../../../shell/page';
import { field, input, typed } from '../../../shell/parts/form';
import { xTold } from '../../../shell/parts/rows';
import { ungapped } from '../../../shell/text/text';
import { k29T } from '../../../shell/text/words';
import { toast } from '../../../shell/toast';
import type { Word } from '../../../words';
import { QZV } from '../state';
import { liveRefresh } from './live';
import type { FriendEntry } from './types';

/** The people whom somebody lets find them. */

const STATUS: Record<FriendEntry['status'], Word> = {
  friends: 'Friends',
  sent: 'Waiting|answer',
  asks_you: 'Wants to connect',
};

const row = ({ id, name, status }: FriendEntry): Html => {
  // `live-` and the number is the id that `mergeLive` gives a figure, so `QZV.live` has to be up
  // to date before rows are drawn. A figure found here replaces the status text and adds the
  // Follow button, which takes the figure's id and not the friend's.
  const figure = QZV.live.find(one => one.id === `live-${id}`);
  return xTold(
    html`🙂`,
    name,
    label(figure ? 'Friend · live' : STATUS[status]),
    html`${figure && html`<button class="btn" ${tap('actorFollow', figure.id)}>⌖ Follow</button>`}${
      status === 'asks_you' && html`<button class="btn gold" ${tap('friendAccept', id, self)}>Accept</button>`
    }<button class="x-ib" aria-label="Remove ${name}" ${tap('friendRemove', id, self)}>✕</button>`,
  );
};

export const friendRows = (friends: readonly FriendEntry[]): Html =>
  friends.length
    ? html`<div class="x-card">${friends.map(row)}</div>`
    : html`<p class="mut">No friends yet.</p>`;

/** The list as it is now; who may be seen on the map has changed with it. */
async function drawFriends(): Promise<void> {
  // Both are awaited before drawing because the rows look people up in `QZV.live`. If the list
  // cannot be read, this rejects and the old rows stay.
  const [friends] = await Promise.all([api<FriendEntry[]>('GET', 'friends'), liveRefresh()]);
  // The sheet may have been closed while the answers were on their way.
  const list = $('liveFriends');
  if (list) draw(list, friendRows(friends));
}

export async function addFriend(form: HTMLFormElement): Promise<void> {
  const code = ungapped(typed(form, 'code'));
  if (!code) return;
  await sendForm(form, 'code', async () => {
    const { status, name } = await api<FriendEntry>('POST', 'friends', { code });
    // Reached only once the server has taken the code; one that is refused stays in the field to
    // be corrected.
    input(form, 'code').value = '';
    toast(status === 'friends' ? html`You and ${name} are connected` : html`Request sent to ${name}`, 3500);
    await drawFriends();
  });
}

/**
 * The redraw is part of the work that `sendOnce` waits for. When the request fails it is skipped,
 * and the row keeps its Accept button.
 */
export const friendAccept = (id: number, button: HTMLButtonElement): Promise<boolean> =>
  sendOnce(button, () => api('POST', `friends/${id}/accept`).then(drawFriends));

/**
 * The ✕ stands on rows of every status, so the same request also goes out for somebody who is
 * still waiting or has only asked.
 */
export const friendRemove = (id: number, button: HTMLButtonElement): Promise<boolean> =>
  sendOnce(button, () => api('DELETE', `friends/${id}`).then(drawFriends));

/** Friends read the code of somebody who has no name yet. */
export const askName = (): Html | false =>
  !SV.user?.name &&
  html`<form class="live-add" novalidate ${on('submit', 'saveOwnName', self)}>${field(
    'name',
    'name',
    'Your name',
    {
      placeholder: 'As your friends know you',
    },
  )}<button class="btn gold">Save</button></form>`;

export const saveOwnName = (form: HTMLFormElement): Promise<void> =>
  keepName(form, name => {
    // `askName` decides about this form only when the sheet is built, so an open sheet would go on
    // asking.
    form.remove();
    toast(html`Your friends see you as ${name}`);
  });

export function shareCode(code: string): void {
  const text = k29T('Find me on Marhalo Zandrel — my friend code is {1}', code);
  passOn(text, text, shareLink('friend', code));
}
