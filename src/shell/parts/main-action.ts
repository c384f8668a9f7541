import './main-action.css';
import type { Word } from '../../words';
import { XS } from '../explore/explore-state';
import { after } from '../hooks';
import { ki } from '../icons/icons';
import { IGI } from '../icons/igi';
import { type Html, html, label } from '../markup';
import { tap } from '../operations-table';
import { $, insert, redraw } from '../page';
import { isOpen, panelOf } from '../sheets/sheets';
import { shownView } from '../views/views';

/**
 * A long screen repeats its main button at its foot while the button itself is out of view. Screens mark their buttons:
 * `data-main` the main one, `data-main="save"`, `"like"` and `"share"` those that stand beside it.
 */

type Mark = '' | 'save' | 'like' | 'share';

/** The screen in front, its main buttons, and which of them and of those beside them can be seen. */
const K29 = {
  root: null as HTMLElement | null,
  cta: [] as HTMLElement[],
  beside: [] as HTMLElement[],
  seen: new Set<Element>(),
  /** An update is on its way. */
  raf: 0,
};

/** What lies in front: a sheet, a page, or the place that the explore sheet shows. */
function k29Root(): HTMLElement | null {
  for (const layer of ['sheet2', 'sheet'] as const) if (isOpen(layer)) return panelOf(layer);
  const view = shownView();
  if (view?.id !== 'v-ramani') return view;
  const raised = XS.state === 'full' || XS.state === 'half';
  return XS.mode === 'place' && raised ? $('xsBody') : null;
}

const marked = (mark: Mark): HTMLButtonElement[] =>
  [...(K29.root?.querySelectorAll<HTMLButtonElement>(`[data-main="${mark}"]`) ?? [])].filter(
    button => !button.disabled && button.checkVisibility(),
  );

/** Presses the page's own button. */
export const pressMainAction = (mark: Mark): void => marked(mark)[0]?.click();

// ---- the bar ----

const BESIDE: [mark: Mark, name: Word, icon: (on: boolean) => Html][] = [
  ['save', 'Save', IGI.save!],
  ['like', 'Like', IGI.heart!],
  ['share', 'Share', () => ki('share')],
];

/** Where something can be saved, it need not be liked too. What can be seen on the screen does not stand here again. */
function beside(): Html[] {
  const shown = BESIDE.filter(([mark]) => {
    const own = marked(mark);
    return own.length && !own.some(one => K29.seen.has(one)) && !(mark === 'like' && marked('save').length);
  });
  return shown.map(([mark, name, icon]) => {
    const pressed = marked(mark)[0]!.ariaPressed;
    return html`<button class="x-ib" aria-label="${label(name)}" ${pressed && html`aria-pressed="${pressed}"`} ${tap(
      'pressMainAction',
      mark,
    )}>${icon(pressed === 'true')}</button>`;
  });
}

function bar(main: HTMLElement): Html {
  const text = main.textContent.replace(/\s+/g, ' ').trim();
  return html`<div id="k29fab" role="region" aria-label="Main action" data-over="${K29.root!.id}">${beside()}<button class="btn gold" aria-label="${
    main.ariaLabel ?? text
  }" ${tap('pressMainAction', '')}>${text}</button></div>`;
}

/** Shows the bar over the foot of the screen in front, or takes it away. */
function show(): void {
  const { root, cta, seen } = K29;
  const main = cta.some(one => seen.has(one)) ? undefined : cta[0];
  const layer = main && root!.closest<HTMLElement>('.sheet, #views');
  const old = $('k29fab');
  if (old && old.parentElement !== layer) old.remove();
  $('views')?.toggleAttribute('data-main', layer?.id === 'views');
  // Past the button the page ends above the bar.
  root?.toggleAttribute(
    'data-past',
    main !== undefined && main.getBoundingClientRect().top < innerHeight / 2,
  );
  if (!main) return;
  const markup = bar(main);
  if (old?.isConnected) redraw(old, markup);
  else insert(layer!, 'append', markup);
}

// ---- what it follows ----

const inView = new IntersectionObserver(
  entries => {
    for (const { target, intersectionRatio } of entries)
      K29.seen[intersectionRatio < 0.5 ? 'delete' : 'add'](target);
    show();
  },
  { threshold: 0.5 },
);

const changes = new MutationObserver(soon);

const same = (some: readonly Element[], others: readonly Element[]): boolean =>
  some.length === others.length && some.every((one, at) => one === others[at]);

/** Looks which screen lies in front, and which main buttons it has. */
function k29Fab(): void {
  K29.raf = 0;
  const root = k29Root();
  if (root !== K29.root) {
    K29.root?.removeAttribute('data-past');
    K29.root = root;
    $('views')?.toggleAttribute('data-place', root?.id === 'xsBody');
    changes.disconnect();
    if (root)
      changes.observe(root, {
        childList: true,
        subtree: true,
        attributeFilter: ['disabled', 'aria-pressed', 'hidden'],
      });
  }
  const cta = marked('');
  const others = cta.length ? BESIDE.flatMap(([mark]) => marked(mark)) : [];
  if (same(cta, K29.cta) && same(others, K29.beside)) return show();
  inView.disconnect();
  Object.assign(K29, { cta, beside: others });
  K29.seen.clear();
  if (!cta.length) return show();
  // The observer tells at once which of them can be seen.
  for (const button of [...cta, ...others]) inView.observe(button);
}

function soon(): void {
  K29.raf ||= requestAnimationFrame(k29Fab);
}

export function startMainAction(): void {
  for (const point of ['openSheet', 'closeSheet', 'sheetRestored', 'drawNav', 'xsSnap'] as const)
    after(point, 'main action', soon);
  soon();
}
