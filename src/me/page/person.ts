import './person.css';
import { V30 } from '../../places/card/v30';
import { img } from '../../server/requests/api';
import { SV } from '../../server/state';
import { XS } from '../../shell/explore/explore-state';
import { ki } from '../../shell/icons/icons';
import { emblem, type Html, html, label } from '../../shell/markup';
import { type Action, allBuilt, call, tap } from '../../shell/operations-table';
import type { Word } from '../../words';

/** Who is signed in, at the head of the Me tab. */

function avatar(): Html {
  const { user } = SV;
  const face = user?.avatar
    ? html`<img src="${img(user.avatar)}" alt="" data-lost="remove">`
    : html`<span>${user ? user.name.trim().charAt(0).toUpperCase() || ki('user') : emblem('🌴')}</span>`;
  const edit = call('xProfileEdit');
  return user && allBuilt(edit)
    ? html`<button class="me-face" aria-label="Edit profile" ${tap(edit)}>${face}</button>`
    : html`<span class="me-face">${face}</span>`;
}

function underName(): Html | string {
  const { user, on } = SV;
  if (user) return user.phone ? `+${user.phone}` : user.email;
  return on ? html`Sign in to book, review and follow` : html`Offline`;
}

/** A count; one that leads somewhere can be tapped. */
function figure(count: number, name: Word, action: Action): Html {
  const text = html`<b>${count}</b><small>${label(name)}</small>`;
  return allBuilt(action)
    ? html`<button class="me-figure" ${tap(action)}>${text}</button>`
    : html`<span class="me-figure">${text}</span>`;
}

function figures(): Html {
  const vendors = new Set([
    ...SV.following,
    ...V30.saved.filter(({ t }) => t === 'vendor').map(({ id }) => id),
  ]);
  return html`<div class="me-figures">${figure(XS.orders, 'bookings', call('openBookings'))}${figure(
    V30.saved.length,
    'saved',
    call('v30Saved'),
  )}${figure(vendors.size, 'vendors', call('v30Saved', 'vendor'))}</div>`;
}

const actions = (): Html =>
  html`<div class="me-acts"><button class="btn plain" ${tap('xProfileEdit')}>Edit profile</button
  ><button class="btn plain" ${tap('v31Share', 'vendor', '', 'Marhalo Zandrel')}>Share Marhalo Zandrel</button></div>`;

export const person = (): Html =>
  html`<section class="me-card"><div class="me-who">${avatar()}<div class="me-name"><h2>${
    SV.user ? SV.user.name || 'Marhalo' : html`Marhalo, guest`
  }</h2><p class="mut">${underName()}</p></div></div>${
    SV.user?.bio && html`<p class="me-bio">${SV.user.bio}</p>`
  }${figures()}${SV.user && actions()}</section>`;

const SHORTCUTS: [emoji: string, name: Word, action: Action][] = [
  ['🔖', 'Saved|list', call('v30Saved')],
  ['🧺', 'Cart', call('v30Cart')],
  ['🗓', 'Plans', call('v30Plan')],
  ['🏪', 'Vendors', call('v30Saved', 'vendor')],
  ['♡', 'Activity', call('openAlerts')],
  ['✈', 'Messages', call('chatList')],
];

/** The strip of round buttons under the person. */
export function highlights(): Html | false {
  const shown = SHORTCUTS.filter(([, name, action]) => allBuilt(action) && (SV.user || name !== 'Messages'));
  return (
    shown.length > 1 &&
    html`<div class="me-marks hscroll">${shown.map(
      ([emoji, name, action]) =>
        html`<button ${tap(action)}><span>${emblem(emoji)}</span>${label(name)}</button>`,
    )}</div>`
  );
}
