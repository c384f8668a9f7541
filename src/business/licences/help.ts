/*
 * Shows which licences a trade needs and what they cost, and passes a request for help to an
 * agent. Opening the sheet reads the person's own requests and the general checklist into LIC, and
 * the parts of the page draw from there. Choosing another trade draws again from what was read,
 * without a new request. Asking for help sends the trade and the licence, then opens the sheet
 * afresh so that the new request appears in it.
 */
import '../tools.css';
import './licences.css';
import { REMINDERS } from '../../places/licences/reminders';
import { needAccount } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { sendOnce } from '../../server/requests/send-form';
import { type Html, html } from '../../shell/markup';
import { call, on, self, tap, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { field, typed } from '../../shell/parts/form';
import { fact, facts } from '../../shell/parts/parts';
import { panelOf } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { mixedText, serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { listSheet } from './list-sheet';
import { CONFIRMED, type LicenceChecklist, type LicenceLine, type OwnLicences } from './types';

/** Who needs a licence for their work is led to one by an agent. */

/** What the sheet shows, once it was read; the trade stays chosen. */
const LIC = {
  own: undefined as OwnLicences | undefined,
  list: { trades: [], checklist: {} } as LicenceChecklist,
  trade: '',
};

/** Which licences a trade needs, and help to get them. */
export async function k25Lic(): Promise<void> {
  // Without an account there are no requests of one's own to read. The call is passed along so
  // that it names what was wanted.
  if (!needAccount(call('k25Lic'))) return;
  await listSheet(
    'k25lic',
    html`Licence help`,
    Promise.all([api<OwnLicences>('GET', 'me/licences'), api<LicenceChecklist>('GET', 'licences/checklist')]),
    ([own, list]) => {
      // Stored before the page is built, because the needs and the progress of each licence are
      // read from LIC and not from the arguments.
      Object.assign(LIC, { own, list });
      return page(own);
    },
    html`If your work needs a licence and you do not have it yet, a Marhalo Zandrel agent will walk you through getting it. You pay the fee yourself, straight to the office that issues it.`,
  );
}

/** Draws the open sheet again, for another trade where one is given. */
export function k25LicDraw(trade = LIC.trade): void {
  // The trade is remembered even if nothing can be drawn yet, and it survives the sheet being
  // opened again.
  LIC.trade = trade;
  if (LIC.own) draw($('k25lic'), page(LIC.own));
}

const page = (own: OwnLicences): Html =>
  html`${reminders()}${own.help.length > 0 && html`<h3>My requests</h3>${own.help.map(one => request(one, own))}`}<h3>What my trade needs</h3>${needs()}`;

const reminders = (): Html[] =>
  REMINDERS.list.map(
    ({ level, text }) =>
      html`<p class="ck-e ${level === 'now' && 'bad'}">${serverText(text)} <button class="link" ${tap('k26Tra')}>Write it down</button></p>`,
  );

/**
 * Draws one request with its progress. A mark is lit up to and including the present status: at
 * the second of four steps two are lit. A status that is not among the steps lights none.
 */
function request(help: OwnLicences['help'][number], { steps }: OwnLicences): Html {
  const { licence, trade, agent, status, step, note } = help;
  // The order of the keys in steps is taken as the order of the stages, so the marks depend on it.
  const order = Object.keys(steps);
  return html`<article class="x-box bt-c"><h3>${mixedText(licence)}</h3><p class="mut">${mixedText(trade)}${
    agent && html` · ${html`with ${agent}`}`
  }</p><p class="lic-steps" aria-hidden="true">${order.map(
    (_, at) => html`<i class="${at <= order.indexOf(status) && 'on'}"></i>`,
  )}</p><p class="${status === CONFIRMED && 'good'}">${joined(serverText(step), mixedText(note))}</p></article>`;
}

/**
 * The trade is chosen from a list where there is one and typed otherwise. Submitting the form
 * passes -1, which stands for the licence written in words; the buttons of listed licences pass
 * their position instead.
 */
function needs(): Html {
  const { trades, checklist } = LIC.list;
  // With no trade chosen, or one that the checklist does not know, this is empty and the form asks
  // for the licence by name.
  const lines = checklist[LIC.trade] ?? [];
  return html`<form novalidate ${on('submit', 'k25LicAsk', -1, self)}>${
    trades.length
      ? html`<label class="field">My trade<select name="trade" ${on('change', 'k25LicDraw', value)}><option value="">Choose…</option>${trades.map(
          trade =>
            html`<option value="${trade}" ${trade === LIC.trade && 'selected'}>${mixedText(trade)}</option>`,
        )}</select></label>`
      : field('text', 'trade', 'My trade', {
          value: LIC.trade,
          placeholder: 'For example: boat captain',
          enter: 'next',
          more: html`maxlength="60"`,
        })
  }${lines.length ? html`${k26Needs(lines)}${lines.map(needed)}` : inWords(trades.length > 0)}</form>`;
}

/** Named in the trader's own words, where the list says nothing. */
const inWords = (choosing: boolean): Html =>
  html`${field('text', 'licence', 'Licence I need', {
    placeholder: 'Name it if you know, or write: not sure',
    more: html`maxlength="100"`,
  })}<button class="btn gold wide">Help me get it</button><p class="mut lic-hint">${
    choosing
      ? html`Choose your trade to see what it needs and roughly what it costs.`
      : html`The list of licences for each trade is being agreed with the county. Until then, tell us your trade and an agent will find out what you need.`
  }</p>`;

/**
 * One licence of the chosen trade. If a request for it is under way, its progress takes the place
 * of the two buttons, so the same help is not offered twice. The position is kept for the button
 * because the request later finds the licence by it.
 */
const needed = ({ name, office, fee, needs, tbc, src }: LicenceLine, at: number): Html =>
  html`<article class="x-box bt-c"><h3>${mixedText(name)}</h3><p>${joined(mixedText(office), mixedText(fee))}</p><p class="mut">${mixedText(needs)}</p><p class="${
    tbc ? 'mut' : 'good'
  }">${tbc ? html`${html`To be confirmed`}${src && html` · ${mixedText(src)}`}` : html`Confirmed with the office`}</p>${
    asked(name) ??
    html`<div class="x-two"><button type="button" class="btn" ${tap('licHave')}>I have it</button><button type="button" class="btn" ${tap(
      'k25LicAsk',
      at,
      self,
    )}>Help me get it</button></div>`
  }</article>`;

/** How far a licence is that an agent is already getting. */
function asked(name: string): Html | undefined {
  // Trade and name must both match, since two trades may need a licence of the same name. A
  // confirmed request no longer counts as under way.
  const open = LIC.own?.help.find(
    ({ trade, licence, status }) => trade === LIC.trade && licence === name && status !== CONFIRMED,
  );
  return open && html`<p class="good">${serverText(open.step)}</p>`;
}

/** What a trade's licences cost in a year, as far as that is known. */
function k26Needs(lines: readonly LicenceLine[]): Html {
  // Adds up one side of the costs. Whatever is not marked as national falls to the county, an
  // empty mark included: 500 without a mark and 1,000 marked national give 500 for the county and
  // 1,000 for the national offices.
  const sum = (national: boolean): number =>
    lines.reduce((all, { who, kes }) => all + (national === (who === 'national') ? kes : 0), 0);
  // A sum of 0 means that no amount is known on that side, so words are shown in place of a price.
  const shown = (national: boolean) => (sum(national) ? money(sum(national)) : html`not known yet`);
  // An amount of 0 stands for a fee that is not known. It adds nothing to the sums, and the note
  // below says how many were left out.
  const unknown = lines.filter(({ kes }) => !kes).length;
  // Counts the unconfirmed lines. If that is all of them the note speaks of the amounts as a
  // whole, otherwise it gives the number.
  const open = lines.filter(({ tbc }) => tbc).length;
  return html`<aside class="x-aside lic-sum"><h3>For this trade, roughly, each year</h3>${facts(
    fact('County', shown(false)),
    fact('National offices', shown(true)),
  )}${unknown > 0 && html`<p class="mut">${unknown} [fee is|fees are] not known yet and not counted.</p>`}${
    open > 0 &&
    html`<p class="mut">${
      open === lines.length
        ? html`These amounts come from published rules and have not been confirmed with the office. Your agent checks before you pay.`
        : html`${open} of these come from published rules and have not been confirmed with the office. Your agent checks before you pay.`
    }</p>`
  }</aside>`;
}

export const licHave = (): void => toast(html`Good. Your agent will ask to see it.`);

/** Asks for the licence of a line; below 0 for the one that was written down. */
export async function k25LicAsk(line: number, asked: HTMLElement): Promise<void> {
  // Works for both ways in: the form itself when it is submitted, or a button inside it.
  const form = asked.closest('form')!;
  // The chosen trade goes first. The field is read when none is stored, which is the case when the
  // trade was typed because there is no list.
  const trade = LIC.trade || typed(form, 'trade');
  if (!trade) return toast(html`Say your trade first`);
  // A position refers to the lines of this trade in the list last read, the same that the buttons
  // were drawn from.
  const named = line < 0 ? typed(form, 'licence') : LIC.list.checklist[trade]?.[line]?.name;
  // A submitted form has no button around it, so its wide button is taken and sendOnce gets one
  // either way.
  const button = asked.closest('button') ?? form.querySelector<HTMLButtonElement>('.btn.wide')!;
  await sendOnce(button, async () => {
    // An empty name is allowed and sent as "Not sure which one". Without a result the function
    // stops before it says that help was asked for.
    if (!(await oneTap('licences/help', { trade, licence: named || 'Not sure which one' }))) return;
    toast(html`Asked. An agent will be in touch.`);
    // Read again from the server so that the new request is listed and its buttons give way to the
    // progress. Scrolling comes after that, because the requests stand near the top of the page.
    await k25Lic();
    panelOf('sheet')?.scrollTo({ top: 0, behavior: 'smooth' });
  });
}
