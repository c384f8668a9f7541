/*
 * Lists what people have reported and lets the team call or write to them, look at the subject,
 * the place or the photo, and mark a report as done. v3FieldIn loads the list, and `report` makes
 * a card of each entry in the order in which the server sends them. fieldDone changes one on the
 * server and then calls v3FieldIn again, so no card is altered in place.
 */
import { v38Go } from '../../places/sharing/start-links';
import { deskFor } from '../../server/account/desks';
import { webMap } from '../../server/link/outside';
import { api, img } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendOnce } from '../../server/requests/send-form';
import { moment } from '../../shell/calendar/dates';
import { dotted, type Html, html, label } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { dial, empty, sheetHead } from '../../shell/parts/parts';
import { workCard } from '../../shell/parts/work-card';
import type { Word } from '../../words';
import type { FieldReport } from './types';

/** What people report: the safety desk's first, then what they saw outside and what is wrong in the app. */

const KINDS: Record<FieldReport['kind'], [sign: string, name: Word]> = {
  safety: ['🚨', 'Safety desk'],
  environment: ['🌊', 'Environment'],
  donkey: ['🫏', 'Hurt or sick donkey'],
  rubbish: ['🗑', 'Dumped rubbish'],
  other: ['⚠️', 'Something else'],
  post: ['⚑', 'Post'],
  item: ['⚑', 'Listing'],
  parcel: ['⚑', 'Land for sale'],
  comment: ['⚑', 'Review'],
  doors: ['⚑', 'Carved door'],
  sounds: ['⚑', 'Sound'],
};

/** What people have reported from the town. */
export const v3FieldIn = (): Promise<void> =>
  openPage<FieldReport[]>(
    'team/field-reports',
    all =>
      html`${sheetHead(html`📣 Reports from people`, {
        sub: html`Admin → Settings: report_donkey_phone and report_rubbish_phone get each report by SMS.`,
      })}${all.length ? all.map(report) : empty(html`None.`, false)}`,
  );

/** The number is dialled, the address written to. */
const reach = (contact: string, one: FieldReport): Html =>
  contact.includes('@')
    ? html`<button class="link" ${tap('openExt', `mailto:${contact}`)}>${contact}</button>`
    : dial(contact, undefined, undefined, tap('beginWait', deskFor(one), String(one.id)));

/**
 * The note is the card's heading, and the name of the kind then moves to the line below. Without a
 * note the name is the heading itself and is not repeated.
 */
function report(one: FieldReport): Html {
  const { id, kind, note, about, link, by_name, contact, created_at, status, lat, lng, photo } = one;
  // A kind that the table lacks is shown as "Something else"; without this fallback, taking
  // `undefined` apart would throw and no list would be drawn.
  const [sign, name] = KINDS[kind] ?? KINDS.other;
  // The coordinates are compared with null because 0 is a valid latitude or longitude, which a
  // plain truth test would drop; `!= null` rules out undefined as well.
  return workCard(
    sign,
    html`${note || label(name)}${about && html` <q class="x-text" dir="auto">${about}</q>`}`,
    dotted(
      note && label(name),
      by_name || html`Someone`,
      contact && reach(contact, one),
      moment(created_at),
      status === 'done' ? label('Done|state') : html`New`,
      one.at_it && html`<b>${html`${one.at_it} is at it`}</b>`,
    ),
    html`${
      status !== 'done' &&
      html`<button class="btn" ${tap('fieldDone', id, self)}>${label('Done|button')}</button>`
    }${link && html`<button class="btn" ${tap('fieldAbout', link)}>See it</button>`}${
      lat != null &&
      lng != null &&
      html`<button class="btn" ${tap('openExt', webMap(lat, lng))}>📍 Map</button>`
    }${photo && html`<button class="btn" aria-label="Photo" ${tap('openExt', img(photo))}>📷</button>`}`,
    { done: status === 'done', code: id },
  );
}

/** Opens what a report is about, when it is still there. */
export const fieldAbout = (link: string): Promise<boolean> => v38Go(link);

export const fieldDone = (id: number, button: HTMLButtonElement): Promise<boolean> =>
  sendOnce(button, async () => {
    // A report that is done is not removed here: if the server still lists it, its card comes back
    // marked as done and without the button.
    await api('PATCH', `team/field-reports/${id}`, { status: 'done' });
    await v3FieldIn();
  });
