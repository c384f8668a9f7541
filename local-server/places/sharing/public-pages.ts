/*
 * Answers the links that people share. Old addresses of the app are sent on to the root with their
 * query, while a listing, a preview or a business gets a small page of its own with a button into
 * the app. What is off sale or not live gets the GONE page with status 404. Prices are worked out
 * for the town's today at each request.
 */
import type { Context } from 'hono';
import { html } from 'hono/html';
import { townDay } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import type { Pages } from '../../asking/folder';
import { page } from '../../asking/page';
import { oneOn } from '../../market/booking/day-price';
import type { Listing, Town } from '../../store/town';
import { onSale } from '../on-sale';

/** What people see who open a shared link: the app itself, or the page of a listing or a business. */
const intoTheApp = (c: Context): Response => c.redirect(`/${new URL(c.req.url).search}`);

export const publicPages: Pages = {
  'GET /app/': intoTheApp,
  'GET /checkout/': intoTheApp,
  'GET /j/:token': c => c.redirect(`/?sail=${c.req.param('token')}`),
  // A post is for members: the app opens it for them and shows everybody else how to join.
  'GET /p/:id{\\d+}': c => c.redirect(`/?post=${c.req.param('id')}`),
  'GET /heritage/': c => c.redirect(`/?her=${encodeURIComponent(c.req.query('s') ?? '')}`),
  'GET /shared-trips/': c => c.redirect(`/?trip=${encodeURIComponent(c.req.query('t') ?? '')}`),
  'GET /give/:to': c => c.html(NOT_HERE),
  'GET /admin/': c => c.html(NOT_HERE),
  'GET /i/:id': (c, open) => {
    const { town } = open;
    // An id that is no number becomes NaN, which equals no id, and so ends at GONE as well.
    const item = town.items.find(({ id }) => id === Number(c.req.param('id')));
    return item && onSale(town, item) ? c.html(listing(town, item)) : c.html(GONE, 404);
  },
  'GET /preview/:key': (c, open) => {
    const { town } = open;
    // A preview opens with its own key and until its time runs out, whether or not the listing is
    // on sale.
    const shown = ({ more }: Listing): boolean =>
      more?.preview !== undefined &&
      more.preview.key === c.req.param('key') &&
      more.preview.until > Date.now();
    const item = town.items.find(shown);
    // Once the listing is live, the same preview link shows the normal page with its button into
    // the app.
    return item ? c.html(listing(town, item, item.status !== 'live')) : c.html(GONE, 404);
  },
  'GET /:slug': (c, open) => {
    // An unknown slug is a plain "not found"; a business that exists but is not live gets GONE.
    const { town } = open;
    const shop = town.businesses.find(({ slug }) => slug === c.req.param('slug'));
    if (!shop) return c.notFound();
    if (shop.status !== 'live') return c.html(GONE, 404);
    const items = town.items.filter(item => item.business === shop.id && onSale(town, item));
    return c.html(
      page(
        shop.name,
        html`${picture(shop.cover)}<p>${[shop.kind, shop.area].filter(Boolean).join(' · ')}</p>
          <p>${shop.bio}</p>${inApp(`shop=${shop.slug}`)}
          ${items.map(item => html`<a class="button" href="i/${item.id}">${item.title}${item.price > 0 && ` · ${money0(oneOn(town, item, townDay()))}`}</a>`)}`,
      ),
    );
  },
};

const GONE = page(
  'This is not here any more',
  html`<p>It may come back. Meanwhile the town has more to see:</p>
  <a class="button main" href="/">Open Marhalo Zandrel</a>`,
);

/** Pages of the real town's server that the app leads to. */
const NOT_HERE = page(
  'Only in the real town',
  html`<p>This is a practice town: nobody takes gifts here, and the team has no desk.</p>
  <a class="button main" href="/">Back to Marhalo Zandrel</a>`,
);

/**
 * Without a path this is an empty string, so no broken image appears.
 */
const picture = (path = '') =>
  path && html`<img src="${path}" alt="" style="width: 100%; border-radius: 10px">`;

const inApp = (what: string) => html`<a class="button main" href="/?${what}">Open in Marhalo Zandrel</a>`;

/**
 * The business of the item must exist. Its link climbs one step because the page lies one level
 * down: from /i/7, "../host" leads to /host. The html helper prints nothing for false, which is
 * how the optional pieces drop out.
 */
function listing(town: Town, item: Listing, early = false) {
  const shop = town.businesses.find(({ id }) => id === item.business)!;
  return page(
    item.title,
    html`${early && html`<p><mark>Preview — not live yet</mark></p>`}${picture(item.photos?.[0])}<p>${item.area} · by <a href="../${shop.slug}">${shop.name}</a></p>
      ${item.price > 0 && html`<strong>${money0(oneOn(town, item, townDay()))}${item.unit && html` <small style="font-size: 1rem">${item.unit}</small>`}</strong>`}
      <p>${item.description}</p>${!early && inApp(`item=${item.id}`)}`,
  );
}
