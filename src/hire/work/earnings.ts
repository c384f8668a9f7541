/*
 * Keeps a list of what a person has earned and shows the courses that give badges. The server's
 * answer is drawn by page, which also leaves the entries in listed; eaDel takes from there what it
 * removes, so that undo can enter it again. After a change the earnings are read anew, because the
 * totals by month come from the server and are not added up here. The courses share no state with
 * the earnings.
 */
import './shifts.css';
import { needAccount } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { openTool } from '../../server/requests/open-tool';
import { sendForm, sendOnce, tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { monthName, nice, townDay } from '../../shell/calendar/dates';
import { dotted, type Html, html } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { field, fieldError, typed } from '../../shell/parts/form';
import { dial, empty } from '../../shell/parts/parts';
import { k26Undo } from '../../shell/parts/undo-bar';
import { money0 } from '../../shell/text/money';
import { mixedText, serverText } from '../../shell/text/words';
import { xOffline } from '../../shell/toast';
import type { Earnings, EarningsEntry, Training } from './shift-types';

/** What somebody has earned, by month, and the courses that give badges. */

/** What somebody who can be hired has earned. */
export async function v329Earn(): Promise<void> {
  if (!SV.on) return void xOffline();
  if (!needAccount(call('v329Earn'))) return;
  await openTool<Earnings>('My earnings', 'me/work/earnings', page);
}

const none = (): Html => html`<p class="mut">Nothing yet.</p>`;

/**
 * The entries as last drawn, replaced as a whole by page. The remove buttons carry only an id, so
 * eaDel depends on this matching what is on the screen.
 */
let listed: EarningsEntry[] = [];

/**
 * A key such as "2027-03" is shown as the month's name; one of another form is shown as the
 * server's own words.
 */
function page({ months, entries, chama }: Earnings): Html {
  listed = entries;
  return html`<p class="mut">Marhalo Zandrel jobs add themselves when HQ marks them done. Add your other work too — it is only for you.</p><section class="x-box"><h3>By month</h3>${
    Object.keys(months).length
      ? Object.entries(months).map(
          ([month, total]) =>
            html`<div class="ea-l"><span>${/^\d{4}-\d\d$/.test(month) ? monthName(month) : serverText(month)}</span><b>${money0(total)}</b></div>`,
        )
      : none()
  }</section><form class="x-box" novalidate ${on('submit', 'eaAdd', self)}><h3>Add work</h3>${field(
    'text',
    'what',
    'What was it?',
    { placeholder: 'e.g. Dinner for six at the blue house', enter: 'next', more: html`maxlength="120"` },
  )}<div class="x-two"><label class="field">Day<input type="date" name="day" value="${townDay()}"></label>${field(
    'price',
    'amount',
    'Amount (KES)',
  )}</div><button class="btn gold wide">Add</button></form><section class="x-box"><h3>All</h3>${
    entries.length ? entries.map(line) : none()
  }</section>${chama && html`<button class="link" ${tap('openExt', chama)}>Save with your chama ›</button>`}`;
}

/**
 * An entry without an id cannot be addressed on the server, so it gets no remove button; an id of
 * 0 would still get one.
 */
const line = ({ id, day, what, amount }: EarningsEntry): Html =>
  html`<div class="ea-l"><span>${mixedText(what)}<br><small class="mut">${nice(day)}</small></span><b>${money0(amount)}</b>${
    id != null && html`<button class="x-ib" aria-label="Remove" ${tap('eaDel', id, self)}>✕</button>`
  }</div>`;

export function eaAdd(form: HTMLFormElement): Promise<void> | void {
  const [day, what, amount] = ['day', 'what', 'amount'].map(name => typed(form, name));
  if (!what) return fieldError(form, 'what', 'Say what the work was');
  return sendForm(form, 'amount', async () => {
    // When nothing was sent, the form keeps what was typed. Whoever has left the page meanwhile is
    // not pulled back to it.
    if ((await oneTap('me/work/earnings', { day, what, amount })) && form.isConnected) await v329Earn();
  });
}

export async function eaDel(id: number, button: HTMLButtonElement): Promise<void> {
  // Taken out before the request: the page that is drawn afterwards replaces listed, and undo
  // needs these values.
  const { day, what, amount } = listed.find(one => one.id === id)!;
  if (!(await sendOnce(button, () => api('DELETE', `me/work/earnings/${id}`)))) return;
  // Undo enters the work anew, without its old id. As the second argument of then, tell hears of a
  // failed request only, not of an error while the page is read again.
  const back = (): Promise<void> =>
    api('POST', 'me/work/earnings', { day, what, amount }).then(v329Earn, tell);
  // Offered before the page is read again, so undo does not have to wait for that.
  k26Undo(html`Removed`, () => void back());
  if (button.isConnected) await v329Earn();
}

// ---- courses ----

/** Courses that give badges. */
export async function v329Courses(): Promise<void> {
  // Unlike the earnings, the courses ask for no account.
  if (!SV.on) return void xOffline();
  await openTool<Training[]>(
    'Courses & badges',
    'trainings',
    courses =>
      html`<h2>Courses that give badges</h2><p class="mut">First aid, food hygiene, boat safety and more. When you finish, the Marhalo Zandrel team marks it and the badge shows on your work profile.</p>${
        courses.length ? courses.map(course) : empty(html`No courses listed yet — the team adds them.`, false)
      }`,
  );
}

/**
 * A price of 0 reads "free"; missing dates or a missing place are passed on as empty values.
 */
const course = ({ title, provider, dates, place, price, contact, link }: Training): Html =>
  html`<article class="x-box"><h3>${mixedText(title)}</h3><p>${dotted(
    mixedText(provider),
    dates && mixedText(dates),
    place && mixedText(place),
    price ? money0(price) : html`free`,
  )}</p>${contact && html`<p>Contact: ${dial(contact)}</p>`}${
    link && html`<button class="link" ${tap('openExt', link)}>More ›</button>`
  }</article>`;
