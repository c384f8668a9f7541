import { EMOJI } from './emoji-table';
import { EVERYDAY } from './icons-everyday';
import { TOWN } from './icons-town';
import { type Drawing, line } from './line-drawing';

/** Icon name to its drawing in a 24 × 24 box. Features may add drawings of their own. */
export const KI: Record<string, Drawing> = { ...TOWN, ...EVERYDAY };

/** The shapes of an icon, made when they are first asked for. */
export function shapesIn(name: string): string {
  const drawing = KI[name]!;
  const markup = typeof drawing === 'string' ? drawing : line(...drawing);
  KI[name] = markup;
  return markup;
}

/** The markup of an icon, hidden from screen readers. */
export const drawn = (name: string, classes: string): string =>
  `<svg class="${classes}" viewBox="0 0 24 24" aria-hidden="true">${shapesIn(name)}</svg>`;

const ICON_OF = new Map(
  Object.entries(EMOJI).flatMap(([icon, emoji]) => emoji.split(' ').map(one => [one, icon] as const)),
);
/** The longest first, so that a cook is no person with a pot; marks of colour and skin belong to the emoji. */
const EACH = new RegExp(
  `(${[...ICON_OF.keys()].sort((a, b) => b.length - a.length).join('|')})[\\uFE0F\\u{1F3FB}-\\u{1F3FF}]*`,
  'gu',
);

/** Safe text with line icons in place of its emoji, so that it looks the same on every phone. */
export const withIcons = (text: string): string =>
  text.replace(EACH, (_, emoji: string) => {
    const icon = ICON_OF.get(emoji)!;
    return drawn(icon, icon === 'check' ? 'ki e ok' : 'ki e');
  });
