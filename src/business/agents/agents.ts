/*
 * Lists the businesses an agent has signed up, takes the form that creates another shop, and hands
 * out the code with which an owner claims it. Taps and the submitted form come back through the
 * operations table as agentNew, agentGo and agentCode, so those names and the order of their
 * arguments must match the markup. Creating a shop and asking for a code both end in agentDone,
 * which shows the code and offers to send it by WhatsApp. Nothing is kept here between calls:
 * slug, phone and text travel as arguments.
 */
import './agents.css';
import { xTeamOnly } from '../../server/account/team-only';
import { api, img } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { openPage } from '../../server/requests/open-page';
import { sendForm, sendOnce } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { ki } from '../../shell/icons/icons';
import { dotted, type Html, html } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { field, fieldError, input, typed } from '../../shell/parts/form';
import { empty, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { smallPhoto } from '../../shell/storage/light-copies';
import { stuCatPick } from '../studio/category-fields';
import { areaField } from '../studio/fields';
import type { NewVendor, Vendor } from './types';

/** Agents visit businesses, open their shop with them, and give the owner a code to take it over. */

export async function agentSheet(): Promise<void> {
  if (!xTeamOnly()) return;
  SV.as = '';
  await openPage<Vendor[]>(
    'agent/vendors',
    vendors =>
      html`${sheetHead(html`My vendors · ${vendors.length}`)}<button class="btn gold wide" ${tap('agentNew')}>＋ Onboard</button>${
        vendors.length
          ? html`<div class="x-card ag-l">${vendors.map(row)}</div>`
          : empty(
              html`No vendors yet. Visit a business, open their shop with them, take photos and pin their door — then give them the claim code.`,
              false,
            )
      }`,
  );
}

/**
 * The Code button is left out once the owner has claimed the shop. A status other than `live`
 * reads as waiting for approval. The last argument, self, arrives in agentCode as the pressed
 * button.
 */
const row = ({ slug, name, area, status, claimed, completeness, logo, phone }: Vendor): Html =>
  html`<div class="x-row-w"><button class="x-row" ${tap('studioOpen', slug, 'profile')}><span class="x-row-i">${
    logo ? html`<img src="${smallPhoto(img(logo))}" alt="" data-lost="remove">` : ki('shop')
  }</span><span class="x-row-t"><b>${name}</b><small>${dotted(
    area,
    status === 'live' ? html`live` : html`waiting for approval`,
    claimed ? html`claimed ✓` : html`not claimed yet`,
  )}</small><progress max="100" value="${completeness}" aria-label="${completeness}%"></progress></span></button>${
    !claimed && html`<button class="link" ${tap('agentCode', slug, phone, name, self)}>Code</button>`
  }</div>`;

export function agentNew(): void {
  if (!xTeamOnly()) return;
  // `novalidate` switches off the browser's own checks, so what must be filled in here is checked
  // in agentGo.
  openSheet(
    html`${sheetHead(html`Onboard a vendor`, {
      sub: html`Create the shop with the owner. They get a code to take it over on their own phone.`,
    })}<form novalidate ${on('submit', 'agentGo', self)}>${field('name', 'owner_name', 'Owner’s name', {
      enter: 'next',
    })}${field('phone', 'phone', 'Owner’s phone (they sign in with it)', { enter: 'next' })}${field(
      'text',
      'name',
      'Business name',
      { enter: 'next', more: html`maxlength="100"` },
    )}${stuCatPick()}${areaField()}${field('text', 'payout_phone', 'M-Pesa number for payouts (optional)', {
      more: html`type="tel" inputmode="tel" maxlength="20"`,
    })}<label class="check"><input type="checkbox" name="agreed">The owner agreed to be listed and to the commission</label><button class="btn gold wide">Create the shop</button></form>`,
  );
}

/**
 * What is sent, by field name: a field added to the form does not reach the server until it stands
 * here too. The tick `agreed` is checked in agentGo and not sent.
 */
const FIELDS = ['owner_name', 'phone', 'name', 'category', 'subcategory', 'area', 'payout_phone'];

export async function agentGo(form: HTMLFormElement): Promise<void> {
  // Both checks come before sendForm, so a form without the tick or the category makes no request.
  if (!input(form, 'agreed').checked) return fieldError(form, 'agreed', 'Tick that the owner agreed');
  if (!typed(form, 'category')) return fieldError(form, 'category', 'Choose a category');
  await sendForm(form, 'phone', async () => {
    const body = Object.fromEntries(FIELDS.map(name => [name, typed(form, name)]));
    const made = await oneTap<NewVendor>('agent/vendors', body);
    // Without an answer there is no code to show, so agentDone is not called.
    if (made) agentDone(made.shop.slug, made.claim_code, made.tell_vendor, made.shop.phone);
  });
}

/**
 * The default title suits agentGo; agentCode passes its own.
 */
function agentDone(
  slug: string,
  code: string,
  text: string,
  phone: string,
  title = html`Shop created`,
): void {
  openSheet(
    html`${sheetHead(title)}<p>Give the owner this code (works for 30 days):</p><p class="ag-code no-sw">${code}</p><div class="x-stack"><button class="btn gold wide" ${tap(
      'waTo',
      phone,
      text,
    )}>Send by WhatsApp</button><button class="btn wide" ${tap('studioOpen', slug, 'photos')}>Add photos &amp; location now</button></div>`,
  );
}

export const agentCode = (
  slug: string,
  phone: string,
  name: string,
  button: HTMLButtonElement,
): Promise<boolean> =>
  sendOnce(button, async () => {
    const { claim_code } = await api<{ claim_code: string }>('POST', `agent/vendors/${slug}/code`);
    // For a new shop the server words the message; here it is built on the phone. messageWith
    // drops apostrophes from the name, so "Ali's Cafe" is written as "Alis Cafe".
    agentDone(slug, claim_code, messageWith(name, claim_code), phone, html`Claim code`);
  });

/** People read it in the chat, whatever the language of this phone. */
const messageWith = (name: string, code: string): string =>
  `Marhalo Zandrel: your new code for "${name.replaceAll("'", '')}" is ${code}. Open the app → Me → Claim my shop.`;
