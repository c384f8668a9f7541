/*
 * Builds the page that lists producer groups, each with its summary, a way to its own page and a
 * row of its listings. The block is drawn at once from the list in memory, then its fill step
 * reads the groups again and redraws it by its id.
 */
import './groups.css';
import { itemBySrv } from '../../places/catalogue/find';
import { V343_C } from '../../places/categories/added-categories';
import { itemEntry } from '../../places/feed/feed';
import { type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { empty } from '../../shell/parts/parts';
import type { PageBlock } from '../category/page-block';
import { v341Row } from '../category/parts';
import type { ProducerGroup } from '../types';
import { GROUPS, groupLine, v343Groups } from './groups';

/** The page of the groups and co-operatives: each with what it offers. */

const offers = (items: readonly number[]) =>
  items.flatMap(id => {
    // An id that the catalogue doesn't know adds nothing: three ids with one unknown give two
    // cards.
    const item = itemBySrv(id);
    return item ? { ...itemEntry(item), sk: '' } : [];
  });

/**
 * The position keeps the row names of the groups apart: grp0, grp1 and so on.
 */
function groupCard(group: ProducerGroup, at: number): Html {
  const { slug, name, note, items } = group;
  const entries = offers(items);
  return html`<section class="k13grp"><header><div><h3>${name}</h3><p>${groupLine(group)}</p></div><button class="btn" aria-label="The page of ${name}" ${tap(
    'xPlace',
    'shop',
    slug,
  )}>Their page</button></header>${note && html`<p>${note}</p>`}${
    entries.length ? v341Row(entries, 'shop', `grp${at}`) : html`<p class="mut">Nothing listed yet.</p>`
  }</section>`;
}

function list(why: Html): Html {
  const { list } = GROUPS;
  // An undefined list means not read yet, so the reason is shown; an empty array means that the
  // town really has no groups.
  if (!list) return empty(why, false);
  return list.length
    ? html`${list.map(groupCard)}`
    : empty(
        html`No groups have joined yet. A group is added by the team, or by its own members from their business profile.`,
      );
}

const page = (why: Html): Html => html`<div id="k13grps">${list(why)}</div>`;

/** Reads the groups anew; whoever has gone on to another page keeps that. */
async function fill(): Promise<void> {
  // Success gives the connection text too, because v343Groups also resolves when the server link
  // is off. It appears only if there is still no list; after a failure, an older list stays in
  // view.
  const why = await v343Groups(true).then(
    () => html`No connection — this needs the internet. Try again when you have signal.`,
    (error: Error) => html`${error.message}`,
  );
  redraw($('k13grps'), page(why));
}

export const groupsPage = (): PageBlock[] => [
  { name: 'lead line', markup: html`<p class="k11lead">${label(V343_C.grp!.lead)}</p>` },
  { name: 'producer groups', markup: page(html`…`), fill: () => void fill(), waits: !GROUPS.list },
];
