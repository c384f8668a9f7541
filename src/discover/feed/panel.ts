import './panel.css';
import { cover, uncover } from '../../shell/back/cover';
import { syncHistory } from '../../shell/back/history';
import { type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, insert } from '../../shell/page';
import { mayLeave } from '../../shell/sheets/unsent';
import { S } from '../../shell/state';
import type { Word } from '../../words';

/** Panels that slide up over everything, the reels too: reviews, sharing, choosing a category. */

type PanelId = 'v31Sh' | 'k6rv' | 'krPick';

/** The open panels, the newest last. */
const open = new Set<PanelId>();

export const panelOpen = (id: PanelId): boolean => $(id)?.classList.contains('on') ?? false;

/** Makes a panel the first time; gives it. */
export function panel(id: PanelId, name: Word, inside: () => Html): HTMLElement {
  const there = $(id);
  if (there?.lang === S.lang) return there;
  there?.remove();
  const layer = insert(
    $('frame')!,
    'append',
    html`<div id="${id}" class="dp" lang="${S.lang}"><div class="dp-in" role="dialog" aria-modal="true" aria-label="${label(name)}" tabindex="-1"><div class="dp-grab" aria-hidden="true"></div>${inside()}</div></div>`,
  );
  layer.addEventListener('click', ({ target }) => {
    if (target === layer) leavePanel(id);
  });
  return layer;
}

export const panelHead = (id: PanelId, title: Html | string): Html =>
  html`<header class="dp-h"><h2>${title}</h2><button aria-label="Close" ${tap('panelClose', id)}>✕</button></header>`;

export function showPanel(id: PanelId): void {
  const layer = $(id)!;
  if (panelOpen(id)) return;
  cover(layer);
  open.add(id);
  layer.classList.add('on');
  layer.querySelector<HTMLElement>('.dp-in')!.focus({ preventScroll: true });
  syncHistory();
}

export function hidePanel(id: PanelId): void {
  if (!panelOpen(id)) return;
  $(id)!.classList.remove('on');
  uncover($(id)!);
  open.delete(id);
  syncHistory();
}

/** Open panels that no other list of open things counts, the newest last. */
export const openPanels = (): PanelId[] => [...open].filter(panelOpen);

/** What a person does who closes a panel. */
export function leavePanel(id: PanelId): void {
  if (mayLeave($(id))) hidePanel(id);
}

export const panelClose = leavePanel;
