/** Days by keyboard: arrows go from day to day and week to week, and one tab leads past them all. */

const GRID = '.cal-g';
const STEPS: Record<string, number> = { ArrowRight: 1, ArrowLeft: -1, ArrowDown: 7, ArrowUp: -7 };

/** All days that stand together, also those of the month beside it. */
function daysAround(target: EventTarget | null): HTMLButtonElement[] {
  const grid = (target as Element).closest?.(GRID);
  const months = grid?.closest('.cal')?.querySelectorAll(GRID) ?? (grid ? [grid] : []);
  return [...months].flatMap(month => [...month.querySelectorAll('button')]);
}

function step(event: KeyboardEvent): void {
  const by = STEPS[event.key];
  const days = by ? daysAround(event.target) : [];
  if (!by || !days.length) return;
  event.preventDefault();
  let at = days.indexOf(event.target as HTMLButtonElement) + by;
  while (days[at]?.disabled) at += by;
  days[at]?.focus();
}

export function installDayKeys(): void {
  document.addEventListener('keydown', step);
  document.addEventListener('focusin', ({ target }) => {
    for (const day of daysAround(target)) day.tabIndex = day === target ? 0 : -1;
  });
}
