/*
 * Collects what somebody says is wrong with a place and sends it to the team, whose own members
 * are led to an editor instead. `meFix` starts a new `fix`, `form` draws it, and `keep` copies the
 * fields back before the map opens or the report goes out. Only what was filled in is sent, next
 * to the reference and the present name. The last part puts the button that starts all this on the
 * sheets and cards of places.
 */
import { plPick } from '../../map/picker/picker';
import { meIsTeam } from '../../server/account/rights';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm } from '../../server/requests/send-form';
import type { Block } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { type Html, html, label } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { $, insert } from '../../shell/page';
import { field, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet, panelOf } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { DB } from '../catalogue/db';
import { PL_CAT, PL_EMO, SM_IND } from '../catalogue/place-types';
import { plFind } from '../catalogue/public-places';
import type { PlaceSuggestion } from '../types';
import { meNeedUser } from './need-user';
import { option, spotText } from './place-fields';

/** People say what is wrong with a place; the team changes it at once. */

type Fix = Pick<PlaceSuggestion, 'ref' | 'name' | 'cat' | 'note' | 'lat' | 'lng'> & { place_name: string };

/** The fix that is being written. */
let fix: Fix;

/** Opens what fits: the form for people, the editor for the team. */
export function meFix(kind: 'sm' | 'plc', id: string): void {
  // Signing in comes first, as the choice between form and editor depends on who the person is.
  if (!meNeedUser(call('meFix', kind, id))) return;
  if (kind === 'sm') {
    const place = DB.shelaMap.find(one => one.id === id);
    if (!place) return;
    if (meIsTeam()) return void run(call('meSm', id));
    // A new object, so nothing from an earlier report is carried over. The prefix tells the two
    // kinds apart: `sm:` for the printed map, `p` for public places, as in `p12` for id 12.
    fix = { ref: `sm:${id}`, place_name: place.name };
  } else {
    const place = plFind(id);
    // The report refers to a public place by its own id; one without an id gets this advice
    // instead of a form.
    if (!place?.id) return toast(html`Ask the business to update it — or WhatsApp Marhalo Zandrel`);
    if (meIsTeam()) return void run(call('v327PlEdit', place.id));
    fix = { ref: `p${place.id}`, place_name: place.name };
  }
  form();
}

/**
 * The prefix decides which types are offered: industries for the printed map, public place types
 * otherwise. What was chosen before a trip to the map is selected again.
 */
const types = (): Html[] =>
  fix.ref.startsWith('sm:')
    ? SM_IND.map(industry => option(industry, label(industry), industry === fix.cat))
    : Object.entries(PL_CAT).map(([cat, name]) =>
        option(cat, html`${PL_EMO[cat]} ${label(name)}`, cat === fix.cat),
      );

/**
 * The present name is only a placeholder and the first type is empty, so a field left alone counts
 * as no change.
 */
function form(): void {
  const { place_name, name, note } = fix;
  openSheet(
    html`${sheetHead(html`✏️ Something wrong with “${place_name}”?`, {
      sub: html`Tell the Marhalo Zandrel team — they check and fix it for everyone.`,
    })}<form id="meFix" novalidate ${on('submit', 'meFixSend', self)}>${field(
      'text',
      'name',
      'The right name (if it’s wrong)',
      { value: name, enter: 'next', placeholder: html`${place_name}`, more: html`maxlength="100"` },
    )}<label class="field">The right type<select name="cat">${option('', html`— no change —`)}${types()}</select></label>${field(
      'text',
      'note',
      'Anything else',
      {
        value: note,
        placeholder: 'Closed now · it is two houses further · new phone…',
        more: html`maxlength="300"`,
      },
    )}<div class="x-stack"><button type="button" class="btn wide" ${tap(
      'meFixPick',
    )}>📍 It’s somewhere else — show where</button>${
      fix.lat !== undefined && html`<p>New spot: ${spotText(fix)}</p>`
    }<button class="btn gold wide">Send</button></div></form>`,
  );
}

function keep(): void {
  const sheet = $('meFix') as HTMLFormElement;
  for (const name of ['name', 'cat', 'note'] as const) fix[name] = typed(sheet, name);
}

export function meFixPick(): void {
  keep();
  plPick(place => {
    // Coming back without a spot keeps the one chosen earlier; the form is drawn again either way.
    if (place) [fix.lat, fix.lng] = place;
    form();
  }, html`👆 Tap where it really is`);
}

export function meFixSend(sent: HTMLFormElement): unknown {
  keep();
  // These two are filled in from the start. Left among the rest, they would make an untouched form
  // look like a report.
  const { ref, place_name, ...told } = fix;
  // Fields left empty drop out: with only a note of “Closed now”, `given` is just that note, and
  // with nothing filled in the next line stops the sending.
  const given = Object.fromEntries(Object.entries(told).filter(([, value]) => value));
  if (!Object.keys(given).length) return toast(html`Tell us what is wrong`);
  return sendForm(sent, 'note', async () => {
    const known = await oneTap('places/suggest', { ref, place_name, ...given });
    // Only `undefined` keeps the sheet open; any other answer, even an empty one, counts as sent.
    if (known === undefined) return;
    closeSheetOf(sent);
    toast(html`🙏 Asante! The team will check it`, 3500);
  });
}

// ---- its button on the sheets of places ----

const button = (kind: 'sm' | 'plc', id: string): Html =>
  html`<button class="btn wide" ${tap('meFix', kind, id)}>${
    meIsTeam() ? html`✏️ Edit this place` : html`✏️ Something wrong here? Suggest a fix`
  }</button>`;

/** For public places the team has a button of its own. */
export function fixButton(blocks: Block[]): Block[] | undefined {
  // With no place open, `kind` is undefined and no button is added.
  const { kind, id = '' } = XS.place ?? {};
  if (kind !== 'sm' && (kind !== 'plc' || meIsTeam())) return undefined;
  // A new list with the button at its end; the one passed in is not changed.
  return [...blocks, { name: 'suggest a fix', markup: button(kind, id) }];
}

/** The card of a printed-map place has the same button, last in its row. */
export function fixOnCard(_: void, id: string): void {
  // `:scope >` takes only a row directly in the panel, not one nested deeper. Without such a row
  // nothing is added.
  const buttons = panelOf('sheet')?.querySelector(':scope > .x-stack');
  if (buttons) insert(buttons, 'append', button('sm', id));
}
