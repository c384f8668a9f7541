import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { ki, kq } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { serverText } from '../../shell/text/words';
import type { Circle, Circles } from '../types';
import { K27 } from './state';

const FRESH = 90_000;

/** The circles; those read a short while ago will do, unless they are forced. */
export async function k27Cir(force = false): Promise<Circles> {
  if (!SV.on || (!force && now() - K27.cirAt < FRESH)) return K27.cir;
  try {
    Object.assign(K27, { cir: await api<Circles>('GET', 'circles'), cirAt: now() });
  } catch {
    // Those that are known stay.
  }
  return K27.cir;
}

export const circleWith = (id: number): Circle | undefined =>
  K27.cir.circles.find(circle => circle.id === id);

export const k27CIc = ({ icon }: Circle): Html => kq(icon, ki('people'));

/** Where a post can go to. */
export const circleOptions = (chosen: number): Html =>
  html`<option value="0">Post in: everywhere</option>${K27.cir.circles.map(
    ({ id, name }) => html`<option value="${id}" ${id === chosen && 'selected'}>${serverText(name)}</option>`,
  )}`;
