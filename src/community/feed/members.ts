import './members.css';
import { SV } from '../../server/state';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import type { Sticker } from '../kinds';

const GREET: readonly Sticker[] = ['palm', 'donkey', 'sun', 'dhow'];

/** For the eye only: one that does not come leaves nothing in its place. */
const greets = (sticker: Sticker): Html =>
  html`<img src="img/stickers/${sticker}.webp" alt="" width="64" height="64" data-lost="remove">`;

/** Shows the way in to who is not signed in; false for members, and where there is no server to ask. */
function k33Members(): boolean {
  const body = $('jamiiBody');
  if (!body || !SV.base || SV.user || SV.token) return false;
  draw(
    body,
    html`<div class="k33mem"><div aria-hidden="true">${GREET.map(greets)}</div><h2>Community</h2><p>Zandrel’s own page: news, events, what needs fixing, and the good moments. It is for members, so everyone knows who says what.</p><button class="btn gold wide" ${tap(
      'openAccount',
      'up',
    )}>Join in one step</button><button class="btn wide" ${tap(
      'openAccount',
      'in',
    )}>I have an account</button><small>Google, email or phone. We never post for you.</small></div>`,
  );
  return true;
}

/** Posts are for members. */
export const membersOnly = (next: () => void): void => {
  if (!k33Members()) next();
};
