import { whose } from '../../server/account/person';
import { paperPicked } from '../../server/papers/paper-form';
import { html } from '../../shell/markup';
import { $, insert } from '../../shell/page';
import { storedJson } from '../../shell/storage/stored';
import { ACTIVITY, BOAT, type Field, type Fields, NEW_BOAT, ON_BOARD, PAPERS, PERSON } from './fields';
import { FL, here, type Place } from './state';

/**
 * What was typed into the forms of a boat stays on the phone until it has reached the server, for the one who typed it.
 * Files and the number of an ID are kept as long as the page lives, and never written down.
 */

type Kept = string | boolean | string[];
export type Draft = Record<string, Kept>;

interface Memory {
  files: Record<string, File>;
  /** The number of an ID. */
  secret?: string;
  /**
   * Somebody whose registration was begun: what was sent, and their number once it is known. They count for the name and
   * the phone typed then.
   */
  made?: { who: string; key: string; sent: object; id?: number };
}

const stored = storedJson<Record<string, Draft>>('qzw-fleet-draft', {});
const memories = new Map<string, Memory>();

/** Belongs to a person, a business and a boat; 0 for one that is not saved yet. */
type Of = Pick<Place, 'fleet' | 'boat'>;
const keyOf = ({ fleet, boat }: Of): string => `${whose()}:${fleet.as}:b${boat || 'new'}`;

export const draftOf = (of: Of = here()): Draft => stored.get()[keyOf(of)] ?? {};

export function memoryOf(of: Of = here()): Memory {
  const key = keyOf(of);
  const memory = memories.get(key) ?? { files: {} };
  memories.set(key, memory);
  return memory;
}

function keep(draft: Draft, of: Of): void {
  const { [keyOf(of)]: _, ...others } = stored.get();
  stored.set(Object.keys(draft).length ? { ...others, [keyOf(of)]: draft } : others);
  markUnsent();
}

/** Alone these begin nothing: nobody new on board, and no new activity. */
const { act, title, price, ...besides } = ACTIVITY;
const ALONE = new Set<Field>([PERSON.role, PERSON.id_type, ...Object.values(besides)]);

/** The tabs on which something of a boat waits to be sent. */
export function unsentTabs(of: Of = here()): number[] {
  const { files, secret } = memoryOf(of);
  const draft = draftOf(of);
  const waits = (field: Field): boolean =>
    !ALONE.has(field) &&
    (keptAs(field) in draft || field.id in files || (field.id === SECRET && Boolean(secret)));
  return [...new Set(FIELDS.filter(waits).map(({ tab }) => tab))].sort();
}

/** Until all of the open boat is sent, the panel says so and asks before it closes. */
export const markUnsent = (): void =>
  void $('qzw')?.toggleAttribute('data-unsent', $('flt') !== null && FL.tab > 0 && unsentTabs().length > 0);

export const keepOne = (name: string, value: Kept, of: Of = here()): void =>
  keep({ ...draftOf(of), [name]: value }, of);

/** Under which name a field is kept. */
const keptAs = ({ id, is }: Field): string => (is === 'one' || is === 'some' ? `chips:${id}` : id);

/** Of a file the phone keeps only that there was one. */
const lost = (id: string): string => `file:${id}`;

/** What has reached the server is no draft any more. */
export function forget(fields: Fields, of: Of): void {
  const draft = { ...draftOf(of) };
  const { files } = memoryOf(of);
  for (const field of Object.values(fields)) {
    delete draft[keptAs(field)];
    delete draft[lost(field.id)];
    delete files[field.id];
  }
  keep(draft, of);
}

/** Whether something was typed or chosen in these fields and has not been sent. */
export const isBegun = (fields: Fields, of: Of): boolean =>
  Object.values(fields).some(
    field => String(draftOf(of)[keptAs(field)] ?? '').trim() !== '' || memoryOf(of).files[field.id],
  );

/** All of a boat that is gone. */
export function forgetBoat(of: Of): void {
  keep({}, of);
  memories.delete(keyOf(of));
}

/** Nothing that somebody typed stays after their account. */
export function forgetDrafts(person?: number): void {
  const others = Object.entries(stored.get()).filter(([key]) => !key.startsWith(`${person}:`));
  stored.set(Object.fromEntries(others));
}

// ---- the fields ----

type Input = HTMLInputElement | HTMLSelectElement | HTMLTextAreaElement;

const SECRET = PERSON.id_no.id;

/** What is looked for, and the papers of people, are no part of a draft. */
const FIELDS = [BOAT, NEW_BOAT, ON_BOARD, ...Object.values(PAPERS), PERSON, ACTIVITY].flatMap(form =>
  Object.values<Field>(form),
);
const KEPT = new Set(FIELDS.map(({ id }) => id));

const nameOf = ({ id, name }: Input): string => id || name;
const fieldsIn = (tab: HTMLElement): Input[] =>
  [...tab.querySelectorAll<Input>('input, select, textarea')].filter(field => KEPT.has(nameOf(field)));

/** What a field says when it is no longer what was drawn. */
function changed(field: Input): Kept | undefined {
  if (field instanceof HTMLSelectElement) {
    const drawn = [...field.options].find(option => option.defaultSelected) ?? field.options[0];
    return field.value === drawn?.value ? undefined : field.value;
  }
  if (field.type === 'checkbox') {
    const { checked, defaultChecked } = field as HTMLInputElement;
    return checked === defaultChecked ? undefined : checked;
  }
  return field.value === field.defaultValue ? undefined : field.value;
}

/** Keeps what the fields of a tab say. */
export function qzwFKeep(tab: HTMLElement): void {
  const draft = draftOf();
  const memory = memoryOf();
  for (const field of fieldsIn(tab)) {
    const name = nameOf(field);
    if (field.type === 'file') {
      const [file] = (field as HTMLInputElement).files ?? [];
      if (file) memory.files[name] = file;
      if (file) draft[lost(name)] = true;
    } else if (name === SECRET) memory.secret = field.value;
    else {
      const value = changed(field);
      if (value === undefined) delete draft[name];
      else draft[name] = value;
    }
  }
  keep(draft, here());
}

/** Puts back what was typed and chosen: it wins over what the server has. */
export function restore(tab: HTMLElement): void {
  const draft = draftOf();
  const { files, secret = '' } = memoryOf();
  for (const field of fieldsIn(tab)) {
    const name = nameOf(field);
    const value = name === SECRET ? secret : draft[name];
    if (files[name]) chosen(field as HTMLInputElement, files[name]);
    // Papers say it by themselves.
    else if (draft[lost(name)] && !field.form)
      insert(field.parentElement!, 'after', html`<b class="mut">Choose the photo or file again</b>`);
    else if (typeof value === 'boolean') (field as HTMLInputElement).checked = value;
    else if (typeof value === 'string') field.value = value;
  }
  for (const group of tab.querySelectorAll<HTMLElement>('.chooser')) {
    const marked = draft[`chips:${group.id}`];
    if (!Array.isArray(marked)) continue;
    for (const chip of chipsIn(group)) chip.ariaPressed = String(marked.includes(chip.dataset.v!));
  }
}

/** A field that was drawn anew has its file again. */
function chosen(field: HTMLInputElement, file: File): void {
  const files = new DataTransfer();
  files.items.add(file);
  field.files = files.files;
  paperPicked(field);
  insert(
    field.parentElement!,
    'after',
    html`<p class="mut fl-kept">✓ Chosen: ${file.name} — kept, no need to choose it again</p>`,
  );
}

// ---- the chips ----

const chipsIn = (group: HTMLElement): HTMLElement[] => [...group.querySelectorAll<HTMLElement>('[data-v]')];

export const marked = (group: string): string[] =>
  [...document.querySelectorAll<HTMLElement>(`#${group} [aria-pressed="true"]`)].map(
    ({ dataset }) => dataset.v!,
  );

/** Marks a chip, alone where only one counts. */
export function qzwFChip(chip: HTMLElement, alone: boolean): void {
  const group = chip.closest<HTMLElement>('.chooser')!;
  const on = alone || chip.ariaPressed !== 'true';
  if (alone) for (const other of chipsIn(group)) other.ariaPressed = 'false';
  chip.ariaPressed = String(on);
  group.removeAttribute('aria-invalid');
  keepOne(`chips:${group.id}`, marked(group.id));
}
