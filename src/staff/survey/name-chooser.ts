/*
 * Lets a surveyor choose the names of a building by searching, adding and removing. Typing runs
 * v347Sug, which fills the shared list `shown` and draws a button for each entry. The buttons
 * carry only a position in that list, so `shown` must stay the list that was drawn last. Chosen
 * names live in SVF.names, and each change to them ends in namesAnew, which redraws both parts and
 * keeps the draft.
 */
import { type Html, html, nothing } from '../../shell/markup';
import { on, tap, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { field, fieldError } from '../../shell/parts/form';
import { keepOnPhone, openForm, SVF } from './draft';
import { type BuildingName, namesFit, type Suggestion, v347Norm, v347SugList } from './names';

/** The part of the form that says which names belong in a building. */

let shown: Suggestion[] = [];

/**
 * Drawing the form also refills `shown` with the suggestions for an empty search, which are names
 * near the building.
 */
export const nameChooser = (): Html =>
  html`<fieldset><legend>Names in this building</legend><div id="svyN">${chips()}</div>${field(
    'text',
    'find',
    'Add a name: search, or write a new one',
    {
      more: html`maxlength="100" ${on('input', 'v347Sug', value)}`,
    },
  )}<div id="svyS">${suggestions('')}</div><label class="check"><input type="checkbox" name="public" ${SVF.public && html`checked`}>Show these names on everyone’s map</label></fieldset>`;

const chips = (): Html =>
  SVF.names.length
    ? html`${SVF.names.map(
        ({ n }, at) =>
          html`<span class="svy-c no-sw">${n}<button type="button" aria-label="Remove ${n}" ${tap('v347Del', at)}>✕</button></span>`,
      )}`
    : html`<p class="mut">No name yet. Add one below.</p>`;

/**
 * In metres: a distance from here on is left out of the suggestion, just like an unknown one.
 */
const NEVER = 100_000;

function why({ of, away }: Suggestion): Html {
  if (!of) return html`new name`;
  // The printed map is asked about first, so a name that is also on a business page still reads as
  // a printed one. The pin goes before the estimate.
  const from = of.pin
    ? html`printed map · now at ${of.pin}`
    : of.approx
      ? html`printed map · not placed yet`
      : of.sm
        ? html`printed map`
        : of.src.includes('biz')
          ? html`business page`
          : html`map pin`;
  if (away === undefined || away >= NEVER) return from;
  // Distances are rounded to 5 metres: 43 becomes 45 m, and 14 reads "here".
  return away < 15 ? html`${from} · here` : html`${from} · ${Math.round(away / 5) * 5} m`;
}

function suggestions(typed: string): Html {
  const { lat, lng } = SVF;
  // Without both coordinates no distance is known, and then an empty search suggests nothing,
  // because v347SugList counts an unknown distance as too far.
  shown = v347SugList(typed, SVF.names, lat == null || lng == null ? undefined : [lat, lng]);
  if (!shown.length) return typed ? html`<p class="mut">Type at least two letters.</p>` : nothing;
  return html`${shown.map(
    (one, at) =>
      html`<button type="button" class="x-row" ${tap('v347Add', at)}><span class="x-row-t"><b class="no-sw">${
        one.of ? one.n : html`＋ Add “${one.n}”`
      }</b><small>${why(one)}</small></span></button>`,
  )}`;
}

export const v347Sug = (typed: string): void => draw($('svyS'), suggestions(typed.trim()));

function namesAnew(): void {
  draw($('svyN'), chips());
  // Setting the value from code fires no input event, so the suggestions are redrawn by hand on
  // the next line. The name just added then leaves the list.
  (openForm()!.elements.namedItem('find') as HTMLInputElement).value = '';
  v347Sug('');
  keepOnPhone();
}

export const v347Add = (at: number): void => void addName(shown[at]!);

/** Whether there was room for one more name. */
export function addName({ n, l }: BuildingName): boolean {
  // The longer list is tried on a copy, so a name for which there is no room leaves SVF.names as
  // it was. Only `n` and `l` are taken over, not the suggestion's source and distance.
  const next = [...SVF.names, { n, l }];
  const fits = namesFit(next);
  if (fits) {
    SVF.names = next;
    namesAnew();
  } else fieldError(openForm()!, 'find', html`This building is full: take another name out first`);
  return fits;
}

/** A name that was typed and not chosen from the list: the known one that reads the same, else a new one. */
export function typedName(): BuildingName | undefined {
  const find = openForm()?.elements.namedItem('find') as HTMLInputElement | null;
  const plain = v347Norm(find?.value ?? '');
  if (!find || !plain) return undefined;
  // `shown` may belong to an earlier text, so it is filled again before the search in it.
  // "Baraka-House" then finds "Baraka House", as both read "barakahouse".
  v347Sug(find.value);
  return shown.find(({ n }) => v347Norm(n) === plain);
}

export function v347Del(at: number): void {
  SVF.names = SVF.names.toSpliced(at, 1);
  namesAnew();
}
