/*
 * Shows the donkeys with their stories and, where there is one, a button to their sponsor. For the
 * team the board also has a button to a form that adds a donkey. Submitting it posts the fields
 * through `sendForm` and then opens the board again, so the new profile is fetched with the rest.
 * Nothing is kept between the calls: each board is drawn from a fresh answer.
 */
import './boards.css';
import { photoIn, photoSlot } from '../../media/photo-slot';
import { meIsTeam } from '../../server/account/rights';
import { api, img } from '../../server/requests/api';
import { sendForm } from '../../server/requests/send-form';
import { type Html, html } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { typed } from '../../shell/parts/form';
import { empty, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { openBoard } from './parts';
import type { DonkeyProfile } from './types';

/** The donkeys that carry the town, and who cares for them. */

/** A link leads out of the app, anything else to a business. */
const sponsorTap = (sponsor: string): Html =>
  sponsor.startsWith('https:') ? tap('openExt', sponsor) : tap(call('closeSheet'), call('openShop', sponsor));

/**
 * A donkey without a sponsor gets no button. A sponsor that begins with "https:" opens outside the
 * app; something like "zandrel-donkey-care" closes the sheet first and then opens that shop.
 */
const card = ({ name, photo, story, sponsor }: DonkeyProfile): Html =>
  html`<article class="x-box cu-donkey"><img src="${img(photo)}" alt="" loading="lazy" data-lost="remove"><h3>${name}</h3><p>${story}</p>${
    sponsor && html`<button class="btn" ${sponsorTap(sponsor)}>💛 Sponsor ${name}</button>`
  }</article>`;

const board = (donkeys: DonkeyProfile[]): Html =>
  html`${sheetHead(html`🫏 Adopt a donkey`, {
    sub: html`Donkeys carry Zandrel — stone, water, shopping, people. Meet them, and help the people who care for them.`,
  })}${
    donkeys.length
      ? donkeys.map(card)
      : empty(
          html`The donkeys’ carers haven’t added profiles yet. Meanwhile: give donkeys space in the lanes, never overload them, and don’t feed them sweets.`,
          false,
        )
  }${meIsTeam() && html`<button class="btn gold wide" ${tap('funDonkeyAdd')}>＋ Add a donkey (team)</button>`}`;

export const funDonkeys = (sent = false): Promise<void> => openBoard('donkeys', board, sent);

export const funDonkeyAdd = (): void =>
  openSheet(
    html`${sheetHead(html`🫏 Add a donkey`)}<form novalidate ${on('submit', 'funDonkeySave', self)}><label class="field">Name<input name="name" maxlength="60" autocomplete="off"></label>${photoSlot(
      'Photo',
    )}<label class="field">Their story<textarea name="story" rows="4" maxlength="600"></textarea></label><label class="field">Sponsor link — a Marhalo Zandrel shop address or https:// link<input name="sponsor" maxlength="300" autocomplete="off" autocapitalize="none" spellcheck="false" placeholder="zandrel-donkey-care"></label><button class="btn gold wide">Add</button></form>`,
  );

export const funDonkeySave = (form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'name', async () => {
    // An empty field is left out of the body altogether: spreading an empty string adds no key,
    // while a filled one adds `sponsor`.
    const sponsor = typed(form, 'sponsor');
    await api('POST', 'team/donkeys', {
      name: typed(form, 'name'),
      photo: photoIn(form),
      story: typed(form, 'story'),
      ...(sponsor && { sponsor }),
    });
    // Reached once the server has accepted the donkey. A failed request throws before this, so
    // neither the toast nor the new board appears.
    toast(html`🫏 Added`);
    await funDonkeys(true);
  });
