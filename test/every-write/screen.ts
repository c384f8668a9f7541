import { expect } from 'vitest';
import clip from '../../local-server/sample/clips/hammock.mp4?url';
import { PHOTO } from '../../local-server/testing/photo';
import { townDay } from '../../src/shell/calendar/dates';

export const says = (): string =>
  [
    ...document.querySelectorAll<HTMLElement>(
      '#toast.on, #k26un.on, .field-e, dialog[open], .sheet.on, #qzw [role="status"], .view.on :is(.ck-e, .dn)',
    ),
  ]
    .map(({ innerText }) => innerText)
    .join(' ');

/** What people type into a field that is empty. */
function typedInto({ type, name, inputMode, dataset: { kind = '' } }: HTMLInputElement): string {
  const is = (words: RegExp): boolean => words.test(`${name} ${kind} ${type} ${inputMode}`);
  if (is(/code/)) return '123456';
  if (is(/phone|tel|login/)) return '0712345678';
  if (is(/mail/)) return 'some@one.example';
  if (is(/link|url|logo/)) return 'https://one.example/a';
  if (type === 'date') return townDay(5);
  if (type === 'time') return '10:00';
  if (type === 'datetime-local') return `${townDay(5)}T10:00`;
  return is(/number|numeric|decimal|pct|_id/) ? '7' : 'Seven of us';
}

type Field = HTMLInputElement;

/** What is to be filled in before this sends. Some write without a form; what is sent as soon as it is chosen is no part of that. */
const fieldsOf = (from: HTMLElement): Field[] =>
  from.closest('form')
    ? ([...from.closest('form')!.elements] as Field[])
    : [
        ...(from
          .closest('.sheet, #qzw')
          ?.querySelectorAll<Field>(
            ':is(input, select, textarea):not(form *, [data-on-change], [type="search"])',
          ) ?? []),
      ];

const NO_FIELD = /fieldset|button|submit/;

export const standsIn = (from: HTMLElement): unknown[] =>
  fieldsOf(from)
    .filter(({ type }) => !NO_FIELD.test(type))
    // What a tick stands for is not typed: it may be a sum that grows.
    .map(({ type, checked, value }) => [checked, type === 'checkbox' || value]);

export function fillIn(from: HTMLElement): void {
  for (const field of fieldsOf(from) as (Field | HTMLSelectElement)[]) {
    if (field.name === 'photo' && field.type === 'hidden') field.value ||= 'photo.jpg';
    if (field.type === 'hidden' || NO_FIELD.test(field.type) || field.closest('div[hidden]')) continue;
    if (field.type === 'file') {
      // What is sent as soon as it is chosen is no part of the form.
      if (field.required || !field.dataset.onChange) chooseFile(field as Field);
    } else if (field.type === 'checkbox') (field as Field).checked = true;
    else if (field.type === 'radio')
      (field as Field).checked ||= !from.querySelector(`[name="${field.name}"]:checked`);
    else if (field instanceof HTMLSelectElement) field.value ||= field.options[1]?.value ?? '';
    else field.value ||= typedInto(field);
    for (const event of ['input', 'change']) field.dispatchEvent(new Event(event, { bubbles: true }));
  }
}

/** A form may have no box of its own. */
const isShown = (one: HTMLElement | null): boolean =>
  Boolean(one?.checkVisibility({ visibilityProperty: true }) && !one.closest('[inert]'));

/** The button or form that sends, as it stands there now. */
export const sender = (name: string): HTMLElement | undefined =>
  [
    ...document.querySelectorAll<HTMLElement>(
      `:is([data-on-submit*='["${name}"'], [data-tap*='["${name}"'], [data-on-change*='["${name}"'])`,
    ),
  ].findLast(one => isShown(one) || isShown(buttonOf(one)));

/** Looks often: most of what is waited for here comes within some milliseconds. */
export const soon = <T>(what: () => T, message = '') => expect.poll(what, { message, interval: 5 });

export async function shown(name: string, opened: string, before?: string): Promise<HTMLElement> {
  const isThere = (): boolean => {
    for (const closed of document.querySelectorAll('details')) closed.open = true;
    return sender(name) !== undefined && sender(name)!.innerText !== before;
  };
  await soon(() => (isThere() ? 'is there' : `${opened} shows: ${says()}`)).toBe('is there');
  return sender(name)!;
}

export const buttonOf = (from: HTMLElement): HTMLElement =>
  from instanceof HTMLFormElement
    ? from.querySelector<HTMLElement>('[type="submit"], button:not([type])')!
    : from;

/** Somebody taps it or, where a choice sends, chooses the same again. */
export function use(one: HTMLElement): void {
  const { type } = one as Field;
  if (one instanceof HTMLFormElement || !one.dataset.onChange) return buttonOf(one).click();
  if (type === 'checkbox' || type === 'radio') {
    (one as Field).checked = false;
    return one.click();
  }
  if (type === 'file') chooseFile(one as Field);
  else if (one instanceof HTMLSelectElement) one.selectedIndex = one.options.length - 1;
  else (one as Field).value = typedInto(one as Field);
  one.dispatchEvent(new Event('change', { bubbles: true }));
}

const FILM = await (await fetch(clip)).blob();

/** A file that somebody chooses. */
export function chooseFile(field: HTMLInputElement): void {
  const chosen = new DataTransfer();
  const isFilm = field.accept.startsWith('video');
  chosen.items.add(
    isFilm
      ? new File([FILM], 'film.mp4', { type: 'video/mp4' })
      : new File([PHOTO], 'photo.png', { type: 'image/png' }),
  );
  field.files = chosen.files;
}
