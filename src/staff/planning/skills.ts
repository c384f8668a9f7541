/*
 * Lets the team mark a skill of a business as checked, and shows the work teams below the form. If
 * the teams cannot be loaded, the form is drawn all the same: an absent list gives a way to load
 * again, while an empty one says that there are no teams yet. One table of skill names feeds both
 * the choices in the form and the roles of the members. A saved skill loads the page again, which
 * renews the ticks and empties the form.
 */
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendForm } from '../../server/requests/send-form';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label } from '../../shell/markup';
import { call, on, self } from '../../shell/operations-table';
import { choice, field, fieldError, typed } from '../../shell/parts/form';
import { notLoaded, sheetHead } from '../../shell/parts/parts';
import { xTold } from '../../shell/parts/rows';
import { stillOpen } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { businessField, businessIn } from './business-field';
import type { Skill, WorkTeam } from './types';

/** Who can do what: the team has seen a proof. */

const NAMES: Record<Skill, Word> = {
  'services.cook': 'Cook',
  'services.househelp': 'House help',
  'services.babysitter': 'Babysitter',
  'services.caregiver': 'Caregiver',
  'services.gardener': 'Gardener',
  'services.plumber': 'Plumber',
  'services.electrician': 'Electrician',
  'services.mason': 'Mason',
  'services.carpenter': 'Carpenter',
  'services.painter': 'Painter',
  'services.foreman': 'Foreman',
  'services.photographer': 'Photographer',
  'services.driver': 'Driver',
};

/**
 * The tick depends on a number above 0: a cook with checked 1 reads “(Cook ✓)”, with 0 just
 * “(Cook)”.
 */
const member = ({ name, role, checked }: WorkTeam['members'][number]): Html =>
  html`${name} (${label(NAMES[role])}${checked > 0 && ' ✓'})`;

/**
 * The comma goes before every member but the first, so one member alone gets none. It is done by
 * hand because the members are markup and not text to join.
 */
const row = ({ name, leader, members }: WorkTeam): Html =>
  xTold(
    ki('people'),
    name,
    html`${html`led by ${leader}`} · ${members.map((one, at) => html`${at > 0 && ', '}${member(one)}`)}`,
  );

/** Who can do what, with a proof that the team has seen. */
export const k33Skills = (): Promise<void> =>
  openPage<{ teams?: WorkTeam[] }>(
    // The form is there without them.
    () => api<{ teams: WorkTeam[] }>('GET', 'teams').catch(() => ({})),
    ({ teams }) =>
      html`${sheetHead(html`Skills & teams`, {
        sub: html`Tick a skill as checked once you have seen proof: a certificate, a trial job or references.`,
      })}<form novalidate ${on('submit', 'saveSkill', self)}><div class="two-fields">${businessField(
        'Business (name or number)',
      )}${choice('kind', 'Skill', Object.entries(NAMES))}</div>${field('text', 'proof', 'Proof', {
        more: html`maxlength="200"`,
      })}<button class="btn gold wide">Mark as checked</button></form><h3>Teams</h3>${
        !teams
          ? notLoaded({}, call('k33Skills'))
          : teams.length
            ? html`<div class="x-card">${teams.map(row)}</div>`
            : html`<p class="mut">No teams yet.</p>`
      }`,
  );

export async function saveSkill(form: HTMLFormElement): Promise<void> {
  // Read once, before the request, so the business that was checked here is the one that is sent.
  const provider_id = businessIn(form);
  // Nothing is posted without a business, and the error is shown at its field.
  if (!provider_id) return fieldError(form, 'provider_id', 'Type the number or the name of the business');
  // The proof is what the tick rests on, so an empty one stops here.
  if (!typed(form, 'proof')) return fieldError(form, 'proof', 'Say what you have seen');
  await sendForm(form, 'provider_id', async () => {
    // The kind is the key of the skill, such as services.cook, and not the word shown. Checked is
    // sent as 1, the same kind of number that member tests.
    await api('POST', 'team/skills', {
      provider_id,
      kind: typed(form, 'kind'),
      checked: 1,
      proof: typed(form, 'proof'),
    });
    toast(html`Checked`);
    // If the sheet was closed while the request ran, the page is not opened again.
    if (stillOpen(form)) await k33Skills();
  });
}
