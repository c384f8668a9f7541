/*
 * Shows the people who want help with a licence and moves each one along the steps. The server
 * sends the steps with the list, and the order of their keys decides which step a form offers
 * next. Every change posts the new status for one request and then fetches the whole list again,
 * so the forms match the state the server now holds.
 */
import '../tools.css';
import './licences.css';
import { api } from '../../server/requests/api';
import { sendForm, sendOnce } from '../../server/requests/send-form';
import { dayIn } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { field, typed } from '../../shell/parts/form';
import { dial, empty } from '../../shell/parts/parts';
import { mixedText, serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { listSheet } from './list-sheet';
import { CONFIRMED, type HelpedPerson, type LicenceDesk, type LicenceSteps } from './types';

/** The team takes each person to the next step. */

/** People whom the team helps with their licences. */
export const k25LicTeam = (): Promise<void> =>
  listSheet(
    'k25licT',
    html`Licence help: people to assist`,
    api<LicenceDesk>('GET', 'admin/licences'),
    ({ steps, by_trade, help }) =>
      help.length
        ? html`<p class="mut lic-head">${by_trade.map(
            ({ trade, licensed, asked }, at) =>
              html`${at > 0 && ' · '}${html`${mixedText(trade)}: ${licensed} of ${asked} licensed`}`,
          )}</p>${help.map(one => person(one, steps))}`
        : empty(html`Nobody is waiting for licence help.`, false),
  );

function person(help: HelpedPerson, steps: LicenceSteps): Html {
  const { id, who, licence, trade, phone, status, step, last4, seen_on, at_it } = help;
  const order = Object.keys(steps);
  // With steps a, b, c and status b the place is 1, so next is c. At the last step next is
  // undefined and no form is drawn. A status that isn't among the steps gives -1 + 1 = 0, the
  // first step.
  const next = order[order.indexOf(status) + 1];
  return html`<article class="x-box bt-c lic-far" data-code="${id}"><h3>${who} · ${mixedText(licence)}</h3><p class="mut">${mixedText(trade)}${
    phone && html` · ${dial(`+${phone}`, undefined, undefined, tap('beginWait', 'licences', String(id)))}`
  }${at_it && html` · <b>${html`${at_it} is at it`}</b>`}</p><p class="${status === CONFIRMED && 'good'}">${serverText(step)}${
    last4 && html` · ${html`ends ${last4} · seen ${dayIn(seen_on, 'dated')}`}`
  }</p>${
    next &&
    html`<form class="lic-next" novalidate ${on('submit', 'k25LicStep', id, next, self)}>${
      next === CONFIRMED && field('text', 'last4', 'Last 4', { more: html`maxlength="4"` })
    }<button class="btn">${html`Mark: ${serverText(steps[next])}`}</button></form>`
  }${
    status === CONFIRMED &&
    html`<button class="link" ${tap('takeLicenceBack', id, order.at(-2)!, self)}>Not confirmed</button>`
  }</article>`;
}

/** What was confirmed by mistake is with the office again. */
export async function takeLicenceBack(id: number, status: string, button: HTMLButtonElement): Promise<void> {
  await sendOnce(button, async () => {
    // The status handed in is the last but one of the steps, taken when the list was drawn. No
    // last4 goes along.
    await api('POST', `admin/licences/${id}`, { status });
    await k25LicTeam();
  });
}

/** Takes somebody to the next step; with the last one goes the end of their licence's number. */
export const k25LicStep = (id: number, status: string, form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'last4', async () => {
    // For any other step this is false, and spreading false adds nothing, so last4 is sent only
    // with the confirmation.
    const seen = status === CONFIRMED && { last4: typed(form, 'last4') };
    await api('POST', `admin/licences/${id}`, { status, ...seen });
    toast(html`Updated`);
    // Needed after each step, because the drawn form has its target step fixed and would send the
    // same one again.
    await k25LicTeam();
  });
