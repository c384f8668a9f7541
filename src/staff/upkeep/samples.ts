/*
 * Shows how much sample data the town holds and lets admins add or remove it. Both buttons lead to
 * v3SamplesGo, which posts the chosen action, tells the counts from the answer, has readAgain run
 * and then opens the sheet anew. The sheet's figures therefore come from a new request and are not
 * worked out from the counts.
 */
import { modAdmin } from '../../server/account/rights';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendOnce } from '../../server/requests/send-form';
import { html } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { sure } from '../../shell/parts/sure';
import { toast } from '../../shell/toast';
import { readAgain, sampleFigures } from './clean-up';
import type { Samples, SamplesChanged } from './types';

/** Fills the town so that every section can be shown, and empties it again. */

export const v3Samples = (): Promise<void> =>
  openPage<Samples>(
    'team/samples',
    samples =>
      html`${sheetHead(html`🧪 Sample data`, {
        sub: html`${html`Fills every section so it can be shown: 3 listings in every Shop Zandrel craft and category, 5 providers for every culture experience, 3 people for every hire service.`} ${html`Their names begin with “Sample ·”. They have no phone numbers and no reviews, and guests do not see them.`}`,
      })}<h3>Now in the app</h3>${sampleFigures(samples)}${
        modAdmin()
          ? html`<div class="x-stack"><button class="btn" ${tap('v3SamplesGo', 'add', self)}>Add sample data</button><button class="btn" ${tap('v3SamplesGo', 'remove', self)}>Remove all samples</button></div>`
          : html`<p class="mut">Admins only.</p>`
      }`,
  );

export async function v3SamplesGo(action: 'add' | 'remove', button: HTMLButtonElement): Promise<void> {
  const removes = action === 'remove';
  // Removal needs a second press: the first one turns the button into the question and ends here.
  // Adding goes straight on.
  if (removes && !sure(button, 'Remove every sample for good?')) return;
  // If the request fails, the toast and readAgain are both skipped, because they follow it in the
  // same callback.
  const done = await sendOnce(button, async () => {
    const changed = await api<SamplesChanged>('POST', 'team/samples', { action });
    toast(
      removes
        ? html`Removed ${changed.businesses_removed} businesses and ${changed.people_removed} people`
        : html`Added ${changed.listings} listings and ${changed.people} people`,
      5000,
    );
    await readAgain();
  });
  // Without a success the open sheet stays as it is.
  if (done) await v3Samples();
}
