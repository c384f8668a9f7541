/*
 * Fetches one boat by its id and shows it with its owner and captain in `sheet2`, not in the sheet
 * that holds the approval list.
 */
import { api, img } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { html } from '../../shell/markup';
import { dial, fact, facts, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { wholeText } from '../../shell/text/words';
import type { BoatToCheck } from '../types';

/** All that is known of a boat and its captain, for the team that decides about it. */
export async function xTeamBoat(id: number): Promise<void> {
  const boat = await api<BoatToCheck>('GET', `team/boats/${id}`).catch(tell);
  // After a failed request, which `tell` has dealt with, no sheet is opened.
  if (!boat) return;
  const { name, number, hp, home_jetty, owner, captain } = boat;
  // A missing name shows as a dash. The phone comes without its plus sign, which is added here.
  const person = (who: BoatToCheck['owner']) =>
    html`${who.name || '–'}${who.phone && html` ${dial(`+${who.phone}`)}`}`;
  // Details without a value are left out. Years at sea are compared with null instead, so a
  // captain with 0 years still has that line.
  openSheet(
    html`${sheetHead(html`${name} · ${number}`)}${
      captain.photo && html`<img class="ap-p" src="${img(captain.photo)}" alt="">`
    }${facts(
      fact('Home jetty', wholeText(home_jetty)),
      hp && fact('Engine hp', String(hp)),
      fact('Owner', person(owner)),
      fact('Captain', person(captain)),
      captain.years != null && fact('Years at sea', String(captain.years)),
      captain.languages && fact('Languages', captain.languages),
    )}${captain.bio && html`<p class="x-text">${captain.bio}</p>`}`,
    'sheet2',
  );
}
