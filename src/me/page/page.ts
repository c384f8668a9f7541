/*
 * Builds the Me tab as a list of named blocks and draws it into the page. renderMimi puts up the
 * head, asks mimiBlocks for the blocks of the current side and draws them at once from what the
 * phone knows. Then it starts several readings that do not hold up the drawing, and some of them
 * call renderMimi again when they bring something new. Other parts of the app can add to the page
 * through the two hook points, mimiBlocks and unsentDrafts.
 */
import '../me.css';
import './page.css';
import { shopMay } from '../../server/account/rights';
import { readWaits } from '../../server/account/team-waits';
import { settings } from '../../server/link/settings';
import { SV } from '../../server/state';
import type { Block } from '../../shell/explore/explore-sheet';
import { hookPoint, newSteps } from '../../shell/hooks';
import { ki } from '../../shell/icons/icons';
import { type Html, html, isEmpty, join, label, nothing } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { $, draw, insert } from '../../shell/page';
import { xGroup, xNew, xRow } from '../../shell/parts/rows';
import { xTile } from '../../shell/parts/tiles';
import { v31HeadIcons, viewHead } from '../../shell/views/view-head';
import type { Word } from '../../words';
import { xBiz } from '../business-mode';
import { firstName } from '../sign-in/signed-in';
import { card, drawGroups } from './draw-group';
import { everythingElse, v322All, v322More, whileFinding } from './everything-else';
import { menuOf } from './menus';
import { highlights, maySignIn, person, whoIsIn } from './person';
import { readToday, today } from './promised-today';
import { k35Me, quietDays } from './quiet-days';
import { workAsked } from './work-asked';

export { v322MoreOpen, v331MgSave } from './everything-else';

/** The Me tab: the person, what they have under way, and every tool of the app. */

/** Buttons side by side. */
const tiles = (...all: Html[]): Html => html`<div class="x-tiles">${all}</div>`;

/**
 * The side travels as 0 or 1, the form xSetMode takes, and is turned into a boolean to compare
 * with xBiz. Exactly one of the two buttons is pressed.
 */
const modeSwitch = (): Html => {
  const button = (business: 0 | 1, text: Word): Html =>
    html`<button aria-pressed="${String(xBiz() === !!business)}" ${tap('xSetMode', business)}>${label(text)}</button>`;
  return html`<div class="seg me-mode" role="group" aria-label="Guest or business">${button(0, '🧳 Guest')}${button(
    1,
    '🛍 Business',
  )}</div>`;
};

/** A business finds "Create account" on the card that invites it to sell. */
const signIn = (business: boolean): Html | false =>
  maySignIn() &&
  html`<div class="me-in"><button class="btn" ${tap('openAccount', 'in')}>Sign in</button>${
    !business && html`<button class="btn" ${tap('openAccount', 'up')}>Create account</button>`
  }</div>`;

const addListing = (sub: Word): Html => xNew('Add a listing', call('v322Add'), sub);

/** Whoever the team has set up a shop for finds it where they were told; who has one already, among its tools. */
const claim = (): Html | false =>
  !SV.shop &&
  html`<p class="mut me-claim">Have a claim code for your business? <button class="link" ${tap('claimSheet')}>Claim my shop</button></p>`;

const notice = (title: Word, text: Word, buttons?: Html): Html =>
  html`<section class="x-box"><h3>${label(title)}</h3><p class="mut">${label(text)}</p>${buttons}</section>`;

/**
 * With a single shop there is nothing to switch between, so the group appears from two on. The
 * pressed button is the shop whose slug is that of SV.shop.
 */
const shops = (): Html | false =>
  SV.shops.length > 1 &&
  html`<section class="x-group"><h3>Your businesses</h3><div class="chip-row wraps">${SV.shops.map(
    ({ slug, name }) =>
      html`<button aria-pressed="${String(slug === SV.shop?.slug)}" ${tap('xShopSwitch', slug)}>${name}</button>`,
  )}</div></section>`;

/** Rows of what a business has written and only this phone has: it goes on without signal. */
export const unsentDrafts = hookPoint('unsentDrafts', (): Html[] => [], ['listings']);

/** What stands over the groups of a guest, or of a business. */
function before(business: boolean): Html | false {
  // The order of the cases matters: the guest side needs neither signal nor account, and for a
  // business the missing link is told before the missing account.
  if (!business)
    return join([
      addListing('Rent a room, run trips, cook, make crafts or offer a service? List it here'),
      claim(),
    ]);
  // While the first reading still runs, SV.on may be false without anything being wrong, so the
  // notice waits until SV.reading is empty too. Drafts are shown here because they need no signal.
  if (!SV.on && !SV.reading)
    return join([
      notice('No connection', 'Business tools need the internet — try again when you have signal.'),
      xGroup('Not sent yet', unsentDrafts()),
    ]);
  // The server has named nobody yet, but the phone may remember someone. Then nothing is shown, so
  // that a known person is not invited to create an account.
  if (!SV.user)
    return (
      !whoIsIn() &&
      notice(
        'Sell on Marhalo Zandrel',
        'Sign in or create an account to open your shop, register your boat or list land. Already set up by an agent? Claim it with your code.',
        html`<div class="me-in"><button class="btn" ${tap('openAccount', 'up')}>Create account</button><button class="btn" ${tap(
          'claimSheet',
        )}>Claim my shop</button></div>`,
      )
    );
  // Without a shop anybody signed in may start a listing, which begins with setting up the
  // business. With a shop it takes the right to run it.
  return join([
    shops(),
    xGroup('Not sent yet', unsentDrafts()),
    (!SV.shop || shopMay('run')) &&
      addListing(
        SV.shop
          ? 'Step by step, saved as you go — the AI can fill it from what you say'
          : 'Set up your business in three answers, then add your first listing',
      ),
    claim(),
  ]);
}

const about = (): Html =>
  html`<footer class="me-about"><b>Marhalo Zandrel</b><p>Marhalo Zandrel is a fusion of culture and modernity, weaving in harmony through local creativity, crafting new opportunities.</p></footer>`;

const feedback = (): Html => {
  // xRow can give back an empty row, so those are dropped first; otherwise a card could be drawn
  // with nothing in it.
  const rows = [
    xRow('⋯', 'All quick links', call('allQuickLinks'), 'Every tool and shortcut in one list'),
    xRow(
      '🐞',
      'Report a problem or share an idea',
      call('v35Feedback', 'problem'),
      'The team reads every one',
    ),
  ].filter(row => !isEmpty(row));
  return rows.length ? html`<div class="x-card">${rows}</div>` : nothing;
};

/**
 * Only a last part that is exactly '.0' is cut: '35.0' shows as '35' and '35.2.0' as '35.2', while
 * '35.10' stays whole.
 */
const version = (): Html =>
  html`<p class="mut me-version">Marhalo Zandrel · app ${settings.version.replace(/\.0$/, '')}</p>`;

/** The page, piece by piece, from top to bottom. */
export const mimiBlocks = hookPoint(
  'mimiBlocks',
  (business: boolean): Block[] => {
    // The groups are drawn once and then split: the main ones become cards of their own, the
    // others go behind the button for everything else, which is left out when there are none.
    const groups = drawGroups(menuOf(business));
    const others = groups.filter(({ main }) => !main);
    const blocks: [name: string, markup: Html | false][] = [
      ['today', today()],
      [
        'trips and settings',
        tiles(
          xTile(ki('calendar'), 'My trips', tap('v42Trips', 0), 'Upcoming, past, cancelled'),
          xTile(ki('settings'), 'Settings', tap('v42Settings'), 'Currency, language, alerts'),
        ),
      ],
      ['person', person()],
      ['work asked', workAsked()],
      ['highlights', highlights()],
      ['mode', modeSwitch()],
      [
        'tiles',
        tiles(
          xTile(ki('plan'), 'Plan my day', tap('k30Plan'), 'Pick your days'),
          xTile(ki('reel'), 'Your history', tap('k30History'), 'What you opened lately'),
          xTile(ki('people'), 'Community', tap('go', 'jamii'), 'Zandrel news and moments'),
        ),
      ],
      ['sign in', signIn(business)],
      ['add a listing', before(business)],
      ['groups', join(groups.filter(({ main }) => main).map(card))],
      ['quiet days', business && quietDays()],
      ['everything else', others.length > 0 && join([v322More(), v322All() && everythingElse(others)])],
      [
        'sign out',
        SV.user !== null && html`<button class="btn wide me-out" ${tap('signOut')}>Sign out</button>`,
      ],
      ['about', about()],
      ['feedback', feedback()],
      ['version', version()],
    ];
    // A block with nothing to show stays in the list, as join turns its false into empty markup.
    // Names and order are therefore the same for everyone.
    return blocks.map(([name, markup]) => ({ name, markup: join([markup]) }));
  },
  ['what waits', 'seen lately', 'to do today', 'my orders', 'pop-up ideas', 'trip'],
);

/** Draws the Me tab. */
export function renderMimi(): void {
  // The tab may not be on the page, and then there is nothing to draw or read.
  const body = $('mimiBody');
  if (!body) return;
  const view = body.parentElement!;
  // The head lies beside the body, so drawing the body does not replace it. Without this removal
  // each drawing would add another head.
  view.querySelector('.xtab-h')?.remove();
  insert(view, 'prepend', viewHead(firstName() || 'Marhalo'));
  v31HeadIcons();
  // Goes through whileFinding because the page can be redrawn in the middle of a search, and the
  // typed text and the focus must survive that.
  whileFinding(() => draw(body, join(mimiBlocks(xBiz()).map(({ markup }) => markup))));
  // If the reading ends without a link, the page is drawn again and can say so. SV.reading must be
  // empty by then, or each drawing would set off the next.
  void SV.reading?.then(() => SV.on || renderMimi());
  void k35Me();
  // Draws again only when the numbers have changed. Since renderMimi itself starts this reading,
  // doing so every time would never end.
  void readWaits().then(changed => changed && renderMimi());
  void readToday().then(changed => changed && renderMimi());
  // Fetched only when somebody is signed in, so a visitor does not wait for or load it from here.
  if (SV.user) void import('../stay/stay').then(({ v313Stay }) => v313Stay());
  // Whoever has signed in since sees more.
  void newSteps()?.then(renderMimi);
}
