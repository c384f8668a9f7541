import { syncHistory } from '../../shell/back/history';
import { afterPaint, now } from '../../shell/clock';
import { hookPoint, loadWhole, newSteps } from '../../shell/hooks';
import { ki } from '../../shell/icons/icons';
import { type Html, html, isEmpty, join, label } from '../../shell/markup';
import {
  type Action,
  buttonWaits,
  call,
  isHere,
  prepare,
  run,
  self,
  tap,
} from '../../shell/operations-table';
import { $, draw, insert, redraw } from '../../shell/page';
import { callButton } from '../../shell/parts/parts';
import { v338Under } from '../../shell/sheets/sheet-stack';
import { anySheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { xArt } from '../card/art';
import { act, actRow, headLine } from '../card/place-head';
import { v30IsSaved } from '../card/saved';
import { v30Item } from '../catalogue/find';
import { gone } from '../catalogue/item-record';
import { hadNow, k31Hours } from '../catalogue/opening-shown';
import { providerOf } from '../catalogue/providers';
import { fullPage } from '../page/full-page';
import { longName, xPlaceData } from '../page/place-data';
import { smMatchItem } from '../village/printed-map';
import { isPicked } from '../visit';
import { V9 } from './kept-areas';
import { closeBeside, K30, k30PopClose, leave, type OpenCard, shopOf, takeOver } from './open-card';
import { k30Data, type PopCardData } from './pop-data';
import { k31Gal, k31Go, k31Wire, shownPicture, showSlide } from './pop-gallery';
import { k31Walk } from './pop-walk';

export { K30, k30PopClose, type OpenCard } from './open-card';

/** The small card that answers a tap on the map. */

/** A named piece of the card; features put theirs between the others. */
export interface PopBlock {
  name: string;
  markup: Html;
}

const VISIT: Record<string, Word> = {
  food: 'Visit kitchen',
  stay: 'Visit hotel',
  transport: 'Visit captain',
  experience: 'Visit host',
};

function media(card: OpenCard): Html {
  const { pics, clip, emo, cat = '', name, art = xArt(cat, name, emo) } = card.d;
  const slug = shopOf(card);
  return html`${k31Gal(pics, clip, art)}<p class="x-credit k37c"></p>${
    slug &&
    html`<button class="k37v" ${tap('k30Open', 'shop', slug)}>${label(VISIT[cat] ?? 'Visit shop')} ›</button>`
  }<button class="k30x" aria-label="Close" ${tap('k30PopClose')}>${ki('close')}</button>`;
}

/** The key under which a thing that is no listing is kept. */
export const likeKey = ({ kind, id, d }: OpenCard): string => d.save ?? `${kind}:${id}`;

function isLiked(card: OpenCard): boolean {
  if (card.kind === 'item') return v30IsSaved('item', card.id);
  return card.kind === 'v9' ? V9.liked[card.id] === true : S.saves.has(likeKey(card));
}

/** Somebody who opens a hospital or the police may need help at once. */
const helps = ({ d: { _pl } }: OpenCard): boolean => ['health', 'safety'].includes(_pl?.cat ?? '');

const helpRow = ({ d: { phone } }: OpenCard): Html =>
  html`<div class="x-buttons k30hp">${
    phone && callButton(phone, undefined, 'gold')
  }<button class="btn" ${tap('k30Walk')}>${ki('walk')}Walk me there</button></div>`;

function actionRow(card: OpenCard): Html {
  const liked = isLiked(card);
  const planned = isPicked(...pickedAs(card));
  return actRow(
    act(
      ki('heart'),
      liked ? 'Liked' : 'Like',
      html`aria-label="Like ${card.d.name}" aria-pressed="${String(liked)}" ${tap('k30Like', self)}`,
    ),
    act(
      ki('plan'),
      planned ? 'In my plan' : 'Add to plan',
      html`aria-pressed="${String(planned)}" ${tap('k30AddPlan')}`,
    ),
    card.d.share && act(ki('share'), 'Share', tap(card.d.share)),
    card.d.xy && !helps(card) && act(ki('walk'), 'Walk me there', tap('k30Walk')),
  );
}

/** How a thing is called among what is picked for the days: listings by their own id. */
export const pickedAs = ({ kind, id, d: { it } }: OpenCard): [kind: string, ref: string] =>
  it ? ['it', it.id] : [kind, id];

/** What the wide button does, and its word; its own page where the card has nothing else to offer. */
function mainButton({ kind, id, d }: OpenCard): { word: Word; action: Action } {
  if (d.main) return { word: d.main.label, action: d.main.action };
  return { word: 'See it', action: call('k30Open', kind, id) };
}

/** `look` is how the button is while something has to be done first, `action` what it does meanwhile. */
export function mainMarkup(card: OpenCard, look = '', instead?: Action): Html | false {
  const { word, action } = mainButton(card);
  return (
    !helps(card) &&
    html`<button class="btn gold wide ${look}" ${
      word === 'Book' && html`aria-label="Book ${card.d.name}"`
    } ${tap(instead ?? action)}>${label(word)}</button>`
  );
}

/** What stands under the picture, in order. */
export const cardBlocks = hookPoint(
  'cardBlocks',
  (card: OpenCard): PopBlock[] => {
    const { kind, id, d } = card;
    const shop = providerOf(shopOf(card));
    const name = html`<h2 class="${longName(d.name)}">${d.name}</h2>`;
    const blocks: [string, Html | false][] = [
      ['title', html`<button class="k30pt" ${tap('k30Open', kind, id)}>${name}</button>`],
      ['sub', headLine('is', d.sub, d.rate)],
      ['price', headLine('costs', d.price ?? (kind !== 'shop' && d.line))],
      ['beside', d.beside ?? false],
      ['now', headLine('now', k31Walk(d.xy), d.it ? hadNow(d.it) : k31Hours(shop))],
      ['help', helps(card) && helpRow(card)],
      ['actions', actionRow(card)],
      ['main', mainMarkup(card)],
      ['more', html`<div class="k30rl"><button ${tap('k36More')}>More details ›</button></div>`],
    ];
    return blocks.flatMap(([block, markup]) => (markup && !isEmpty(markup) ? [{ name: block, markup }] : []));
  },
  ['details', 'make it yours'],
);

const text = (card: OpenCard): Html => join(cardBlocks(card).map(block => block.markup));

/** Opens the card of a thing; false when there is nothing to show. */
export const k30Pop = hookPoint(
  'k30Pop',
  (kind: string, id: string, ready?: PopCardData): boolean => {
    const d = ready ?? k30Data(kind, id);
    if (!d) return false;
    leave();
    const card: OpenCard = { kind, id, d };
    Object.assign(K30, { pop: card, popAt: now(), left: null, listed: K30.from, from: null });
    const layer = insert(
      document.body,
      'append',
      html`<div id="k30pk" class="k30pk ${K30.slide > 0 && 'next'} ${K30.slide < 0 && 'back'}"><article class="k30pc" role="dialog" aria-modal="true" aria-label="${d.name}" tabindex="-1"><div class="k30pm">${media(
        card,
      )}</div><div class="k30pb">${text(card)}</div></article></div>`,
    );
    layer.addEventListener('click', closeBeside);
    k31Wire(caption);
    withRest(({ growCard }) => growCard(card, layer));
    void newSteps()?.then(popAgain);
    toLinked(card);
    afterPaint(() => takeOver(layer));
    syncHistory();
    return true;
  },
  ['make it yours'],
);

/** Fingers, what else its people offer and what to know come a moment after the card. */
const withRest = (work: (rest: typeof import('./grow')) => void): void =>
  void loadWhole(() => import('./grow')).then(work, () => {});

/** Who made the picture may come a moment later than the picture. */
const caption = (): void =>
  void import('./pop-caption').then(
    ({ k37Cap }) => k37Cap(),
    () => {},
  );

function toLinked(card: OpenCard): void {
  const { picture } = K30;
  K30.picture = 0;
  if (!picture) return;
  card.linked = picture - 1;
  setTimeout(() => {
    const { linked } = card;
    if (linked === undefined || K30.pop !== card) return;
    k31Go(linked - shownPicture().i);
    // Whoever is there leafs on by themselves.
    if (linked < card.d.pics.length) delete card.linked;
  }, 400);
}

/** More has become known of what the open card shows; a listing that has been taken off says so. */
export function popAgain(): void {
  const card = $('k30pk') && K30.pop;
  if (!card) return;
  const taken = card.kind === 'item' && !v30Item(card.id);
  const before = card.d;
  if (!taken) card.d = k30Data(card.kind, card.id) ?? before;
  if (card.d.pics.join() !== before.pics.join() || card.d.art?.text !== before.art?.text) {
    const at = card.linked ?? shownPicture().i;
    delete card.linked;
    draw(document.querySelector('#k30pk .k30pm'), media(card));
    k31Wire(caption);
    showSlide(at);
    withRest(({ addKin }) => addKin(card));
  }
  redraw(
    document.querySelector('#k30pk .k30pb'),
    html`<div class="k30pb">${taken ? html`<h2>${before.name}</h2><p>${gone()}</p>` : text(card)}</div>`,
  );
}

/** What a tap on the map opens: the card, else the full sheet. During the find-it game it is a guess. */
export function k30FromMap(kind: string, id: string): void {
  if (kind === 'sm' && S.findIt) return void run(call('openShelaPlace', id));
  // What is offered under the name of a place is what people look for there.
  const place = ['sm', 'plc', 'her'].includes(kind) && xPlaceData(kind, id);
  const listing = place && smMatchItem(place);
  if (listing && k30Pop('item', listing.id)) return;
  if (!k30Pop(kind, id)) void run(fullPage(kind, id));
}

/** The open card as it stands, for whoever comes back to it. */
export const cardNow = (): OpenCard | undefined =>
  $('k30pk') && K30.pop ? { ...K30.pop, leftAt: shownPicture().i } : undefined;

export function popBack({ kind, id, d, leftAt }: OpenCard): void {
  if (k30Pop(kind, id, d)) K30.pop!.leftAt = leftAt;
}

/** The open card, when it stands on a main view and not on a page. */
function cardOnView(): typeof K30.left {
  const card = cardNow();
  return card && !anySheet() && !v338Under() ? { ...card, tab: S.tab } : null;
}

/** Makes way for a sheet that one of the card's buttons opens; the card comes back after it. */
export function popAside(): void {
  if (!$('k30pk')) return;
  const left = cardOnView();
  k30PopClose();
  K30.left = left;
  syncHistory();
}

/** Opens the full page of a thing. Its card stays until the page can take its place, and comes back after it. */
export function k30Open(kind: string, id: string): void {
  if (kind === 'item' && !v30Item(id)) {
    k30PopClose();
    return toast(gone());
  }
  const page = fullPage(kind, id);
  const open = (): void => {
    // This page takes the card away itself, and gives it back.
    if (page[0] === 'v31Biz') return void run(page);
    const left = cardOnView();
    k30PopClose();
    void run(page);
    K30.left = left;
    syncHistory();
  };
  const card = $('k30pk');
  if (!card || isHere(page)) return open();
  buttonWaits(card, true);
  const come = (): void => {
    buttonWaits(card, false);
    if ($('k30pk') === card) open();
  };
  prepare(page).then(come, come);
}

/** The arrow keys leaf through the pictures of the open card. */
export function popKeys({ key }: KeyboardEvent): void {
  if ($('k30pk') && /^Arrow(Left|Right)$/.test(key)) k31Go(key === 'ArrowLeft' ? -1 : 1);
}
