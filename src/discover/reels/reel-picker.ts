/*
 * Draws the panel for moving about in the reels and for narrowing them down. One entry point takes
 * a mode, which selects a title and a body; the lists are built from the shared groups, starting
 * from the group of the reel in view. A tap on a row or a tile closes the panel and rolls to a
 * place in the list. A change of filter instead builds the list anew, opens the reels at the same
 * entry if it is still there, and shows the filter again.
 */
import './reel-picker.css';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { countBadge } from '../../shell/parts/count-badge';
import { field, typed } from '../../shell/parts/form';
import { smallPhoto } from '../../shell/storage/light-copies';
import { money0 } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { hidePanel, panel, panelHead, showPanel } from '../feed/panel';
import { V36 } from '../state';
import type { ReelGroup } from '../types';
import { chosen } from './reel-bar';
import { groupAt, v36Build, v36Find } from './reel-groups';
import { v36CatName } from './reel-kinds';
import { v36Open } from './reel-pages';
import { v336Roll } from './reel-window';
import { openAt } from './reels';

/** Jumps anywhere in the reels: categories, their kinds, their areas, and what to show at all. */

/** The group of the reel in view; of the first one while the reels are still opening. */
const here = (): ReelGroup => groupAt(Math.max(0, V36.cur))!;
const sum = (groups: readonly ReelGroup[]): number => groups.reduce((many, { l }) => many + l.length, 0);
/**
 * Doubles go before the cut, so they take up no room: A, B, A, C with a most of 3 gives "A, B, C".
 */
const some = (names: readonly string[], most: number): string =>
  [...new Set(names)].slice(0, most).join(', ');

const row = (
  title: Word | Html,
  line: Word | Html,
  action: Html,
  more: { on?: boolean; dot?: Html | false } = {},
): Html =>
  html`<button class="pk-r" aria-current="${String(more.on ?? false)}" ${action}><span><b>${label(title)}</b><small>${label(line)}</small></span>${more.dot}</button>`;

const jump = ({ k0 }: ReelGroup): Html => tap('jumpToReel', k0);

/** The first group of each different text. */
const firsts = (groups: readonly ReelGroup[], of: (group: ReelGroup) => string): ReelGroup[] =>
  [...new Map(groups.toReversed().map(group => [of(group), group])).values()].sort((a, b) => a.k0 - b.k0);

function categories(): Html {
  const now = here();
  // One row for each category, leading to its first group. The groups are run through backwards,
  // so that the earliest overwrites the later ones: stay at 0, food at 12 and stay again at 20
  // give rows for 0 and 12.
  const rows = firsts(V36.groups, ({ c }) => c).map(group => {
    // The number counts every group of the category, also those that the row doesn't lead to.
    const all = V36.groups.filter(({ c }) => c === group.c);
    const line = html`${sum(all)} · ${some(
      all.map(({ sb }) => serverText(sb)),
      3,
    )}`;
    return row(v36CatName(group.c), line, jump(group), {
      on: group.c === now.c,
      dot: countBadge(V36.news?.items.cats[group.c]),
    });
  });
  return html`${row('‹ Back to Discover', 'Grid, search and New this week', tap(call('v30RClose'), call('v30Discover')))}${rows}${row(
    html`${ki('filter')} Show me…`,
    'Price, rating, or what can be booked here',
    tap('v36Pick', 9),
    { dot: countBadge(chosen()) },
  )}`;
}

function kinds(): Html {
  const now = here();
  // Stays within the category in view, so a kind of the same name elsewhere is not counted in.
  const all = V36.groups.filter(({ c }) => c === now.c);
  return html`${firsts(all, ({ sb }) => sb).map(group => {
    const same = all.filter(({ sb }) => sb === group.sb);
    return row(
      html`${serverText(group.sb)}`,
      html`${sum(same)} · ${some(
        same.map(({ ar }) => ar),
        4,
      )}`,
      jump(group),
      { on: group.sb === now.sb },
    );
  })}`;
}

function areas(): Html {
  const now = here();
  return html`${V36.groups
    .filter(({ c, sb }) => c === now.c && sb === now.sb)
    .map(group => {
      const many = group.l.length;
      const fresh = group.l.filter(({ nw }) => nw).length;
      return row(html`${group.ar}`, html`${many} [listing|listings]`, jump(group), {
        on: group === now,
        dot: countBadge(fresh),
      });
    })}`;
}

/**
 * A tile without a poster takes the first picture, and without either it stays bare. Boolean keeps
 * a price of 0 from being shown.
 */
const tiles = (): Html =>
  html`<div class="pk-g">${here().l.map(
    ({ k, title, poster, imgs, clip, nw, price }) =>
      html`<button aria-current="${String(k === V36.cur)}" ${tap('jumpToReel', k)}><span class="pk-p">${
        (poster || imgs[0]) &&
        html`<img src="${smallPhoto(poster || imgs[0]!)}" alt="" loading="lazy" data-lost="remove">`
      }${clip && html`<i>▶</i>`}${nw && html`<em>New</em>`}</span><b>${title}</b>${Boolean(price) && html`<small>${money0(price!)}</small>`}</button>`,
  )}</div>`;

const choice = (name: Word, on: boolean, action: Html): Html =>
  html`<button type="button" class="xc pk-c" aria-pressed="${String(on)}" ${action}>${label(name)}</button>`;

function filter(): Html {
  const { min, max, top, book } = V36.f;
  // A limit of 0 means none, so it is shown as an empty field with its hint and not as a price of
  // 0.
  const price = (name: string, title: Word, value: number, hint: Word): Html =>
    field('whole', name, title, { value: String(value || ''), placeholder: hint });
  return html`<h3>Price</h3>${choice('Any price', !(min || max), tap('v36Filt', 'any'))}<form class="pk-price" ${on('submit', 'setReelPrices', self)}>${price(
    'min',
    'From KES',
    min,
    'lowest',
  )}${price('max', 'To KES', max, 'highest')}<button class="btn gold">Show</button></form><h3>And</h3>${choice(
    '★ 4 and up',
    top,
    tap('v36Filt', 'top'),
  )}${choice('Can be booked here', book, tap('v36Filt', 'book'))}<p class="mut">${V36.flat.length} [reel matches|reels match].</p>`;
}

/**
 * Modes 0 to 3 go from the categories down to single reels; 9 is the filter. The titles are
 * functions because the reel in view has to be looked up when the panel opens, not when the table
 * is made.
 */
const MODES: Record<number, [title: () => Html, body: () => Html]> = {
  0: [() => html`All of Zandrel`, categories],
  1: [() => label(v36CatName(here().c)), kinds],
  2: [() => html`${serverText(here().sb)} · where?`, areas],
  3: [() => html`${serverText(here().sb)} · ${here().ar}`, tiles],
  9: [() => html`Show me`, filter],
};

export function v36Pick(mode: number): void {
  // They may have been closed while this was fetched.
  if (!v36Open()) return;
  const [title, body] = MODES[mode]!;
  panel('krPick', 'Categories', () => html`<div id="krPb"></div>`);
  draw($('krPb'), html`${panelHead('krPick', title())}<div class="dp-l">${body()}</div>`);
  showPanel('krPick');
  const list = $('krPb')!.querySelector<HTMLElement>('.dp-l')!;
  // Depends on the aria-current that rows and tiles set; the filter has none, and its list isn't
  // moved.
  const now = list.querySelector<HTMLElement>('[aria-current="true"]');
  // Puts the current row in the middle, and is measured after the panel is shown, since what isn't
  // laid out has no offsets. A row of 60 that begins 600 down a list 400 high gives 600 - 170 =
  // 430.
  if (now) list.scrollTop = now.offsetTop - list.offsetTop - (list.clientHeight - now.clientHeight) / 2;
}

export function jumpToReel(k: number): void {
  hidePanel('krPick');
  // The instant roll also turns to the new reel at once, without waiting for a scroll event.
  v336Roll(k, true);
}

export function setReelPrices(form: HTMLFormElement): void {
  const [low, high] = [Number(typed(form, 'min')), Number(typed(form, 'max'))];
  // Prices the wrong way round are swapped: 5000 to 2000 becomes 2000 to 5000. Both must be above
  // 0, or 3000 with no upper limit would be turned into a highest price of 3000.
  const turned = low > 0 && high > 0 && low > high;
  show({ min: turned ? high : low, max: turned ? low : high });
}

/**
 * Any price clears the two limits and leaves the other choices alone; those flip with each tap.
 */
export const v36Filt = (what: 'any' | 'top' | 'book'): void =>
  show(what === 'any' ? { min: 0, max: 0 } : { [what]: !V36.f[what] });

const OPEN = { min: 0, max: 0, top: false, book: false };

/** Plays what fits, and stays at the reel in view when it is among them. */
function show(change: Partial<typeof OPEN>): void {
  // Taken before the list is built again, because V36.cur is a place in the old list.
  const entry = V36.flat[V36.cur];
  Object.assign(V36.f, change);
  if (!v36Build().length) {
    toast(html`Nothing matches — showing everything`);
    // Lifts every choice, not just the last one, and the list has to be built a second time to
    // follow.
    Object.assign(V36.f, OPEN);
    v36Build();
  }
  hidePanel('krPick');
  openAt(entry ? v36Find(entry) : 0);
  // Draws the filter afresh, so that its pressed buttons and the number of matches belong to the
  // new list. It must come after openAt, as it does nothing while the reels are closed.
  v36Pick(9);
}
