/*
 * Builds the form for an event, checks what was typed, sends it, and hides an event. The form
 * carries the record it was drawn from as JSON, so that evSave compares with what the editor saw
 * and not with what has come in since. The number in its submit action chooses the request: 0
 * creates an event, any other id changes that one. evHide works from the record in `edited`
 * instead, which evEdit sets and a clash with another change replaces. Saving and hiding both lead
 * back to the list, but only while the sheet they began in is still open.
 */
import { photoIn, photoSlot } from '../../media/photo-slot';
import { eventOf } from '../../places/events';
import { LETTERS } from '../../places/limits';
import { changedMeanwhile, changesIn, type Names, onePhoto, saveShared } from '../../server/changed/changed';
import { isWebPage } from '../../server/link/outside';
import { api } from '../../server/requests/api';
import { sendForm, sendOnce } from '../../server/requests/send-form';
import type { EventRecord } from '../../server/types';
import { nice } from '../../shell/calendar/dates';
import { type Html, html, label } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { field, fieldError, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet, stillOpen } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { EVENT_KINDS, type EventKind } from '../kinds';
import type { EventDraft } from '../types';
import { shownEvent } from './event';
import { EV_K, openEvents } from './events';

/** The team adds events, changes them and takes them off. */

const KINDS: Record<EventKind, Word> = {
  culture: 'Culture',
  religious: 'Religious',
  race: 'Race',
  music: 'Music',
  food: 'Food',
  sport: 'Sport',
  market: 'Market',
  wellness: 'Wellness',
  community: 'Community',
};

/** The event that is changed, none for a new one. */
let edited: EventRecord | undefined;

/** Opens the form for an event, or with 0 for a new one. */
export function evEdit(id: number): void {
  // An event that is not in the list can still be edited while it is the one drawn last. When
  // neither lookup knows the id, undefined reaches `form`, whose default of {} makes an empty
  // form.
  edited = eventOf(id) ?? shownEvent(id);
  openSheet(form(edited));
}

const text = (name: string, title: Word, value = '', longest = 200, placeholder?: Word): Html =>
  field('text', name, title, { value, placeholder, enter: 'next', more: html`maxlength="${longest}"` });

const dayField = (name: string, title: Word, value = ''): Html =>
  html`<label class="field">${label(title)}<input type="date" name="${name}" value="${value}"></label>`;

/**
 * A `chosen` value outside EVENT_KINDS marks no option, and the browser then selects the first
 * one.
 */
const kinds = (chosen: string): Html =>
  html`<label class="field">Kind<select name="kind">${EVENT_KINDS.map(
    kind =>
      html`<option value="${kind}" ${kind === chosen && 'selected'}>${EV_K[kind]} ${label(KINDS[kind])}</option>`,
  )}</select></label>`;

/**
 * A missing id makes this the form for a new event: other heading, no button to hide, and 0 handed
 * to evSave. In that case data-from holds "{}", so evSave can parse it in both cases.
 */
const form = (event: Partial<EventRecord> = {}): Html =>
  html`${sheetHead(event.id ? html`Edit event` : html`New event`, {
    back: tap('openEvents'),
  })}<form novalidate data-from="${JSON.stringify(event)}" ${on('submit', 'evSave', event.id ?? 0, self)}>${text('title', 'Title', event.title, 120)}${kinds(
    event.kind ?? 'culture',
  )}<div class="two-fields">${dayField('starts', 'Starts', event.starts)}${dayField('ends', 'Ends', event.ends)}</div><div class="two-fields">${text(
    'time',
    'Time',
    event.time,
    60,
    'From 16:00',
  )}${field('price', 'price', 'Price (0 = free)', {
    value: String(event.price ?? 0),
    enter: 'next',
  })}</div>${text('venue', 'Where', event.venue, 120)}<label class="field">About<textarea name="body" rows="3" maxlength="${LETTERS.event}" dir="auto">${
    event.body
  }</textarea></label>${field('text', 'link', 'Link (https://…)', {
    value: event.link,
    more: html`type="url" inputmode="url" autocapitalize="none" maxlength="500"`,
  })}${photoSlot('Photo', event.photo)}<div class="x-stack"><button class="btn gold wide">Save</button>${
    event.id &&
    html`<button type="button" class="btn wide" ${tap('evHide', event.id, self)}>${label('Hide|event')}</button>`
  }</div></form>`;

/** The first thing that cannot be sent as it stands: its field, and what is wrong. */
function wrongIn({ title, starts, ends, link }: EventDraft): [string, Word] | undefined {
  // Checks run in this order and only the first failure is returned. Days are compared as text,
  // which works because a date input yields year, month, day with leading zeros: '2999-05-01' <
  // '2999-05-02'. An empty end or link passes.
  if (!title) return ['title', 'Give the event a title'];
  if (!starts) return ['starts', 'Choose the day on which it starts'];
  if (ends && ends < starts) return ['ends', 'It cannot end before it starts'];
  if (link && !isWebPage(link)) return ['link', 'A link begins with https://'];
  return undefined;
}

/**
 * A pair adds a function that makes the stored value readable: the kind 'race' becomes the label
 * Race, a day goes through `nice`.
 */
const NAMES: Names<EventDraft> = {
  title: 'Title',
  kind: ['Kind', kind => label(KINDS[kind])],
  starts: ['Starts', nice],
  ends: ['Ends', nice],
  time: 'Time',
  price: 'Price (0 = free)',
  venue: 'Where',
  body: 'About',
  link: 'Link (https://…)',
  photo: ['Photo', onePhoto],
};

export function evSave(id: number, sent: HTMLFormElement): Promise<void> | void {
  const from: Partial<EventRecord> = JSON.parse(sent.dataset.from!);
  const one = (name: string): string => typed(sent, name);
  const photo = photoIn(sent);
  // The key `photo` is there only if the form holds a photo other than the one it began with.
  // Otherwise the key is missing altogether, not present with undefined.
  const draft: EventDraft = {
    title: one('title'),
    kind: one('kind') as EventKind,
    starts: one('starts'),
    ends: one('ends'),
    time: one('time'),
    price: Number(one('price')),
    venue: one('venue'),
    body: one('body'),
    link: one('link'),
    ...(photo && photo !== from.photo && { photo }),
  };
  // This stands before sendForm, so a draft that fails a check causes no request.
  const wrong = wrongIn(draft);
  if (wrong) return fieldError(sent, ...wrong);
  return sendForm(sent, 'title', async () => {
    // A change sends only what differs from `from`, taken from the body that saveShared hands
    // over, which need not equal the draft. A new event sends the whole draft.
    const saved = await saveShared(from, draft, NAMES, async body => {
      await (id
        ? api('PATCH', `team/events/${id}`, changesIn(from, { ...body }))
        : api('POST', 'team/events', draft));
      return true;
    });
    if (!saved) return;
    toast(html`Saved`);
    // Somebody who has closed the form meanwhile is not pulled back to the list.
    if (stillOpen(sent)) await openEvents();
  });
}

/**
 * Hiding deletes nothing: it sets the status, and sends the mark of the record that was being
 * edited along with it.
 */
export async function evHide(id: number, button: HTMLButtonElement): Promise<void> {
  await sendOnce(button, async () => {
    await api('PATCH', `team/events/${id}`, { status: 'hidden', mark: edited?.mark }).catch(
      changedMeanwhile<EventRecord>(now => {
        // The newer record takes the place of the old one, so that the next tap sends its mark and
        // not the outdated one again. The form is drawn anew from the same record.
        edited = now;
        openSheet(form(now));
      }),
    );
    toast(html`Hidden`);
    if (stillOpen(button)) await openEvents();
  });
}
