/*
 * Opens a form for one place of the printed map and sends its new name, its type or its hiding.
 * The change is posted as a team place whose ref is “sm:” and the id, which ties it to the printed
 * entry. A refresh of the public places follows once the server has accepted it.
 */
import { option } from '../../places/adding/place-fields';
import { DB } from '../../places/catalogue/db';
import { SM_IND } from '../../places/catalogue/place-types';
import { plRefresh, printedName } from '../../places/catalogue/public-places';
import { xTeamOnly } from '../../server/account/team-only';
import { api } from '../../server/requests/api';
import { sendForm } from '../../server/requests/send-form';
import { html, join, label } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { field, fieldError, input, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';

/** The team gives a place of the printed map its right name and industry, or hides it. */

export function meSm(id: string): void {
  const place = DB.shelaMap.find(one => one.id === id);
  // An unknown id or a person outside the team opens nothing.
  if (!place || !xTeamOnly()) return;
  const { no, name, industry, _hide } = place;
  const printed = printedName(place);
  // A name such as “No. 22” counts as none, so the field starts empty. “No. 22 Rooms” does not fit
  // the whole pattern and is shown.
  openSheet(
    html`${sheetHead(html`📍 No. ${no} on the Shela map`, {
      sub: join([
        printed !== name && html`Printed map said “${printed}”.`,
        ' ',
        html`Your change reaches every phone within two minutes.`,
      ]),
    })}<form novalidate ${on('submit', 'meSmSave', id, self)}>${field('text', 'name', 'Name', {
      value: /^No\. \d+$/.test(name) ? '' : name,
      more: html`maxlength="100"`,
    })}<label class="field">Type<select name="kind">${SM_IND.map(one =>
      option(one, label(one), one === industry),
    )}</select></label><label class="check"><input type="checkbox" name="hide" ${
      _hide && html`checked`
    }>Hide it from the map (wrong, closed or gone)</label><p class="mut">Wrong spot? Hide it here, then add it where it really is with ＋ Add a new place.</p><div class="x-stack"><button class="btn gold wide">Save</button></div></form>`,
  );
}

export function meSmSave(id: string, form: HTMLFormElement): unknown {
  // The form hands over just the id, so number and position are looked up again.
  const { no, lat, lng } = DB.shelaMap.find(one => one.id === id)!;
  const [name, kind, hides] = [typed(form, 'name'), typed(form, 'kind'), input(form, 'hide').checked];
  // Hiding needs no name.
  if (!name && !hides) return fieldError(form, 'name', 'Give it a name — or tick Hide');
  return sendForm(form, 'name', async () => {
    // A place No. 22 hidden without a name is sent as “No. 22”, which the form treats as nameless
    // when it is opened again.
    const body = { ref: `sm:${id}`, name: name || `No. ${no}`, kind, cat: 'other', lat, lng };
    // Hiding is a status and not a deletion, so saving later without the tick sends “live” again.
    await api('POST', 'team/places', { ...body, status: hides ? 'hidden' : 'live' });
    closeSheetOf(form);
    toast(hides ? html`🙈 Hidden from the map` : html`✅ Now called ${name}`);
    await plRefresh(true);
  });
}
