/*
 * Draws the team's editor and sends its changes to the server. Each change ends in k27ColTeam,
 * which reads the collections anew and redraws, so the screen follows the server's answer and not
 * a local guess. K27.ce holds the id of the collection whose listings are open, and 0 stands for
 * none. The search for listings to add draws into its own small part below, without a redraw of
 * the editor.
 */
import './collections.css';
import { DB } from '../../places/catalogue/db';
import type { CatalogueItem } from '../../places/types';
import { answeredFirst, saveShared } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm, tell } from '../../server/requests/send-form';
import { type Html, html, label, nothing } from '../../shell/markup';
import { on, self, tap, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { field, fieldError, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { searchField } from '../../shell/parts/search-field';
import { sure } from '../../shell/parts/sure';
import { openSheet, shownPart } from '../../shell/sheets/sheets';
import { drawOver } from '../../shell/sheets/unsent';
import { staying } from '../../shell/views/staying';
import type { Collection, CollectionItem } from '../types';
import { isShown, K27, k27Cols } from './load';

/** The team makes, fills, shows, hides and deletes collections. */

const listingsText = (count: number): Html => html`${count} [listing|listings]`;

function stateText(one: Collection): Html {
  if (!one.live) return html`Hidden`;
  // Being live is settled above, so isShown can fail here just for want of listings: a live
  // collection with one item needs another, with two it shows.
  return isShown(one) ? html`Showing` : html`Needs two listings to show`;
}

/**
 * The switch sends the opposite of the present state, 0 for a live collection and 1 for a hidden
 * one. Delete passes its own button along, because k27ColDel asks for confirmation on it.
 */
const row = (one: Collection): Html => {
  const { id, title, items, live } = one;
  return html`<div class="x-box col-r"><b>${title}</b><small class="mut">${listingsText(items.length)} · ${stateText(one)}</small><div class="x-buttons"><button class="btn" aria-pressed="${String(
    id === K27.ce,
  )}" ${tap('k27ColTeam', id)}>Choose listings</button><button class="btn" ${tap('k27ColLive', id, live ? 0 : 1)}>${
    live ? label('Hide|collection') : html`Show`
  }</button><button class="btn" ${tap('k27ColDel', id, self)}>Delete</button></div></div>`;
};

const inIt =
  (id: number) =>
  (item: CollectionItem): Html =>
    html`<div class="x-row"><span class="x-row-t"><b>${item.title}</b></span><button class="btn" aria-label="Take out ${item.title}" ${tap(
      'k27ColItem',
      id,
      item.id,
      false,
    )}>Take out</button></div>`;

const chosen = ({ id, title, items }: Collection): Html =>
  html`<h3 id="k27in">In “${title}”</h3>${
    items.length
      ? html`<div class="x-card">${items.map(inIt(id))}</div>`
      : html`<p class="mut">Nothing in it yet.</p>`
  }${searchField('Find a listing to add', on('input', 'k27ColFind', id, value), {
    placeholder: 'Type part of its name',
  })}<div id="k27f" aria-live="polite"></div>`;

const newOne = (): Html =>
  html`<h3>New collection</h3><form novalidate ${on('submit', 'k27ColNew', self)}>${field(
    'text',
    'title',
    'Name',
    {
      placeholder: 'For example: First day in Zandrel',
      more: html`maxlength="80"`,
    },
  )}${field('text', 'note', 'One line about it', {
    placeholder: 'Optional',
    more: html`maxlength="200"`,
  })}<button class="btn gold wide">Make it</button></form>`;

/** The team's editor for collections. */
export async function k27ColTeam(id = K27.ce): Promise<void> {
  // Taken before the wait, so that an editor whose list arrives after the person has moved on
  // doesn't open over another view.
  const still = staying();
  await k27Cols(true);
  if (!still()) return;
  // Compared before K27.ce is overwritten. The scroll to the listings happens just when another
  // collection was chosen, so adding or removing an item leaves the view where it was.
  const other = id !== K27.ce;
  K27.ce = id;
  const shown = shownPart('k27t');
  if (shown) {
    drawOver(shown, content());
    if (other) $('k27in')?.scrollIntoView({ block: 'center' });
    return;
  }
  openSheet(
    html`${sheetHead(html`Collections`, {
      sub: html`A collection shows on Explore once it is switched on and holds at least two listings.`,
    })}<div id="k27t">${content()}</div>`,
  );
}

function content(): Html {
  // With K27.ce at 0, or at a collection that is gone, nothing is found and the part with its
  // listings is left out.
  const one = K27.col.find(({ id }) => id === K27.ce);
  return html`${K27.col.map(row)}${one && chosen(one)}${newOne()}`;
}

const MOST = 8;

/**
 * Looks through the catalogue in memory at each input. Below two letters the results are cleared,
 * which differs from a search that found nothing and says so. Listings without a server id are
 * passed over, since the server couldn't be told which one to add, and so are those already in the
 * collection.
 */
export function k27ColFind(id: number, text: string): void {
  const name = text.trim().toLowerCase();
  const known = K27.col.find(one => one.id === id)?.items ?? [];
  const found =
    name.length < 2
      ? []
      : DB.items.filter(
          ({ srvId, name: own }) =>
            srvId && own.toLowerCase().includes(name) && !known.some(item => item.id === srvId),
        );
  draw($('k27f'), name.length < 2 ? nothing : results(id, found.slice(0, MOST)));
}

const results = (id: number, found: CatalogueItem[]): Html =>
  found.length
    ? html`<div class="x-card">${found.map(
        ({ srvId, name, area }) =>
          html`<div class="x-row"><span class="x-row-t"><b>${name}</b><small>${area}</small></span><button class="btn" aria-label="Add ${name}" ${tap(
            'k27ColItem',
            id,
            srvId!,
            true,
          )}>Add</button></div>`,
      )}</div>`
    : html`<p class="mut">No listing with that name.</p>`;

/**
 * An empty path posts to the collections themselves: k27ColLive sends an id along to change one,
 * while k27ColNew gives the same address no id.
 */
const send = (path: string, body: object): Promise<unknown> => api('POST', `admin/collections${path}`, body);

/** Makes a change and shows what came of it. */
async function change(work: Promise<unknown>, chosenThen = K27.ce): Promise<void> {
  try {
    // Whatever answeredFirst throws again skips the redraw and is told to the person; if it
    // settles the failure, the editor is drawn from a fresh read.
    await work.catch(answeredFirst);
    await k27ColTeam(chosenThen);
  } catch (error) {
    tell(error);
  }
}

/** Adds a listing, or takes it out. */
export const k27ColItem = (id: number, item_id: number, on: boolean): Promise<void> =>
  change(send(`/${id}/item`, { item_id, on }), id);

const NAMES = { title: 'Name', note: 'One line about it', live: 'Showing' } as const;

export function k27ColLive(id: number, live: 0 | 1): Promise<void> | void {
  const known = K27.col.find(one => one.id === id);
  if (!known) return;
  const { title, note } = known;
  // Title and note go along unchanged with the new live value, and NAMES gives each of the three
  // its label.
  return change(saveShared(known, { title, note, live }, NAMES, body => send('', { id, ...body })));
}

export function k27ColDel(id: number, button: HTMLElement): Promise<void> | void {
  // Nothing is sent until sure agrees. The 0 closes the listings part, as the deleted collection
  // may have been the open one.
  if (sure(button, 'Tap again to delete')) return change(send(`/${id}/delete`, {}), 0);
}

export function k27ColNew(form: HTMLFormElement): Promise<void> | void {
  const title = typed(form, 'title');
  if (!title) return fieldError(form, 'title', html`Give it a name`);
  return sendForm(form, 'title', async () => {
    const made = await oneTap<{ id: number }>('admin/collections', { title, note: typed(form, 'note') });
    // The new collection becomes the chosen one, so its search for listings is at hand at once.
    // Without an answer from oneTap the editor stays as it is.
    if (made) await k27ColTeam(made.id);
  });
}
