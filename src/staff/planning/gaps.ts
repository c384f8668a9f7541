/*
 * Shows the listings that lack something, each with what is missing. The page is opened first, and
 * then the long list in it is set going, which needs the list’s element to be there. The count in
 * the heading comes from the server apart from the items.
 */
import { openPage } from '../../server/requests/open-page';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { drawnOf, goesOn } from '../../shell/parts/long-list';
import { empty, sheetHead } from '../../shell/parts/parts';
import { xTold } from '../../shell/parts/rows';
import { panelOf } from '../../shell/sheets/sheets';
import { serverText } from '../../shell/text/words';
import type { Gaps } from './types';

/** Listings that guests see and that lack something. */

const LIST = 'k32gaps';

/**
 * A listing that its owner keeps gets a remark in place of the button, so the team tells the owner
 * and does not edit it from here. The others open with fix set.
 */
const row = ({ id, title, by, missing, kept }: Gaps['items'][number]): Html =>
  xTold(
    ki('look'),
    title,
    html`${by} · ${html`missing: ${missing.map(serverText).join(', ')}`}${kept && html` · ${html`its owner keeps this page: tell them`}`}`,
    !kept &&
      html`<button class="btn" aria-label="Fix ${title}" ${tap('qzwOpen', { id, fix: true })}>Fix</button>`,
  );

/** Listings that lack something. */
export async function k32TeamGaps(): Promise<void> {
  // Rows are handed to drawnOf as functions, not as finished markup. The await matters: the list
  // is looked for on the page right after.
  await openPage<Gaps>(
    'team/gaps',
    ({ n, items }) =>
      html`${sheetHead(html`Fill the gaps · ${n}`, {
        sub: html`Live listings missing what makes a good page.`,
      })}${
        items.length
          ? drawnOf(
              LIST,
              items.map(item => () => row(item)),
              true,
              { look: 'x-card' },
            )
          : empty(html`Nothing missing. Well done.`, false)
      }`,
  );
  // With no items the page holds the “nothing missing” words and no list, and then there is
  // nothing to carry on.
  if ($(LIST)) goesOn(LIST, panelOf('sheet'));
}
