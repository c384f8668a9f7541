/*
 * Gets a claim code for a listed business and shows a ready message that asks its owner to take
 * over the page. The message stands in a text field where it can be reworded; sending and copying
 * both read it from there. The code is asked for before anything is shown, so a failed request
 * opens no sheet.
 */
import { providerOf } from '../../places/catalogue/providers';
import { webBase } from '../../places/sharing/links';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { html } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet, panelOf } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';

/** The team invites the owner of a business to take over its page. */

/** It is read by the owner, in the language that most people here write in. */
const invitation = (name: string, page: string, code: string): string =>
  [
    'Habari! This is Marhalo Zandrel, the map and booking app for Zandrel.',
    `${name} is already listed: ${page}`,
    `The page is yours, free: add your own photos, prices and contacts, and take bookings.\nYour claim code is ${code}. Open the app → Me → Claim my shop.`,
    'Marhalo!',
  ].join('\n\n');

export async function v35Invite(slug: string): Promise<void> {
  const code = await api<{ claim_code: string }>('POST', `agent/vendors/${slug}/code`).catch(tell);
  if (!code) return;
  // A business missing from the catalogue is called by its slug and has no number.
  const { name = slug, whatsapp, phone } = providerOf(slug) ?? {};
  // An empty WhatsApp number falls through to the phone; with neither, the sheet offers copying
  // alone.
  const number = whatsapp || phone;
  openSheet(
    html`${sheetHead(html`Invite ${name}`)}<p>Claim code ${code.claim_code} — it lets the owner take over this profile. Send it only to the owner.</p><div class="field"><textarea id="bizInv" rows="8" aria-label="The message">\n${invitation(
      name,
      `${webBase()}/${slug}`,
      code.claim_code,
    )}</textarea></div><div class="x-stack">${
      number
        ? html`<button class="btn gold wide" ${tap('sendBusinessInvite', number)}>Send by WhatsApp to +${number}</button><p class="mut">This is the number the business publishes itself.</p>`
        : html`<p>No public phone for this business yet — copy the message and give it to the owner in person.</p>`
    }<button class="btn wide" ${tap('copyBusinessInvite')}>Copy the message</button></div>`,
  );
}

/**
 * Read at the moment of the tap, so changes to the wording are included. The sheet must still be
 * open.
 */
const message = (): string => (panelOf('sheet')!.querySelector('#bizInv') as HTMLTextAreaElement).value;

export const sendBusinessInvite = (number: string): unknown => run(call('waTo', number, message()));

export async function copyBusinessInvite(): Promise<void> {
  await navigator.clipboard.writeText(message());
  // Shown once the clipboard has taken the text; a refused write does not get here.
  toast(html`Copied`);
}
