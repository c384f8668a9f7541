import { panelOf } from '../../shell/sheets/sheets';

/** A book whose pages lie under each other in the open sheet. */

const pages = (): HTMLElement[] => [...panelOf('sheet')!.querySelectorAll<HTMLElement>('.k36-page')];

/** The page that fills most of the screen. */
function pageNow(all: readonly HTMLElement[]): number {
  const { scrollTop, clientHeight } = panelOf('sheet')!;
  return Math.max(
    0,
    all.findLastIndex(({ offsetTop }) => offsetTop < scrollTop + clientHeight / 2),
  );
}

/** Says which page one is on, at once and whenever that changes. */
export function followPages(turned: (page: number) => void): void {
  let last = -1;
  const look = (): void => {
    const all = pages();
    const page = pageNow(all);
    if (!all.length || page === last) return;
    last = page;
    turned(page);
  };
  panelOf('sheet')!.onscroll = look;
  look();
}

/** Brings a page to the top. */
export const turnTo = (page: Element | null | undefined, behavior: ScrollBehavior): void =>
  page?.scrollIntoView({ behavior, block: 'start' });
