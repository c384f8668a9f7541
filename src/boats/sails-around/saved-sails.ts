/*
 * Keeps a short list of sails on the phone and shows it in a sheet. Saving is a toggle on the sail
 * held in K23.one: it stores a small copy of that sail's fields, or drops the copy, and then opens
 * the sail again. Writing and showing pass through the same day filter, so a sail whose day is
 * over vanishes from the sheet at once and from storage at the next save.
 */
import './sails-around.css';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { empty, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { wholeText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { k23D, k23Nice } from '../sails/days';
import { isKind, K23_K } from '../sails/kinds';
import { k23Open } from '../sails/sail-sheet';
import { savedSails } from '../sails/saved';
import { K23 } from '../sails/state';

/** Sails kept for later on this phone, until their day has passed. */

const MOST = 20;

type Saved = ReturnType<typeof savedSails.get>[number];

const toCome = (sails: Saved[]): Saved[] => sails.filter(({ day }) => day >= k23D(0));

/** Keeps the open sail, or lets it go. */
export function k23Save(token: string): void {
  const sail = K23.one;
  // The fields to store come from K23.one, so a tap for a sail that is no longer there does
  // nothing.
  if (sail?.token !== token) return;
  const { kind, title, day, at, jetty } = sail;
  const all = savedSails.get();
  const others = all.filter(one => one.token !== token);
  // Equal lengths mean the token was not in the list, so this tap saves; a shorter list means it
  // was there and is now taken out.
  const saves = others.length === all.length;
  const next = saves ? [{ token, kind, title, day, at, jetty }, ...others] : others;
  // Past days go before the cut, so they use up no place. The newest stands first: with 20 kept, a
  // 21st pushes out the one saved longest ago.
  savedSails.set(toCome(next).slice(0, MOST));
  toast(saves ? html`Saved. Find it on the Boats page` : html`Removed from saved`);
  void k23Open(token, sail);
}

const row = ({ token, kind, title, day, at, jetty }: Saved): Html =>
  html`<li><button class="x-box sl-kept" ${tap('k23Open', token)}><span class="sl-i">${ki(
    K23_K[isKind(kind) ? kind : 'sunset'].icon,
  )}</span><span><b>${wholeText(title)}</b><small>${k23Nice(day)} · ${at} · ${wholeText(jetty)}</small></span><i>Open ›</i></button></li>`;

/** The sails that somebody has saved. */
export function k23Saved(): void {
  const sails = toCome(savedSails.get());
  openSheet(
    html`${sheetHead(html`Saved sails`)}${
      sails.length
        ? html`<ul class="sms">${sails.map(row)}</ul>`
        : empty(html`Nothing saved yet. Open a sail and tap Save.`)
    }`,
  );
}
