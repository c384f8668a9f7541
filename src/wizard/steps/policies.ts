/*
 * Draws the policies step, with one field for each policy of the section, or of defaultPolicies()
 * when the section names none. An empty list counts as named and gives no fields.
 */
import { type Html, html } from '../../shell/markup';
import { serverText } from '../../shell/text/words';
import { defaultPolicies, qzwKind } from '../catalog';
import { qzwField } from '../fields/fields';
import type { ListingDraft } from '../types';
import type { StepView } from './step-view';

/** Step 8: the rules between a business and its guests. */

function markup({ kind, attrs }: ListingDraft): Html {
  const spec = qzwKind(kind);
  // Counted from zero, so 7 is step 8.
  const title = spec?.steps?.[7];
  return html`<h2>${title ? serverText(title) : html`Policies`}</h2><p class="mut">${
    spec?.shop
      ? html`Clear rules mean fewer surprises for you and your buyers.`
      : html`Clear rules mean fewer surprises for you and your guests.`
  }</p>${
    spec?.T.key === 'pharmacy' &&
    html`<p class="ck-e">Only medicines sold without a prescription can be listed. The team checks your pharmacy licence before it shows.</p>`
  }${(spec?.pol ?? defaultPolicies()).map(policy => qzwField(policy, attrs[`pol_${policy.k}`], 'pol_'))}`;
}

/**
 * A prefix, matching the `pol_` put before each policy's key above.
 */
export const policiesStep: StepView = { asks: ['attrs.pol_'], markup };
