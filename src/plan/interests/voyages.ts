/*
 * Shows who is interested in a far voyage, month by month, and lets a guest be counted in.
 * k33Plans reads the groups and wishes of one topic and draws them in a sheet, with the form of
 * countMeIn below. Submitting it runs k33Join, which posts the interest, asks how many groups
 * would match and writes the result into the form's status line. The groups listed above are not
 * redrawn by that; they are read again when k33Plans next runs.
 */
import type { InterestGroup, Interests } from './types';
import './voyages.css';
import { api } from '../../server/requests/api';
import { sendForm } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { monthAfter, monthName, townDay } from '../../shell/calendar/dates';
import { type Html, html, label } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { own } from '../../shell/own';
import { $, draw } from '../../shell/page';
import { chips } from '../../shell/parts/chips';
import { field, input, typed } from '../../shell/parts/form';
import { empty, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { staying } from '../../shell/views/staying';
import type { Word } from '../../words';

/** Far voyages: who would like to go in which month, so that people share a boat. */

const K33_TOPICS: Record<string, Word> = {
  'zanzibar-dhow': 'A dhow to Zanzibar',
  kiwayu: 'Kiwayu and the northern islands',
  'pate-faza': 'Pate, Siyu and Faza by speedboat',
  'whale-sharks': 'Swimming with whale sharks',
};
const FIRST = 'zanzibar-dhow';

/**
 * The current month counts as the first of them.
 */
const MONTHS = 6;

export async function k33Plans(asked = FIRST): Promise<void> {
  // The topic may come from a link, so an unknown one falls back to the first voyage. From here on
  // it is a key of K33_TOPICS, which the address below and the title in countMeIn rely on.
  const topic = own(K33_TOPICS, asked) ? asked : FIRST;
  const still = staying();
  // A failed request is shown like an empty voyage: no groups and no wishes, but the form is still
  // there to be sent.
  const { groups, prefs } = await api<Interests>('GET', `interests?topic=${topic}`).catch(
    (): Interests => ({ groups: [], prefs: {} }),
  );
  if (!still()) return;
  openSheet(
    html`${sheetHead(html`Trips people are planning`)}<div class="chooser" role="group" aria-label="Voyages">${Object.entries(
      K33_TOPICS,
    ).map(
      ([key, title]) =>
        html`<button type="button" aria-pressed="${String(key === topic)}" ${tap('k33Plans', key)}>${label(title)}</button>`,
    )}</div>${
      groups.length
        ? html`<ul class="vo-g">${groups.map(group)}</ul>`
        : empty(html`No one yet. Be the first; others will see it.`, false)
    }${countMeIn(topic, prefs)}`,
  );
}

/**
 * Any mode other than 'share' reads as an own boat, and the line of wishes is left out when the
 * group has none.
 */
const group = ({ month, people, mode, prefs }: InterestGroup): Html =>
  html`<li class="x-box"><b>${monthName(month)}</b><span>${html`${people} [person|people] interested`} · ${
    mode === 'share' ? html`sharing a boat` : html`own boat`
  }</span>${prefs.length > 0 && html`<small>${prefs.map(serverText).join(', ')}</small>`}</li>`;

// ---- counting in ----

const number = (name: string, title: Html, least: number, value: number): Html =>
  field('whole', name, title, { value: String(value), more: html`min="${least}" max="40"` });

function countMeIn(topic: string, wishes: Interests['prefs']): Html {
  // Cuts a day down to its month: '2030-05-14' gives '2030-05', and the choice then runs from May
  // to October 2030.
  const now = townDay().slice(0, 7);
  const months = Array.from({ length: MONTHS }, (_, i) => monthAfter(now, i));
  return html`<form class="vo-f" novalidate ${on('submit', 'k33Join', topic, self)}><h3>Count me in: ${label(
    K33_TOPICS[topic]!,
  )}</h3><label class="field">Month<select name="month">${months.map(
    month => html`<option value="${month}">${monthName(month)}</option>`,
  )}</select></label><div class="chooser" role="group" aria-label="Boat">${chips(
    'radio',
    'mode',
    [
      ['share', 'Share a boat'],
      ['own', 'Our own boat (boats can travel together)'],
    ],
    ['share'],
  )}</div><div class="x-two">${number(
    'people',
    html`People`,
    1,
    2,
  )}${number('kids', html`Children with you`, 0, 0)}</div>${
    Object.keys(wishes).length > 0 &&
    html`<fieldset class="chooser"><legend>If you open your own boat to others, your wishes</legend>${chips(
      'checkbox',
      'prefs',
      Object.entries(wishes).map(([key, wish]) => [key, html`${serverText(wish)}`] as const),
    )}</fieldset><p class="mut">Only fair wishes about the trip itself. Never about who people are.</p>`
  }<button class="btn gold wide">Count me in</button><p id="k33r" class="good" role="status"></p></form>`;
}

export async function k33Join(topic: string, form: HTMLFormElement): Promise<void> {
  // An account is asked for only while the server is on; nothing is sent in that case, and the
  // guest has to submit again after signing in.
  if (SV.on && !SV.user) {
    toast(html`Sign in first, so we can tell you`);
    return void run(call('openAccount', 'in'));
  }
  // Worked out once because both requests need the same number; an empty or unreadable entry
  // counts as 0.
  const kids = Number(typed(form, 'kids')) || 0;
  await sendForm(form, 'people', async () => {
    // The chips are read by name from the form: `mode` gives the one radio that is chosen, and
    // getAll gives an empty list when no wish is ticked.
    const given = new FormData(form);
    const { others } = await api<{ others: number }>('POST', 'interests', {
      topic,
      month: input(form, 'month').value,
      mode: given.get('mode'),
      people: Number(typed(form, 'people')) || 1,
      kids,
      prefs: given.getAll('prefs'),
    });
    // By now the interest is counted, so a failure here must not look like a failed form: it turns
    // into 0 shared groups and the message still appears.
    const match = await api<{ groups: unknown[] }>(
      'GET',
      `interests/match?topic=${topic}&kids=${kids}`,
    ).catch(() => ({ groups: [] }));
    const groups = match.groups.length;
    // Each half is its own piece of text because each has its own number to choose between
    // singular and plural, as in 6 others and 1 shared group.
    draw(
      $('k33r'),
      html`${html`${others} [other is|others are] interested that month.`} ${html`${groups} shared [group|groups] would welcome you.`}`,
    );
    // The sheet may have been closed during the requests, and then there is no line to scroll to.
    $('k33r')?.scrollIntoView({ behavior: 'smooth', block: 'nearest' });
  });
}
