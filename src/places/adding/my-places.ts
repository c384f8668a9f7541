/*
 * Lists the places a person has added and lets them change or remove each one. `meMine` loads the
 * list and keeps it in `mine`; the buttons in the rows carry only an id, and editing and removing
 * look the place up there. After a removal or its undoing the list is loaded again.
 */
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendOnce, tell } from '../../server/requests/send-form';
import { dotted, type Html, html, label } from '../../shell/markup';
import { call, self, tap } from '../../shell/operations-table';
import { empty, sheetHead } from '../../shell/parts/parts';
import { k26Undo } from '../../shell/parts/undo-bar';
import { workCard } from '../../shell/parts/work-card';
import { PL_CAT } from '../catalogue/place-types';
import { plRefresh } from '../catalogue/public-places';
import type { PublicPlace } from '../types';
import { meAdd } from './add-place';
import { meNeedUser } from './need-user';

/** What the person has put on the map, and how far it is. */

let mine: PublicPlace[] = [];

export async function meMine(): Promise<void> {
  if (!meNeedUser(call('meMine'))) return;
  await openPage<PublicPlace[]>('me/places', list => {
    mine = list;
    return html`${sheetHead(html`📍 Places I added · ${list.length}`, {
      tools: html`<button class="btn" ${tap('meAdd')}>＋ Add</button>`,
    })}${
      list.length
        ? list.map(row)
        : empty(
            html`Nothing yet — add the football ground, the beach, the water point you know.`,
            html`<button class="btn gold" ${tap('meAdd')}>＋ Add a place</button>`,
          )
    }`;
  });
}

/**
 * A status without an entry here is shown as removed.
 */
const STATE: Record<string, () => Html> = {
  live: () => html`<b class="good">on the map</b>`,
  pending: () => html`⏳ the team is checking it`,
};

const row = ({ id, name, emoji, cat, status = '' }: PublicPlace): Html =>
  workCard(
    emoji || '📍',
    html`${name}`,
    dotted(label(PL_CAT[cat] ?? 'Place'), STATE[status]?.() ?? html`removed`),
    html`${
      status !== 'hidden' &&
      html`<button class="btn" aria-label="Edit ${name}" ${tap('meEditMine', id!)}>Edit</button><button class="btn" aria-label="Remove ${name}" ${tap(
        'meDel',
        id!,
        self,
      )}>✕</button>`
    }`,
  );

/**
 * An id that is not in the list gives `undefined`, and `meAdd` then opens an empty form.
 */
export const meEditMine = (id: number): void => meAdd(mine.find(place => place.id === id));

export async function meDel(id: number, button: HTMLButtonElement): Promise<void> {
  // Taken before the list is loaded again: afterwards the place may no longer be in `mine`, and
  // undoing needs all of it.
  const place = mine.find(one => one.id === id);
  // If the removal did not go through, the row stays and no undo is offered.
  if (!(await sendOnce(button, () => api('DELETE', `places/${id}`)))) return;
  // It goes to the team once more.
  const back = (): Promise<void> => api('POST', 'places', place).then(meMine, tell);
  k26Undo(html`Removed`, () => void back());
  // The map is refreshed alongside; only the list is waited for.
  void plRefresh(true);
  await meMine();
}
