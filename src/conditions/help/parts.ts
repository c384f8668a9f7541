import { hourOf } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { dial } from '../../shell/parts/parts';
import { sign } from '../../shell/text/sign';
import { tenths } from '../../shell/text/text';

/** How far it is: 350 m, 1.4 km; nothing while nobody knows. */
export function away(km?: number): string {
  if (km === undefined) return '';
  return km < 1 ? `${Math.round(km * 1000)} m` : `${tenths(km)} km`;
}

/** Whom one can call, with the number to tap. */
export const callRow = ({ name, phone }: { name: string | Html; phone: string }): Html =>
  html`<li><b>${name}</b>${dial(phone, phone, name)}</li>`;

/** A call for help that never got through, and is too old to go out by itself: `yes` makes it again. */
export const stillNeeded = (at: number, yes: Html): Html =>
  html`<div class="dn-h">${sign('sos', 'bad')}<h2>Do you still need help?</h2><p>You called at ${hourOf(
    at,
  )}, and no answer came: Marhalo Zandrel may not know of it.</p></div><div class="x-stack">${yes}<button class="btn plain" ${tap('closeSheet')}>No, all is well</button></div>`;
