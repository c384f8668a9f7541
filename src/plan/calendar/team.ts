/*
 * Lets the team add, change and delete the calendar's own entries, in a form that takes the place
 * of the event card in the layer `v30Pop`. Opening the form keeps the entry in `edited`, and
 * saving hands that to `saveShared` together with what was typed. After a change has reached the
 * server, the months held in `V30.cal` are thrown away and an open calendar is drawn again, which
 * reads its month anew.
 */
import { V30 } from '../../places/state';
import { type Name, saveShared } from '../../server/changed/changed';
import { api } from '../../server/requests/api';
import { sendForm, tell } from '../../server/requests/send-form';
import { overlayOpen } from '../../shell/back/overlays';
import { nice } from '../../shell/calendar/dates';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { field, input, typed } from '../../shell/parts/form';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { v30CalDraw } from './calendar';
import { closeEventCard } from './entry';
import { showLayer } from './layers';
import { PARTS } from './month-page';
import type { CalendarEvent } from './types';

/** The team keeps the town calendar. */

const KINDS: Record<CalendarEvent['kind'], Word> = {
  culture: 'Culture',
  faith: 'Faith',
  sport: 'Sport',
  wellbeing: 'Wellbeing',
  race: 'Race',
  holiday: 'Holiday',
  music: 'Music',
  market: 'Market',
  other: 'Other',
};

/**
 * Searches all months read so far, because the form knows only the id. Entries made from the
 * town's events are passed over, even with the same id.
 */
const find = (id: number): CalendarEvent | undefined =>
  Object.values(V30.cal)
    .flatMap(({ events }) => events)
    .find(event => event.id === id && event.src === 'cal');

/**
 * When `chosen` matches no key, no option is marked and the browser takes the first, so the order
 * of `all` decides what a new entry starts with.
 */
const options = (all: Record<string, Word>, chosen?: string): Html =>
  html`${Object.entries(all).map(
    ([key, title]) => html`<option value="${key}" ${key === chosen && 'selected'}>${label(title)}</option>`,
  )}`;

const tick = (name: string, title: Html, ticked = false): Html =>
  html`<label class="check"><input type="checkbox" name="${name}" ${ticked && 'checked'}>${title}</label>`;

/**
 * Taken apart so that the form can list `day` first, though it comes last in `PARTS`; a new entry
 * is thus for all day.
 */
const { morning, afternoon, night, day } = PARTS;

/** The entry as the form began with it; none for a new one. */
let edited: CalendarEvent | undefined;

/** The form for an entry; 0 is a new one. */
export function v30CalEdit(id: number): void {
  const event = find(id);
  // Set on each opening, also to `undefined`, so that a new entry is never compared with the one
  // edited before.
  edited = event;
  showLayer(
    'v30Pop',
    'What’s on',
    html`<header class="cl-h"><h2>${event ? html`Edit` : html`Add to the Zandrel calendar`}</h2><button class="x-ib" aria-label="Close" ${tap(
      'leaveOverlay',
      'v30Pop',
    )}>${ki('close')}</button></header><form novalidate ${on('submit', 'v30CalSave', id, self)}>${field(
      'text',
      'title',
      'Title',
      { value: event?.title, placeholder: 'Zandrel Cultural Festival', more: html`maxlength="120"` },
    )}<div class="x-two"><label class="field">From<input type="date" name="starts" value="${event?.starts ?? ''}"></label><label class="field">To<input type="date" name="ends" value="${
      event?.ends ?? ''
    }"></label></div><label class="field">When in the day<select name="part">${options({ day, morning, afternoon, night }, event?.part)}</select></label><label class="field">Kind<select name="kind">${options(
      KINDS,
      event?.kind,
    )}</select></label><label class="field">About<textarea name="body" rows="4" maxlength="1000" dir="auto">${
      event?.body ?? ''
    }</textarea></label>${field('text', 'link', 'Website (optional)', {
      value: event?.link,
      more: html`type="url" inputmode="url" maxlength="300"`,
    })}${tick('annual', html`Every year on these dates`, event?.annual)}${tick(
      'approx',
      html`Dates to be confirmed`,
      event?.approx,
    )}<button class="btn gold wide">Save</button></form>`,
    closeEventCard,
  );
}

/** The calendar has changed: every month is read again when it is shown. */
function changed(): void {
  // Must be emptied before drawing, since `v30CalDraw` reads a month from the server only if it is
  // not held here.
  V30.cal = {};
  closeEventCard();
  if (overlayOpen('v30Cal')) v30CalDraw();
}

/**
 * Its keys are those of the entry that `v30CalSave` builds. A pair adds how to show the value, for
 * example a part of the day by its label instead of its key.
 */
const NAMES: Record<string, Name<never>> = {
  title: 'Title',
  starts: ['From', nice],
  ends: ['To', nice],
  part: ['When in the day', (part: keyof typeof PARTS) => label(PARTS[part])],
  kind: ['Kind', (kind: CalendarEvent['kind']) => label(KINDS[kind])],
  body: 'About',
  link: 'Website (optional)',
  annual: 'Every year on these dates',
  approx: 'Dates to be confirmed',
};

/**
 * An empty last day becomes the first one, so an entry from 28 December without an end is sent
 * with 28 December as both.
 */
export function v30CalSave(id: number, form: HTMLFormElement): Promise<void> {
  const starts = typed(form, 'starts');
  const texts = ['title', 'part', 'kind', 'body', 'link'].map(name => [name, typed(form, name)]);
  const entry = {
    ...Object.fromEntries(texts),
    starts,
    ends: typed(form, 'ends') || starts,
    annual: input(form, 'annual').checked,
    approx: input(form, 'approx').checked,
  };
  return sendForm(form, 'title', async () => {
    // An existing entry is sent as the `body` that `saveShared` hands over, a new one (id 0) as
    // the whole `entry`. A failed request throws before `true` is returned.
    const saved = await saveShared(edited ?? {}, entry, NAMES, async body => {
      await (id ? api('PATCH', `team/calendar/${id}`, body) : api('POST', 'team/calendar', entry));
      return true;
    });
    // Without a saved result the form stays open with what was typed, and the months held are
    // kept.
    if (!saved) return;
    changed();
    toast(html`Saved`);
  });
}

/**
 * Drops the held months only once the server has answered; if the request fails, the card stays
 * open and the error is told.
 */
export async function v30CalDel(id: number): Promise<void> {
  try {
    await api('DELETE', `team/calendar/${id}`);
    changed();
  } catch (error) {
    tell(error);
  }
}
