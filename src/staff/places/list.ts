/*
 * Lists the public places for the team, with a filter and buttons to edit, move, hide or show
 * them. Opening it reads everything from the server into the kept list, and the rows are drawn
 * from there, so a later change needs a redraw and no second read. Typing and redrawing share one
 * filter text, so the selection survives when a row is hidden. Moving a place goes through the map
 * picker instead.
 */
import './places.css';
import { showOnMap } from '../../map/moving/fly-to';
import { plPick } from '../../map/picker/picker';
import { llXY, M_PER_UNIT } from '../../map/units';
import { vb } from '../../map/view';
import { PL_CAT } from '../../places/catalogue/place-types';
import { plRefresh } from '../../places/catalogue/public-places';
import type { PublicPlace } from '../../places/types';
import { xTeamOnly } from '../../server/account/team-only';
import { changedMeanwhile } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendOnce } from '../../server/requests/send-form';
import { dotted, type Html, html, label } from '../../shell/markup';
import { on, self, tap, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { empty, sheetHead } from '../../shell/parts/parts';
import { searchField } from '../../shell/parts/search-field';
import { workCard } from '../../shell/parts/work-card';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { movePlace } from './editor';
import { keepPlace, keepPlaces, teamPlace, teamPlaces } from './kept-list';

/** Every public place, for the team: also those that wait or are hidden. */

let filter = '';

export async function xTeamPlaces(): Promise<void> {
  if (!xTeamOnly()) return;
  await openPage<PublicPlace[]>('team/places', list => {
    // This comes before rows(), which reads the kept list and not `list`.
    keepPlaces(list);
    // The search field opens empty, so the text from last time has to go too.
    filter = '';
    // The heading counts live places, while the rows also show waiting and hidden ones.
    const live = list.filter(({ status }) => status === 'live').length;
    return html`${sheetHead(html`🗺 Places on the map · ${live}`, {
      tools: html`<button class="btn" ${tap('xTeamPlace')}>＋ Add</button>`,
    })}${searchField('Filter', on('input', 'xTeamPlacesList', value), { placeholder: 'Filter…' })}<div id="plL">${rows()}</div>`;
  });
}

/**
 * The cut comes after filtering: of 200 fitting places the first 80 are drawn, and a longer search
 * text brings up the others.
 */
const MOST = 80;

function rows(): Html {
  // The filter is already trimmed and in lower case, so “market” finds “Town Market”. An empty
  // filter fits every place. The defaults keep the word “undefined” out of the searched text.
  const fitting = teamPlaces().filter(({ name, kind = '', area = '' }) =>
    `${name} ${kind} ${area}`.toLowerCase().includes(filter),
  );
  return fitting.length ? html`${fitting.slice(0, MOST).map(row)}` : empty(html`No places match.`, false);
}

const row = ({ id, name, emoji, kind, cat, area, status, added_by }: PublicPlace): Html => {
  // This also sets what the last button asks for. A waiting place is not hidden, so it gets Hide.
  const hidden = status === 'hidden';
  return html`<div class="${hidden && 'pl-off'}">${workCard(
    emoji || '📍',
    html`${name}`,
    dotted(
      kind ? serverText(kind) : label(PL_CAT[cat] ?? 'Place'),
      area,
      hidden && html`hidden`,
      status === 'pending' && html`⏳ waiting`,
      added_by && html`by ${added_by}`,
    ),
    html`<button class="btn" aria-label="Edit ${name}" ${tap('v327PlEdit', id!)}>Edit</button><button class="btn" aria-label="Move ${name}" ${tap(
      'xTeamPlaceMove',
      id!,
    )}>Move</button><button class="btn" ${tap('xTeamPlaceHide', id!, hidden ? 'live' : 'hidden', self)}>${
      hidden ? html`Show` : html`Hide`
    }</button>`,
  )}</div>`;
};

/** The rows that fit what is typed. */
export function xTeamPlacesList(text: string): void {
  filter = text.trim().toLowerCase();
  // Just the rows are replaced; the search field stays as it is while someone types.
  draw($('plL'), rows());
}

const CLOSE_W = 80 / M_PER_UNIT;

export function xTeamPlaceMove(id: number): void {
  // Relies on the id coming from a list that is still kept.
  const { name, lat, lng } = teamPlace(id)!;
  plPick(place => {
    // Giving up leads back to the list, which is read anew.
    if (!place) return xTeamPlaces();
    // Whoever came from another tab is back there.
    showOnMap(llXY(...place), vb[2], 500);
    return movePlace(id, place, html`✅ Moved ${name}`);
  }, html`👆 Tap the new spot for ${name}`);
  // This runs at once, while the picker still waits, so that the search for a new spot starts at
  // the old one.
  showOnMap(llXY(lat, lng), Math.min(vb[2], CLOSE_W), 500);
}

export async function xTeamPlaceHide(
  id: number,
  status: 'live' | 'hidden',
  button: HTMLButtonElement,
): Promise<void> {
  const body = { status, mark: teamPlace(id)?.mark };
  const done = await sendOnce(button, async () =>
    keepPlace(
      await api<PublicPlace>('PATCH', `team/places/${id}`, body).catch(changedMeanwhile(xTeamPlaces)),
    ),
  );
  if (!done) return;
  // keepPlace has already stored the answer, so the row now shows its new status and the opposite
  // button.
  draw($('plL'), rows());
  toast(status === 'live' ? html`Back on the map` : html`Hidden from the map`);
  await plRefresh(true);
}
