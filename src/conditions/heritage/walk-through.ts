import { V336 } from '../../places/heritage/state';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';

/** The way into the pictures of a site with their stories; a single one is on its page already. */
export function walkThrough(slug: string): Html | false {
  const count = V336.tours?.[slug]?.length ?? 0;
  return (
    count > 1 &&
    html`<button class="btn gold wide" ${tap('v336View', 'place', `h-${slug}`)}>▶ Walk through it: ${count} photos, each with its story</button>`
  );
}
