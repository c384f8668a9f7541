/*
 * Shows the filter as a form and takes it back. v331Filter fills the fields from QZF.now;
 * submitting hands the form to v331FilterGo, which reads words and numbers from it, closes the
 * sheet and lets qzfSet store them and show the results. The field names in the markup are the
 * ones read there, so both have to change together.
 */
import { V341_N } from '../../places/categories/category-names';
import { type Keep, QZF, V331_AREAS, V331_KEEP } from '../../places/feed/filter';
import { type Html, html, label } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { input, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import type { Word } from '../../words';
import { choiceOf, prices } from './choice';
import { qzfSet } from './filter';

export { qzfReset, qzfSet, v331Results } from './filter';

const CATEGORIES = ['boats', 'stay', 'exp', 'svc', 'shop'];
/**
 * 0 stands for any rating and comes first, as choice falls back to the first row.
 */
const RATINGS = [0, 3.5, 4, 4.5];

/**
 * No filter, a missing field, an empty word and 0 all choose the first row, so that has to be the
 * one without a limit.
 */
const choice = (name: string, title: Word, rows: [value: string | number, text: Html][]): Html =>
  choiceOf(name, title, rows, (QZF.now as Record<string, string | number> | null)?.[name] || rows[0]![0]);

/** The sheet in which the filter is set. */
export function v331Filter(): void {
  openSheet(
    html`${sheetHead(html`Filter`, {
      sub: html`Narrow the map, Explore, Discover and search to what you want right now.`,
    })}<form class="qzf-s" ${on('submit', 'v331FilterGo', self)}>${choice('area', 'Where', [
      ['', html`All of Zandrel`],
      ...V331_AREAS.map((area): [string, Html] => [area, html`${area as string}`]),
    ])}${choice('cat', 'What', [
      ['', html`Everything`],
      ...CATEGORIES.map((key): [string, Html] => [key, label(V341_N[key]!)]),
    ])}${prices(QZF.now ?? {})}${choice(
      'rate',
      'Rating',
      RATINGS.map((rate): [number, Html] => [rate, rate ? html`★ ${rate} and up` : html`Any`]),
    )}<label class="qzf-c"><input type="checkbox" name="book" ${
      QZF.now?.book && html`checked`
    }>Only things I can book and pay here</label><label class="field">Keep this filter<select name="keep">${Object.entries(
      V331_KEEP,
    ).map(
      ([keep, text]) =>
        html`<option value="${keep}" ${keep === QZF.now?.keep && html`selected`}>${label(text)}</option>`,
    )}</select></label><div class="x-buttons"><button type="button" class="btn" ${tap(
      call('closeSheet'),
      call('qzfReset'),
    )}>Reset</button><button class="btn gold">Show results</button></div></form>`,
  );
}

/** Takes the filter as it was set; a "from" above the "to" comes down to it. */
export function v331FilterGo(form: HTMLFormElement): void {
  const text = (name: string): string => typed(form, name);
  // An empty field gives 0, which counts as no limit.
  const number = (name: string): number => Number(text(name));
  // From 5000 to 3000 becomes 3000 to 3000; without a highest price the lowest stays as it was
  // typed.
  const max = number('max');
  closeSheet();
  qzfSet(
    {
      area: text('area'),
      cat: text('cat'),
      max,
      min: max ? Math.min(number('min'), max) : number('min'),
      rate: number('rate'),
      book: input(form, 'book').checked,
      keep: text('keep') as Keep,
    },
    true,
  );
}
