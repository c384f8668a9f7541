import { type Html, html } from '../../shell/markup';
import { dial } from '../../shell/parts/parts';
import { tenths } from '../../shell/text/text';

/** How far it is: 350 m, 1.4 km; nothing while nobody knows. */
export function away(km?: number): string {
  if (km === undefined) return '';
  return km < 1 ? `${Math.round(km * 1000)} m` : `${tenths(km)} km`;
}

/** Whom one can call, with the number to tap. */
export const callRow = ({ name, phone }: { name: string | Html; phone: string }): Html =>
  html`<li><b>${name}</b>${dial(phone, phone, name)}</li>`;
