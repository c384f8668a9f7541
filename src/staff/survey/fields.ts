/*
 * Holds the questions that each kind of survey record asks and turns them into form controls. A
 * question's key is both the name of its control and the property its answer has in `props`, so
 * the form can be filled from a record and read back with the same list. `ASKED` gives the
 * questions by kind, and `LOOKS` adds those the form puts in a fold for buildings. `asked` draws
 * either list: a question with `of` becomes a list to choose from, any other a text field.
 */
import { type Html, html, label } from '../../shell/markup';
import { field } from '../../shell/parts/form';
import type { Word } from '../../words';
import type { SurveyKind } from './kinds';
import type { SurveyRecord } from './types';

/** What each kind of record asks for. */

const SVY_KINDS: Record<SurveyKind, [icon: string, name: Word]> = {
  building: ['🏠', 'Building'],
  land: ['🟩', 'Land / plot'],
  business: ['🛍', 'Business'],
  tree: ['🌴', 'Tree / palm'],
  item: ['⛲', 'Other thing'],
  note: ['📝', 'Note'],
  street: ['🛣', 'Street'],
};

/** A newer server may know more kinds. */
export const kindOf = (kind: SurveyKind): [icon: string, name: Word] => SVY_KINDS[kind] ?? SVY_KINDS.item;

/** How the map draws a lane. */
export const V347_ST = {
  '': 'Not checked yet',
  ok: 'Right as drawn',
  wide: 'Drawn too wide',
  moved: 'In the wrong place',
  new: 'Missing on the map',
  gone: 'Not a lane: take it off',
  blocked: 'Blocked or private',
} satisfies Record<string, Word>;

/** Values that are stored are their own names. */
const same = (...words: Word[]): Record<string, Word> => Object.fromEntries(words.map(word => [word, word]));

/**
 * One question. Renaming a `key` cuts the form off from answers that are already stored under the
 * old one.
 */
interface Asked {
  key: string;
  title: Word;
  /** One of these, by what is stored; else something typed. */
  of?: Record<string, Word>;
  /**
   * This also decides how the answer is read back: `svyKeep` passes a question with a keyboard
   * through `typed`, and stores one without as trimmed text.
   */
  keyboard?: 'numeric' | 'decimal' | 'tel';
  /**
   * Shown only when the question has no `example`, which goes first.
   */
  placeholder?: Word;
  /** The same where it is no word. */
  example?: string;
}

/**
 * Shared by trees and buildings, so a height that was typed for one is still there when the
 * surveyor switches the record to the other.
 */
const height: Asked = { key: 'height_m', title: 'Height (m)', keyboard: 'decimal' };

/** How a house looks: asked in a fold of its own. */
export const LOOKS: Asked[] = [
  { key: 'floors', title: 'Floors', keyboard: 'numeric' },
  { key: 'door_colour', title: 'Door colour / style', placeholder: 'carved teak, blue…' },
  { key: 'wall_colour', title: 'Wall colour', placeholder: 'white lime' },
  {
    key: 'roof',
    title: 'Roof',
    of: same('flat (rooftop)', 'makuti (thatch)', 'iron sheet', 'tiles', 'terrace with makuti'),
  },
  height,
];

/**
 * Each kind needs an entry, if only an empty one as for notes. The words given to `same` are
 * stored as they are: after a change of wording an older value matches no option, the list shows
 * its first, and the next `svyKeep` stores that one.
 */
export const ASKED: Record<SurveyKind, Asked[]> = {
  building: [
    {
      key: 'use',
      title: 'Used as',
      of: same(
        'home',
        'guest house',
        'hotel',
        'shop',
        'restaurant',
        'mosque',
        'school',
        'clinic',
        'office',
        'ruin',
        'under construction',
        'other',
      ),
    },
  ],
  street: [
    { key: 'state', title: 'On the map it is', of: V347_ST },
    { key: 'width_m', title: 'Real width (m)', keyboard: 'decimal', example: '2' },
    {
      key: 'surface',
      title: 'Ground',
      of: same('sand', 'coral stone', 'cement', 'paving', 'steps', 'other'),
    },
  ],
  tree: [
    {
      key: 'tree',
      title: 'Kind',
      of: same(
        'palm',
        'coconut',
        'doum',
        'mango',
        'neem',
        'baobab',
        'frangipani',
        'bougainvillea',
        'casuarina',
        'tamarind',
        'other',
      ),
    },
    height,
    { key: 'crown_m', title: 'Crown width (m)', keyboard: 'decimal' },
  ],
  land: [
    { key: 'plot', title: 'Plot / title no.' },
    {
      key: 'land',
      title: 'Now',
      of: same('empty', 'garden', 'building site', 'for sale', 'public', 'other'),
    },
  ],
  business: [
    { key: 'business_kind', title: 'What they do', placeholder: 'Pharmacy, café, tailor…' },
    {
      key: 'cat',
      title: 'Type',
      of: same('shop', 'food', 'stay', 'health', 'money', 'service', 'market', 'sight', 'other'),
    },
    { key: 'phone', title: 'Phone', keyboard: 'tel', example: '07…' },
    { key: 'hours', title: 'Hours', example: 'mon-sat 08:00-20:00' },
  ],
  item: [
    {
      key: 'item',
      title: 'What',
      of: same(
        'well',
        'bench',
        'mural',
        'sign',
        'lamp',
        'water tap',
        'toilet',
        'dhow (on land)',
        'donkey stop',
        'gate',
        'wall',
        'steps',
        'other',
      ),
    },
  ],
  note: [],
};

/** A list to choose from; nothing chosen comes first. */
const choice = ({ key, title, of }: Asked & { of: Record<string, Word> }, chosen: string): Html =>
  html`<label class="field">${label(title)}<select name="${key}">${!('' in of) && html`<option value=""></option>`}${Object.entries(
    of,
  ).map(
    ([stored, name]) =>
      html`<option value="${stored}" ${stored === chosen && html`selected`}>${label(name)}</option>`,
  )}</select></label>`;

/**
 * A missing answer counts as an empty string. For the state of a lane that selects "Not checked
 * yet", which has the empty key; other lists get a blank option for it. Stored numbers become text
 * first, so 2 fills the field with "2". `of` is handed on separately because the type of `choice`
 * requires it.
 */
export const asked = (fields: readonly Asked[], props: SurveyRecord['props']): Html =>
  html`${fields.map(one => {
    const value = String(props[one.key] ?? '');
    const { of } = one;
    if (of) return choice({ ...one, of }, value);
    return field('text', one.key, one.title, {
      value,
      placeholder: one.example ? html`${one.example}` : one.placeholder,
      enter: 'next',
      more: html`maxlength="120" inputmode="${one.keyboard ?? 'text'}"`,
    });
  })}`;
