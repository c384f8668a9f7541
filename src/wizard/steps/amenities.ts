/*
 * Draws the amenities of the open listing as chips to tick, adds those that somebody types, and
 * suggests what similar listings have. The step is drawn first with an empty place for
 * suggestions, which are fetched afterwards and put there if the step still shows. Every change
 * goes through the queue as a whole new list of names; a tick then only alters its button, while
 * an added name draws the step again.
 */
import { api } from '../../server/requests/api';
import { type Html, html } from '../../shell/markup';
import { on, self, tap, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { mixedText, serverText } from '../../shell/text/words';
import { type KindSpec, qzwKind } from '../catalog';
import { chip } from '../fields/fields';
import { holdTyped, qzwQueue, typedOf } from '../queue';
import { qzwSess, shows } from '../state';
import type { ListingDraft } from '../types';
import { choose } from './details';
import { qzwRender } from './render';
import type { StepView } from './step-view';

/** Step 4: what it offers. */

const ticked = (name: string, chosen: readonly string[]): Html =>
  chip(html`${mixedText(name)}`, name, chosen.includes(name), tap('qzwAm', name, self));

/**
 * Without a known kind there are no groups to show, so it sends the person to step 1. Names the
 * kind doesn't list, such as typed ones, are found by leaving out all names of its groups, and
 * stand at the end with a ✕.
 */
function markup(draft: ListingDraft): Html {
  const { kind, amenities } = draft;
  const spec = qzwKind(kind);
  if (!spec) return choose();
  const title = spec.steps?.[3];
  const known = new Set(Object.values(spec.amen).flat());
  const others = amenities.filter(name => !known.has(name));
  return html`<h2>${
    title && title !== 'Amenities' ? serverText(title) : html`Amenities and what’s included`
  }</h2><p class="mut">${
    spec.shop
      ? html`Tick everything you offer — buyers filter by these.`
      : html`Tick everything you offer — guests filter by these.`
  }</p><div id="qzwSug"></div>${Object.entries(spec.amen).map(
    ([group, names]) =>
      html`<h3>${serverText(group)}</h3><div class="chooser">${names.map(name => ticked(name, amenities))}</div>`,
  )}<h3>Something else?</h3><div class="chooser"><span class="qzw-own"><input id="qzwAmT" aria-label="Something else?" placeholder="e.g. Rooftop yoga deck" maxlength="60" enterkeyhint="done" value="${typedOf(draft).amenity}" ${on('input', 'qzwType', 'amenity', value)}><button class="btn" ${tap(
    'qzwAmAdd',
  )}>Add</button></span>${others.map(name =>
    chip(html`${name} ✕`, name, true, tap('qzwAm', name, self)),
  )}</div>`;
}

/** Offers what similar listings have. */
async function qzwSuggest(draft: ListingDraft): Promise<void> {
  const spec = qzwKind(draft.kind);
  if (!spec) return;
  // A failed request is no error here: the kind's own common names are used instead, and the 0
  // picks the wording that claims no other listings.
  const { common, based_on } = await api<{ common: string[]; based_on: number }>(
    'GET',
    `wiz/suggest?kind=${encodeURIComponent(draft.kind)}`,
  ).catch(() => ({ common: spec.common, based_on: 0 }));
  // Compared after the wait, so that what was ticked meanwhile is not suggested.
  const names = common.filter(name => !draft.amenities.includes(name));
  if (names.length && shows(draft, 4)) draw($('qzwSug'), suggested(spec, names, based_on));
}

const suggested = ({ T }: KindSpec, names: string[], basedOn: number): Html =>
  html`<fieldset class="chooser qzw-sug"><legend>${
    basedOn
      ? html`Most ${serverText(T.label).toLowerCase()} listings include — tap to add`
      : html`Usually included — tap to add`
  }</legend>${names.map(name => chip(html`＋ ${serverText(name)}`, name, false, tap('qzwAmAdd', name)))}</fieldset>`;

/** Offers an amenity, or offers it no longer. */
export function qzwAm(name: string, button: HTMLElement): void {
  // The button is changed by hand because nothing is drawn again, which leaves a removed name of
  // one's own in its place to be tapped back on.
  const { amenities } = qzwSess!.it!;
  const there = amenities.includes(name);
  qzwQueue({ amenities: there ? amenities.filter(one => one !== name) : [...amenities, name] });
  button.setAttribute('aria-pressed', String(!there));
}

/** Ticks one that was suggested, or that somebody typed: it moves to where it belongs. */
export function qzwAmAdd(name = $<HTMLInputElement>('qzwAmT')!.value.trim().slice(0, 60)): void {
  // A suggestion brings its name; the Add button brings none, and the text of the field is read,
  // trimmed and cut to 60 letters. Empty names and those already there change nothing.
  const { amenities } = qzwSess!.it!;
  if (!name || amenities.includes(name)) return;
  qzwQueue({ amenities: [...amenities, name] });
  // The typed text is cleared only if it is what was added. Tapping a suggestion while “Roof” is
  // half typed keeps “Roof” in the field.
  if (name === typedOf(qzwSess!.it).amenity?.trim()) holdTyped({ amenity: '' });
  qzwRender();
}

export const amenitiesStep: StepView = {
  asks: ['amenities'],
  markup,
  drawn: draft => void qzwSuggest(draft),
};
