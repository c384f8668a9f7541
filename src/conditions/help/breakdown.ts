import { api } from '../../server/requests/api';
import { sendForm } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { html } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { field, fieldError, input, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { joined } from '../../shell/text/text';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { v3Loc } from '../guides/need';

/** A boat whose engine has stopped calls the mechanics. */

/** Calls a mechanic to a boat that has broken down. */
export const v315Mech = (): void =>
  openSheet(
    html`${sheetHead(html`Boat breakdown`, {
      sub: html`Mechanics registered with Marhalo Zandrel get your number and position and call you. In danger, call emergency numbers first.`,
    })}<form novalidate ${on('submit', 'v315MGo', self)}>${field('phone', 'phone', 'Your phone', {
      value: SV.user?.phone && `+${SV.user.phone}`,
      enter: 'next',
    })}${field('text', 'engine', 'Engine', { placeholder: 'e.g. Yamaha 40 hp', enter: 'next' })}${field(
      'text',
      'problem',
      'What happened',
      { placeholder: "Won't start, propeller, fuel…", enter: 'next' },
    )}${field('text', 'place', html`Where the boat is`, { placeholder: html`e.g. off Shela, near the dunes` })}<label class="check"><input type="checkbox" name="share">Mechanics may see my number and position</label><button class="btn wide">Call a mechanic</button></form>`,
  );

/** It goes out now or not at all: a call that arrives hours later helps nobody. */
export function v315MGo(form: HTMLFormElement): Promise<void> | void {
  if (!input(form, 'share').checked)
    return fieldError(form, 'share', 'Tick that mechanics may see your number');
  return sendForm(form, 'phone', async () => {
    const found = await v3Loc();
    const { lat, lng } = found ?? { lat: null, lng: null };
    const [phone, engine, what, place] = ['phone', 'engine', 'problem', 'place'].map(name =>
      typed(form, name),
    );
    const { message } = await api<{ message: string }>('POST', 'sos/mechanic', {
      phone,
      engine,
      problem: joined(what, place),
      share: 1,
      lat,
      lng,
    });
    closeSheetOf(form);
    const lost = !found && !place;
    toast(
      html`${serverText(message)}${lost && html` ${html`They don’t know where you are: say it when they call.`}`}`,
      8000,
    );
  });
}
