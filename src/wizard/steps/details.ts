/*
 * Draws the questions that belong to the kind of a listing, with the answers it already has in
 * `attrs`. For shop kinds that come in sizes it adds an empty box, which is filled once the step
 * is on the page.
 */
import { type Html, html } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { serverText } from '../../shell/text/words';
import { qzwKind } from '../catalog';
import { needed, qzwField } from '../fields/fields';
import type { ListingDraft } from '../types';
import type { StepView } from './step-view';

/** Step 3: what its kind asks. */

export const choose = (): Html =>
  html`<p class="mut">Choose what it is first.</p><button class="btn" ${tap('qzwGo', 1)}>Choose</button>`;

/**
 * An unknown kind has no fields, so only the way back to step 1 is drawn.
 */
function markup({ kind, attrs }: ListingDraft): Html {
  const spec = qzwKind(kind);
  if (!spec) return choose();
  const type = serverText(spec.T.label);
  return html`<h2>${
    spec.shop ? html`${type}: product details` : html`${type}: the details`
  }</h2><p class="mut">Fields with ${needed()} are needed to publish. The rest help guests choose you.</p>${spec.fields.map(
    field => qzwField(field, attrs[field.k]),
  )}${spec.shop && QZW_SIZE_GUIDE_TYPES.includes(spec.T.key) && html`<div id="qzwSg"></div>`}`;
}

/** Products that come in sizes. */
const QZW_SIZE_GUIDE_TYPES = ['clothes', 'shoes', 'beads', 'jewellery', 'kikoi', 'baby', 'bags'];

export const detailsStep: StepView = {
  asks: ['attrs.'],
  markup,
  drawn: () => {
    // The box itself is the condition: kinds without sizes never draw it and so ask for no charts.
    if ($('qzwSg')) void run(call('qzwSgPick'));
  },
};
