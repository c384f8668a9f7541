/*
 * Form parts for the filter: a choice of one among chips, and two fields for a range of prices,
 * each filled with what is set now.
 */
import './filter-sheet.css';
import { type Html, html, label } from '../../shell/markup';
import { chips } from '../../shell/parts/chips';
import { field } from '../../shell/parts/form';
import type { Word } from '../../words';

/** A choice of one, as chips. */
export const choiceOf = (
  name: string,
  title: Word,
  rows: [value: string | number, text: Html][],
  chosen: string | number,
): Html =>
  html`<fieldset class="chooser"><legend>${label(title)}</legend>${chips('radio', name, rows, [chosen])}</fieldset>`;

/**
 * A price of 0 means no limit, so the field stays empty and the hint shows in it.
 */
const amount = (name: string, title: Word, hint: Word, given = 0): Html =>
  field('whole', name, title, { value: String(given || ''), placeholder: hint });

/** The lowest and the highest price. */
export const prices = ({ min, max }: { min?: number; max?: number }): Html =>
  html`<div class="qzf-2">${amount('min', 'From (KES)', 'Lowest', min)}${amount('max', 'To (KES)', 'Highest', max)}</div><p class="mut">Places to stay: price per night</p>`;
