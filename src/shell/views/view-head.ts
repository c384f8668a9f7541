import { SV } from '../../server/state';
import type { Word } from '../../words';
import { hookPoint, provider } from '../hooks';
import { ki } from '../icons/icons';
import { IGI } from '../icons/igi';
import { X_LOGO } from '../icons/pictures';
import { type Html, html, label, type Part } from '../markup';
import { type Action, self, tap } from '../operations-table';
import { $, draw, insert } from '../page';
import { countBadge, withCount } from '../parts/count-badge';
import { unreadNotes } from './nav';
import { go } from './views';

/** The header that every full-screen view begins with. */
export const viewHead = (title: Part, back?: Action): Html =>
  html`<header class="xtab-h">${back && html`<button class="xtab-back" ${tap(back)}>‹ Back</button>`}<h2>${title}</h2
  ><button class="x-logo" title="Marhalo Zandrel — home" ${tap('xHome')}><img src="${X_LOGO}" alt="Marhalo Zandrel"></button></header>`;

/** How many lines of the cart are ticked. */
export const cartCount = provider((): number => 0);

const icon = (name: Word, picture: Html, action: Html, count = 0): Html =>
  html`<button aria-label="${withCount(name, count)}" ${action}>${picture}${countBadge(count)}</button>`;

/** Opens the notifications below it. */
export function bell(): Html {
  return icon('Notifications', ki('bell'), tap('v38Open', self), unreadNotes());
}

export const cartIcon = (): Html => icon('Cart', IGI.bag!(false), tap('v30Cart'), cartCount());

const headIcons = (): Html =>
  html`${bell()}${cartIcon()}${SV.user && icon('Messages', IGI.send!(false), tap('chatList'))}`;

/** The markup of each header that stands in a view, and of its icons: what is the same is not drawn again. */
const heads = new WeakMap<Element, string>();

/** Paints the icons at the right of every header: notifications, cart, messages. */
export const v31HeadIcons = hookPoint('v31HeadIcons', (): void => {
  const icons = headIcons();
  for (const head of document.querySelectorAll('.xtab-h')) {
    const group = head.querySelector('.x-icons') ?? insert(head, 'append', html`<div class="x-icons"></div>`);
    if (heads.get(group) === icons.text) continue;
    draw(group, icons);
    heads.set(group, icons.text);
  }
});

/** Gives a view its header, anew after its words have changed. */
export function headView(view: HTMLElement, title: Word | Html, back?: Action): void {
  const markup = viewHead(label(title), back);
  const head = view.querySelector('.xtab-h');
  if (head && heads.get(head) === markup.text) return;
  head?.remove();
  heads.set(insert(view, 'prepend', markup), markup.text);
  view.ariaLabel = view.querySelector('.xtab-h h2')!.textContent;
}

/** Makes a full-screen view the first time, switches to it, and gives its body. */
export function v30View(key: string, title: Word | Html): HTMLElement {
  if (!$(`v-${key}`))
    insert(
      $('views')!,
      'append',
      html`<section class="view" id="v-${key}"><div class="pad" id="${key}Body"></div></section>`,
    );
  headView($(`v-${key}`)!, title);
  go(key);
  v31HeadIcons();
  return $(`${key}Body`)!;
}
