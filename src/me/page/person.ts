/*
 * Draws the head of the Me tab: face, name, counts and shortcuts. Everything about the person goes
 * through whoIsIn, so the page can show a remembered person before the server answers, and changes
 * by itself at the next drawing. Nothing here is fetched; the counts are read from state that
 * other parts of the app keep.
 */
import './person.css';
import { myVendors } from '../../places/card/saved';
import { myOrders } from '../../places/orders/my-orders';
import { V30 } from '../../places/state';
import { knownPerson } from '../../server/account/person';
import { img } from '../../server/requests/api';
import { SV } from '../../server/state';
import type { User } from '../../server/types';
import { XS } from '../../shell/explore/explore-state';
import { ki } from '../../shell/icons/icons';
import { emblem, type Html, html, label, type Part } from '../../shell/markup';
import { type Action, call, tap } from '../../shell/operations-table';
import type { Word } from '../../words';

/** Who is signed in, at the head of the Me tab. */

/** Until the server has said who is signed in, it is whom the phone knew last. */
export const whoIsIn = (): User | undefined => SV.user ?? knownPerson();

/** Nobody is signed in, and as far as the phone knows the server is there. */
export const maySignIn = (): boolean => !whoIsIn() && (SV.on || SV.reading !== null);

/**
 * A picture comes first, then the first letter of the name, then an icon if the name is blank: '
 * amina' gives 'A', while spaces alone give the icon. Nobody known gives the palm.
 */
function avatar(): Html {
  const user = whoIsIn();
  const face = user?.avatar
    ? html`<img src="${img(user.avatar)}" alt="" data-lost="remove">`
    : html`<span>${user ? user.name.trim().charAt(0).toUpperCase() || ki('user') : emblem('🌴')}</span>`;
  // Only a known person has a profile to edit, so for others the face is no button.
  return user
    ? html`<button class="me-face" aria-label="Edit profile" ${tap('xProfileEdit')}>${face}</button>`
    : html`<span class="me-face">${face}</span>`;
}

function underName(): Html | string {
  const user = whoIsIn();
  // The phone number is kept without its plus, so '254712345678' is shown as '+254712345678'. The
  // email stands in when there is no number.
  if (user) return user.phone ? `+${user.phone}` : user.email;
  return maySignIn() ? html`Sign in to book, review and follow` : html`Offline`;
}

/** A count that leads to what it counts. */
const figure = (count: Part, name: Word, action: Action): Html =>
  html`<button class="me-figure" ${tap(action)}><b>${count}</b><small>${label(name)}</small></button>`;

function figures(): Html {
  // Two counts make one figure: 1 order and 0 others read '1 booking', and 0 in all reads '0
  // bookings'. For a known person whose orders have not come, a dash replaces the number.
  const bookings = XS.orders + XS.others;
  const vendors = myVendors().length;
  return html`<div class="me-figures">${figure(
    // Without an answer nobody knows whether there are none.
    !whoIsIn() || myOrders() ? bookings : '–',
    bookings === 1 ? 'booking' : 'bookings',
    call('openBookings'),
  )}${figure(
    V30.saved.length,
    'saved',
    call('v30Saved'),
  )}${figure(vendors, vendors === 1 ? 'vendor' : 'vendors', call('v30Saved', 'vendor'))}</div>`;
}

const actions = (): Html =>
  html`<div class="me-acts"><button class="btn" ${tap('xProfileEdit')}>Edit profile</button
  ><button class="btn" ${tap('v31Share', 'vendor', '', 'Marhalo Zandrel')}>Share Marhalo Zandrel</button></div>`;

export function person(): Html {
  const user = whoIsIn();
  return html`<section class="x-box"><div class="me-who">${avatar()}<div class="me-name"><h2>${
    user ? user.name || 'Marhalo' : html`Marhalo, guest`
  }</h2><p class="mut">${underName()}</p></div></div>${
    user?.bio && html`<p class="me-bio">${user.bio}</p>`
  }${figures()}${user && actions()}</section>`;
}

/**
 * highlights finds 'Messages' by this very name to hide it from visitors, so a new wording here
 * has to be made there as well.
 */
const SHORTCUTS: [emoji: string, name: Word, action: Action][] = [
  ['🔖', 'Saved|list', call('v30Saved')],
  ['🧺', 'Cart', call('v30Cart')],
  ['🗓', 'Plans', call('v30Plan')],
  ['🏪', 'Vendors', call('v30Saved', 'vendor')],
  ['♡', 'Activity', call('openAlerts')],
  ['✈', 'Messages', call('chatList')],
];

/** The strip of round buttons under the person. */
export const highlights = (): Html =>
  html`<div class="me-marks hscroll">${SHORTCUTS.filter(([, name]) => whoIsIn() || name !== 'Messages').map(
    ([emoji, name, action]) =>
      html`<button ${tap(action)}><span>${emblem(emoji)}</span>${label(name)}</button>`,
  )}</div>`;
