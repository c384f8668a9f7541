/** In a row that scrolls, the chosen one may stand beyond the edge. */
export function toChosen(row: Element): void {
  const chosen = row.querySelector<HTMLElement>('.on, [aria-pressed="true"]');
  if (chosen) row.scrollLeft = chosen.offsetLeft - (row.clientWidth - chosen.offsetWidth) / 2;
}
