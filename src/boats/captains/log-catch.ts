/*
 * Opens a sheet with a form for one catch and posts it to 'fishing/report'. v330Catch draws the
 * form and binds its submit to v330CatchGo by name. That one reads the fields back by the names
 * they were given in the sheet, so a field renamed in one has to be renamed in the other. The
 * sheet closes only after an answer has come.
 */
import { photoIn, photoSlot } from '../../media/photo-slot';
import { needAccount } from '../../server/account/need-account';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm } from '../../server/requests/send-form';
import { type Html, html } from '../../shell/markup';
import { call, on, self } from '../../shell/operations-table';
import { choice, field, input, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';

/** A crew adds a catch to the report that guests read. */

const FISH = [
  'Sailfish',
  'Marlin',
  'Yellowfin tuna',
  'Kingfish (Nguru)',
  'Wahoo',
  'Dorado',
  'Giant trevally',
  'Barracuda',
  'Red snapper',
  'Rabbitfish (Tafi)',
];

/**
 * The name is both the value that is sent and the text that is shown.
 */
const place = (name: string): [string, Html] => [name, html`${name}`];

/**
 * The first choice has an empty value and is shown as a dash, so the list does not begin with a
 * real place.
 */
const areas = (): [value: string, shown: Word | Html][] => [
  ['', html`—`],
  ['Inside the channel', 'Inside the channel'],
  place('Manda Bay'),
  ['Off Shela (open sea)', 'Off Shela (open sea)'],
  place('Kiwayu'),
  place('Pate'),
  ['Deep sea', 'Deep sea'],
];

/** The form in which an angler logs a catch. */
export function v330Catch(): void {
  if (!needAccount(call('v330Catch'))) return;
  openSheet(
    html`${sheetHead(html`🎣 Log a catch`)}<form novalidate ${on('submit', 'v330CatchGo', self)}>${field(
      'text',
      'species',
      'Fish',
      {
        placeholder: html`e.g. Sailfish, Kingfish, Tuna`,
        enter: 'next',
        more: html`list="k330f" maxlength="60"`,
      },
    )}<datalist id="k330f">${FISH.map(name => html`<option>${name}</option>`)}</datalist><div class="two-fields">${field(
      'whole',
      'count',
      'How many',
      { value: '1', enter: 'next' },
    )}${field('text', 'kg', 'Kg (total, optional)', {
      more: html`inputmode="decimal" maxlength="9"`,
    })}</div>${choice('area', 'Where', areas())}<label class="check"><input type="checkbox" name="released"><span><b>Released</b><br><small class="mut">Catch and release — guests like to see it</small></span></label>${photoSlot(
      'Photo (optional)',
    )}<button class="btn gold wide">Add to the report</button></form>`,
  );
}

export const v330CatchGo = (form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'species', async () => {
    // An empty count or a 0 gives 0, and text that is no number gives NaN: each is sent as 1,
    // while '3' is sent as 3. The weight goes as the text that was typed.
    const sent = await oneTap('fishing/report', {
      species: typed(form, 'species'),
      count: Number(typed(form, 'count')) || 1,
      kg: typed(form, 'kg'),
      area: typed(form, 'area'),
      released: input(form, 'released').checked,
      photo: photoIn(form),
    });
    // Without an answer the sheet stays open, with what was typed still in it.
    if (sent === undefined) return;
    closeSheetOf(form);
    toast(html`Added to the fishing report`);
  });
