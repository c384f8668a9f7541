import { type Context, Hono } from 'hono';
import { html } from 'hono/html';
import { money0 } from '../../../src/shell/text/text';
import { page } from '../../asking/page';
import type { Listing, Town } from '../../store/town';
import type { OpenTown } from '../../store/towns';
import { onSale } from '../places';

/** What people see who open a shared link: the app itself, or the page of a listing or a business. */
export function publicPages(open: (c: Context) => OpenTown): Hono {
  const app = new Hono();
  for (const address of ['/app/', '/checkout/'])
    app.get(address, c => c.redirect(`/${new URL(c.req.url).search}`));
  app.get('/j/:token', c => c.redirect(`/?sail=${c.req.param('token')}`));
  // A post is for members: the app opens it for them and shows everybody else how to join.
  app.get('/p/:id{\\d+}', c => c.redirect(`/?post=${c.req.param('id')}`));
  app.get('/heritage/', c => c.redirect(`/?her=${encodeURIComponent(c.req.query('s') ?? '')}`));
  app.get('/shared-trips/', c => c.redirect(`/?trip=${encodeURIComponent(c.req.query('t') ?? '')}`));
  app.get('/give/:to', c => c.html(NOT_HERE));
  app.get('/admin/', c => c.html(NOT_HERE));
  app.get('/i/:id', c => {
    const { town } = open(c);
    const item = town.items.find(({ id }) => id === Number(c.req.param('id')));
    return item && onSale(town, item) ? c.html(listing(town, item)) : c.html(GONE, 404);
  });
  app.get('/preview/:key', c => {
    const { town } = open(c);
    const shown = ({ more }: Listing): boolean =>
      more?.preview?.key === c.req.param('key') && more.preview.until > Date.now();
    const item = town.items.find(shown);
    return item ? c.html(listing(town, item, item.status !== 'live')) : c.html(GONE, 404);
  });
  app.get('/:slug', c => {
    const { town } = open(c);
    const shop = town.businesses.find(({ slug }) => slug === c.req.param('slug'));
    if (!shop) return c.notFound();
    if (shop.status !== 'live') return c.html(GONE, 404);
    const items = town.items.filter(item => item.business === shop.id && onSale(town, item));
    return c.html(
      page(
        shop.name,
        html`${picture(shop.cover)}<p>${[shop.kind, shop.area].filter(Boolean).join(' · ')}</p>
          <p>${shop.bio}</p>${inApp(`shop=${shop.slug}`)}
          ${items.map(({ id, title, price }) => html`<a class="button" href="i/${id}">${title}${price > 0 && ` · ${money0(price)}`}</a>`)}`,
      ),
    );
  });
  return app;
}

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

const picture = (path = '') =>
  path && html`<img src="${path}" alt="" style="width: 100%; border-radius: 10px">`;

const inApp = (what: string) => html`<a class="button main" href="/?${what}">Open in Marhalo Zandrel</a>`;

function listing(town: Town, item: Listing, early = false) {
  const shop = town.businesses.find(({ id }) => id === item.business)!;
  return page(
    item.title,
    html`${early && html`<p><mark>Preview — not live yet</mark></p>`}${picture(item.photos?.[0])}<p>${item.area} · by <a href="../${shop.slug}">${shop.name}</a></p>
      ${item.price > 0 && html`<strong>${money0(item.price)}${item.unit && html` <small style="font-size: 1rem">${item.unit}</small>`}</strong>`}
      <p>${item.description}</p>${!early && inApp(`item=${item.id}`)}`,
  );
}
