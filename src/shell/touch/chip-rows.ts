import './chip-rows.css';
import { k22Calm, k22Tick } from '../motion';

/** Rows of chips and tabs that scroll sideways: a chip that is tapped comes to the middle of its row. */

const HIDDEN = 6;
/** A chip's own parts, and what lies between it and its row. */
const UP = 5;

const scrollsAside = (el: Element): boolean =>
  el.scrollWidth > el.clientWidth + HIDDEN && /auto|scroll/.test(getComputedStyle(el).overflowX);

/** The row that an element stands in, when there is more in it than shows. */
export function k22Row(el: Element | null): Element | null {
  for (let at = el, up = 0; at && up < UP; at = at.parentElement, up++) if (scrollsAside(at)) return at;
  return null;
}

/** Where a row has to be scrolled to for a chip to stand in its middle, px. */
function middleOf(row: Element, chip: Element): number {
  const box = row.getBoundingClientRect();
  const { left, width } = chip.getBoundingClientRect();
  const wanted = row.scrollLeft + left + width / 2 - (box.left + box.width / 2);
  return Math.max(0, Math.min(row.scrollWidth - row.clientWidth, wanted));
}

const NEAR = 3;

/** Scrolls a row until this chip stands in its middle. */
export function k22Centre(row: Element, chip: Element, atOnce = k22Calm()): void {
  const left = middleOf(row, chip);
  if (Math.abs(left - row.scrollLeft) >= NEAR)
    row.scrollTo({ left, behavior: atOnce ? 'instant' : 'smooth' });
}

function tapped({ target }: MouseEvent): void {
  const chip = (target as Element).closest('button, a');
  const row = chip?.closest('.k22m');
  if (!row || k22Row(row) !== row) return;
  k22Centre(row, chip!);
  k22Tick(6);
}

export const startChipRows = (): void => document.addEventListener('click', tapped, true);
