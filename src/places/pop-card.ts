/*
 * Builds the small card over the map, opens and closes it, and leads on to the full page. k30Pop
 * gathers the data, keeps the card in K30.pop for its buttons, inserts the markup and makes the
 * page frame inert; k30PopClose undoes the layer and the inert state. Both end by calling
 * syncHistory, after the page has changed. k30FromMap falls back to the explore sheet when no card
 * can be made.
 */
import { llXY } from '../map/units';
import { now } from '../shell/clock';
import { syncHistory } from '../shell/history';
import { type HookPoint, hookPoint } from '../shell/hooks';
import { ki } from '../shell/icons';
import { type Html, html, join, type Part } from '../shell/markup';
import { call, run, self, tap } from '../shell/operations-table';
import { $, insert } from '../shell/page';
import { S } from '../shell/state';
import { apart } from '../town/distance';
import { v30Item } from './find';
import { k30Data, type PopCardData } from './pop-data';
import { k31Gal, k31Wire } from './pop-gallery';
import { providerOf } from './providers';
import { v30IsSaved } from './saved';

/** The small card that answers a tap on the map. */

export interface OpenCard {
  kind: string;
  id: string;
  d: PopCardData;
}

export const K30 = {
  /** The open card; kept after it closes until the next one opens. */
  pop: null as OpenCard | null,
  popAt: 0,
};

/** A named piece of the card; features put theirs between the others. */
export interface PopBlock {
  name: string;
  markup: Html;
}

const icon = (name: string, label: string, action: Html, on = false): Html =>
  html`<button class="${on && 'on'}" aria-pressed="${String(on)}" ${action}>${ki(name)}<span>${label}</span></button>`;

/**
 * Shows the gallery, or one large emoji when k31Gal returns nothing.
 */
function media({ pics, clip, emo }: PopCardData): Html {
  const gallery = k31Gal(pics, clip);
  return html`<div class="k30pm">${gallery || html`<div class="k30emo no-ki">${emo || '📍'}</div>`}<button class="k30x" aria-label="Close" ${tap(
    'k30PopClose',
  )}>${ki('close')}</button></div>`;
}

function actionRow({ kind, id, d }: OpenCard): Html {
  const liked = kind === 'item' && v30IsSaved('item', id);
  return html`<div class="k30pa">${icon('heart', liked ? 'Liked' : 'Like', tap('k30Like', self), liked)}${icon(
    'plan',
    'Add to plan',
    tap('k30AddPlan'),
  )}${icon('share', 'Share', tap('k30Share'))}${d.xy && icon('walk', 'Walk me there', tap('k30Walk'))}</div>`;
}

/**
 * A category that is missing here gets no "More" button.
 */
const MORE: Record<string, string> = {
  experience: 'Things to do',
  stay: 'Stays',
  shop: 'Shop Zandrel',
  food: 'Food',
  transport: 'Boats',
  service: 'Services',
  history: 'History',
};

function moreRow({ kind, d }: OpenCard): Html {
  // Changes the label alone: the button reads "Zandrel Old Town" but still passes "Zandrel Town"
  // to k30Reels.
  const area = d.area === 'Zandrel Town' ? 'Zandrel Old Town' : d.area;
  return html`<div class="k30rl">${area && html`<button ${tap('k30Reels', 'area', d.area)}>More in ${area} ›</button>`}${
    d.cat && MORE[d.cat] && html`<button ${tap('k30Reels', 'cat', d.cat)}>More ${MORE[d.cat]} ›</button>`
  }${kind === 'item' && html`<button ${tap('k30NotFor')}>Not interested</button>`}</div>`;
}

/** Open or closed now, with the time at which that changes. */
export function k31Hours({ kind, id, d }: OpenCard): Part {
  // A shop is looked up by its own id, any other thing by the slug of the shop that its listing
  // belongs to.
  const shop = providerOf(kind === 'shop' ? id : (d.it?.shop?.slug ?? ''));
  // Comes first because being closed for the day outranks open_now. The checks below compare with
  // true and false exactly, so an unknown state shows nothing.
  if (shop?.closed_today) return html`<b class="bad">Closed today</b>`;
  if (shop?.open_now === true)
    return html`<b class="good">Open now</b>${shop.closes && `, till ${shop.closes}`}`;
  return shop?.open_now === false && html`<b class="bad">Closed now</b>`;
}

/**
 * Compared after the factor of 1.3 is applied, so the longest walk shown is 47 minutes.
 */
const FARTHEST = 3500;

/** How long the walk is from where the person stands. */
export function k31Walk({ xy }: PopCardData): string {
  // A distance of 1000 becomes 1300, and divided by 75 gives 17 minutes; very short ones still
  // read 1. Without a position on either side the result is infinite, which fails the limit and
  // gives an empty string.
  const metres = xy && S.gps ? apart(llXY(S.gps.lat, S.gps.lng), xy) * 1.3 : Number.POSITIVE_INFINITY;
  return metres <= FARTHEST ? `${Math.max(1, Math.round(metres / 75))} min walk from you` : '';
}

/** What stands under the picture, in order. */
export const k30Blocks = hookPoint(
  'k30Blocks',
  (card: OpenCard): PopBlock[] => {
    const { kind, id, d } = card;
    // Empty parts go first, so the dot stands just between two real ones. This local name hides
    // the clock's now inside the function.
    const now = [k31Walk(d), k31Hours(card)]
      .filter(Boolean)
      .flatMap((part, i) => (i ? [' · ', part] : [part]));
    const main = d.main ?? { label: 'Open', action: call('k30Open', kind, id) };
    const blocks: [string, Html | '' | false | undefined][] = [
      ['title', html`<button class="k30pt no-sw" ${tap('k30Open', kind, id)}><h2>${d.name}</h2></button>`],
      ['sub', d.sub && html`<p class="k30ps">${d.sub}</p>`],
      [
        'price',
        d.price ? html`<p class="k30pp">${d.price}</p>` : d.line && html`<p class="k30ps">${d.line}</p>`,
      ],
      ['now', now.length > 0 && html`<p class="k30now">${join(now)}</p>`],
      ['actions', actionRow(card)],
      ['main', html`<button class="btn gold wide k30go" ${tap(main.action)}>${main.label}</button>`],
      ['more', moreRow(card)],
    ];
    // Blocks without markup drop out here, and the rest keep their order.
    return blocks.flatMap(([name, markup]) => (markup ? [{ name, markup }] : []));
  },
  ['details', 'More details', 'captions'],
);

/** Opens the card of a thing; false when there is nothing to show. */
export const k30Pop = hookPoint(
  'k30Pop',
  (kind: string, id: string, ready?: PopCardData): boolean => {
    const d = ready ?? k30Data(kind, id);
    // Returns before the old card is removed, so a failed attempt leaves it open.
    if (!d) return false;
    // Keeps a single element with this id on the page; k30PopClose finds the card by it.
    $('k30pk')?.remove();
    const card: OpenCard = { kind, id, d };
    K30.pop = card;
    K30.popAt = now();
    const layer = insert(
      document.body,
      'append',
      html`<div id="k30pk"><article class="k30pc" role="dialog" aria-modal="true" aria-label="${d.name}" tabindex="-1">${media(
        d,
      )}<div class="k30pb">${k30Blocks(card).map(block => block.markup)}</div></article></div>`,
    );
    layer.addEventListener('click', closeBeside);
    $('frame')?.toggleAttribute('inert', true);
    // Runs after the insertion, when the gallery's elements are in the page.
    k31Wire();
    // The class waits for the next frame so that a style transition can start from the state
    // without it.
    requestAnimationFrame(() => layer.classList.add('on'));
    layer.querySelector<HTMLElement>('.k30pc')!.focus({ preventScroll: true });
    syncHistory();
    return true;
  },
  ['gestures', 'details'],
);

/** The tail of the tap that opened the card must not close it. */
const TAIL = 450;

/**
 * The target equals the layer itself just for taps beside the card, not for those inside it. A tap
 * 300 ms after opening is ignored; one after 500 ms closes the card.
 */
function closeBeside({ target, currentTarget }: Event): void {
  if (target === currentTarget && now() - K30.popAt > TAIL) k30PopClose();
}

export const k30PopClose: HookPoint<[], void> = hookPoint('k30PopClose', (): void => {
  const layer = $('k30pk');
  // Callers need not check whether a card is open.
  if (!layer) return;
  // Removing src and calling load makes the browser let go of the film and stop fetching it, which
  // taking the element out of the page may not do at once.
  for (const video of layer.querySelectorAll('video')) {
    video.pause();
    video.removeAttribute('src');
    video.load();
  }
  layer.remove();
  $('frame')?.removeAttribute('inert');
  syncHistory();
});

/** What a tap on the map opens: the card, else the full sheet. During the find-it game it is a guess. */
export function k30FromMap(kind: string, id: string): void {
  if (kind === 'sm' && S.findIt) return void run(call('openShelaPlace', id));
  // The card is tried first, and its false result sends the tap to the explore sheet.
  if (!k30Pop(kind, id)) run(call('xPlace', kind, id));
}

const FULL: Record<string, (id: string) => ReturnType<typeof call>> = {
  shop: id => call('openShop', id),
  vendor: id => call('openShop', id),
  v9: id => call('v9Prof', id),
};
const DETAIL = ['experience', 'stay', 'transport'];

/** Opens the full page of a thing; its card closes. */
export function k30Open(kind: string, id: string): void {
  // Listings in the DETAIL categories go to openDetail, and kinds named in FULL to their own page.
  // Everything else, including an item that is not found, goes to xPlace.
  const item = kind === 'item' ? v30Item(id) : undefined;
  k30PopClose();
  if (item && DETAIL.includes(item.cat)) return void run(call('openDetail', item.id));
  run(FULL[kind]?.(id) ?? call('xPlace', kind, id));
}
