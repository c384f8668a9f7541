import { after } from '../hooks';
import { $ } from '../page';
import { shownView } from './views';

/** Tabs by keyboard: arrows go from one to the next, and whoever chooses one goes on in what it shows. */

const ROW = '[role="tablist"], #nav';
const STEPS: Record<string, number> = { ArrowRight: 1, ArrowLeft: -1 };

function step(event: KeyboardEvent): void {
  const by = STEPS[event.key];
  const tab = event.target as HTMLButtonElement;
  const row = tab.closest?.(ROW);
  if (!by || !row) return;
  event.preventDefault();
  const tabs = [...row.querySelectorAll('button')];
  tabs.at((tabs.indexOf(tab) + by) % tabs.length)!.focus();
}

/** Takes the keyboard into a part of the screen. */
export function enter(part: HTMLElement | null): void {
  if (!part) return;
  part.tabIndex = -1;
  part.focus({ preventScroll: true });
}

export function installTabKeys(): void {
  document.addEventListener('keydown', step);
  after('go', 'keyboard', () => {
    if ($('nav')!.contains(document.activeElement)) enter(shownView());
  });
}
