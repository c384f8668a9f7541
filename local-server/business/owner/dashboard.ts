/*
 * Answers whoever opens the dashboard's address with a page that says it is not part of the
 * practice town. If the `tab` in the query has a counterpart in the app, the page links to that
 * screen first.
 */
import { html } from 'hono/html';
import type { DashboardScreen } from '../../../src/business/types';
import type { Pages } from '../../asking/folder';
import { page } from '../../asking/page';

/** The app's own screens that do what a tab of the real dashboard does. */
const IN_APP: Record<DashboardScreen, string> = {
  till: 'My business today',
  trips: 'Day sheet',
  tasks: 'To do today',
  inbox: 'Messages from guests',
  ads: 'Book a promo',
  tools: 'Your week',
  money: 'Payments',
  extras: 'Send guests, earn a share',
  rules: 'Your cancellation rule',
};

export const dashboardPage: Pages = {
  'GET /dashboard/': c => {
    const tab = c.req.query('tab') ?? '';
    // Going through the entries finds none but the names listed above, where indexing with
    // `constructor` would find something inherited. Without a match, the way back becomes the main
    // button.
    const same = Object.entries(IN_APP).find(([name]) => name === tab);
    return c.html(
      page(
        'Only in the real town',
        html`<p>The dashboard for businesses is a page of the real town’s server. This is a practice town.</p>
          ${same && html`<p>The app itself has a screen for this:</p><a class="button main" href="/?dash=${same[0]}">${same[1]}</a>`}
          <a class="button ${same ? '' : 'main'}" href="/">Back to Marhalo Zandrel</a>`,
      ),
    );
  },
};
