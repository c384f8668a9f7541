/*
 * Shows a sheet of greetings with the visitor's own code, and lets a shop count a guest who
 * greeted it. `funGreet` puts up a waiting sheet, asks the server for the code when somebody is
 * signed in, and then draws everything in one go. A shop also gets the form from `counting`, whose
 * submit calls `funGreetGo` with the business it was drawn for. The two sides meet only on the
 * server: one reads `greet/me`, the other posts the typed code to the business.
 */
import './boards.css';
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { businessName } from '../../server/account/own-business';
import { api } from '../../server/requests/api';
import { sendForm } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { type Html, html, label } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { openWaiting } from '../../shell/sheets/sheet-stack';
import { openSheet, stillOpen } from '../../shell/sheets/sheets';
import { ungapped } from '../../shell/text/text';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import type { GreetingCode } from './types';

/** Greetings to learn, to use in a shop, and to be counted for. */

const GREETS: [greeting: string, answer: string, meaning: Word][] = [
  ['Shikamoo', 'Marahaba', 'To an elder — a sign of respect'],
  ['Hujambo?', 'Sijambo', 'How are you? — I am fine'],
  ['Habari za asubuhi?', 'Nzuri', 'Good morning (how is the morning?)'],
  ['Salaam aleikum', 'Aleikum salaam', 'Peace be upon you — the usual greeting in Zandrel'],
  ['Asante sana', 'Marhalo', 'Thank you very much — you are welcome'],
  ['Kwa heri', 'Kwa heri ya kuonana', 'Goodbye — goodbye till we meet again'],
];

const row = ([greeting, answer, meaning]: (typeof GREETS)[number]): Html =>
  html`<li><span><b>${greeting}</b><i aria-hidden="true">→</i><b>${answer}</b><small>${label(meaning)}</small></span><button class="x-ib" aria-label="Listen: ${greeting}" ${tap(
    'say',
    greeting,
  )}>🔊</button></li>`;

const code = ({ code: letters, greeted }: GreetingCode): Html =>
  html`<section class="cu-code"><small>My greeting code</small><b>${letters}</b><span>Greeted ${greeted} [shop|shops] so far</span></section>`;

/**
 * The business is fixed in the submit action when the form is drawn, so a later change of
 * `workedOn` doesn't redirect a form already open. The field takes 8 characters for a 6-letter
 * code, which leaves room for gaps that `funGreetGo` strips.
 */
const counting = (of: string): Html =>
  html`<form novalidate class="cu-greet" ${on('submit', 'funGreetGo', of, self)}><label class="field">A guest greeted you?<input name="code" maxlength="8" autocomplete="off" autocapitalize="characters" spellcheck="false" enterkeyhint="go" placeholder="Their 6-letter code"></label><button class="btn">Count it</button></form>`;

export async function funGreet(): Promise<void> {
  const loading = openWaiting();
  // A failed request gives undefined just as being signed out does, so the greetings still open
  // without a code.
  const own = SV.user ? await api<GreetingCode>('GET', 'greet/me').catch(() => undefined) : undefined;
  // The visitor may have closed the waiting sheet meanwhile, and it must not come back over what
  // they do now.
  if (!stillOpen(loading)) return;
  openSheet(
    html`${sheetHead(html`🙏 Shikamoo challenge`, {
      sub: html`Learn a greeting, use it at a shop, and show your code. The shopkeeper types it in, and it counts for you both.`,
    })}<ul class="cu-greets">${GREETS.map(row)}</ul>${
      own
        ? code(own)
        : html`<button class="btn gold wide" ${tap('funNeed', call('funGreet'))}>Sign in to get your code</button>`
    }${SV.shop && counting(workedOn())}`,
  );
}

export const funGreetGo = (of: string, form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'code', async () => {
    const { guest, shop_greets } = await api<{ guest: string; shop_greets: number }>(
      'POST',
      ofBusiness(of, 'greet'),
      {
        code: ungapped(typed(form, 'code')),
      },
    );
    // Reached only once the server has accepted the code. A failed request throws before this, so
    // the typed code stays in the field.
    toast(html`🙏 Asante! ${guest} greeted ${businessName(of)} · ${shop_greets} so far`, 4000);
    form.reset();
  });
