/*
 * Adds a section to the cart in which the signed-in person chooses what happens when a shop item
 * is sold out. outOfStock shows it at once and starts read, which fetches the saved choice and
 * draws the section again; a tap goes through v343Subst, which saves first and then draws. V343.of
 * tells whose choice V343.sub is.
 */
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import type { Block } from '../../shell/explore/explore-sheet';
import { type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import type { Word } from '../../words';
import type { Shown } from '../cart/cart';
import type { Substitution } from './types';

/** What a shop does when something is sold out before it is packed. */

const CHOICES: [key: Substitution, name: Word][] = [
  ['swap', 'Swap it'],
  ['call', 'Call me'],
  ['refund', 'Refund it'],
];

/** The choice of the person who is signed in, once it is known. */
const V343 = { sub: '' as Substitution | '', of: undefined as number | undefined };

const box = (): Html =>
  html`<h3>If something is out of stock</h3><div class="seg" role="group">${CHOICES.map(
    ([key, name]) =>
      html`<button aria-pressed="${String(V343.sub === key)}" ${tap('v343Subst', key)}>${label(name)}</button>`,
  )}</div>`;

const subDraw = (): void => draw($('v343s'), box());

async function read(): Promise<void> {
  const of = SV.user?.id;
  // The id is noted before the request goes out, so drawing the cart again meanwhile sends no
  // second one.
  if (V343.of === of) return;
  Object.assign(V343, { sub: '', of });
  const answer = await api<{ choice: Substitution | '' }>('GET', 'me/subst').catch(() => undefined);
  // Somebody else may have signed in during the request; the late answer is then dropped.
  if (V343.of !== of) return;
  // After a failure the id is cleared, so the next drawing of the cart asks again.
  if (answer) V343.sub = answer.choice;
  else V343.of = undefined;
  subDraw();
}

/** Stands at the end of a cart with things from shops. */
export function outOfStock(blocks: Block[], lines: Shown[]): Block[] | undefined {
  if (!SV.on || !SV.user || !lines.some(({ item }) => item.cat === 'shop' && !item.mto)) return undefined;
  if (V343.of !== SV.user.id) V343.sub = '';
  void read();
  const at = blocks.findIndex(({ name }) => name === 'foot');
  const mine = { name: 'out of stock', markup: html`<section id="v343s" class="ct-out">${box()}</section>` };
  return [...blocks.slice(0, at), mine, ...blocks.slice(at)];
}

export async function v343Subst(choice: Substitution): Promise<void> {
  const of = SV.user?.id;
  try {
    // The pressed button changes only after the server has accepted the choice; a failure leaves
    // the old one standing.
    await api('POST', 'me/subst', { choice });
    Object.assign(V343, { sub: choice, of });
    subDraw();
  } catch (error) {
    tell(error);
  }
}
