import type { IconNode } from 'lucide';

/** An icon as markup, or what `line` makes it of: few are on the first screen, and only those are made for it. */
export type Drawing = string | Parameters<typeof line>;

/** A drawing of the icon package as markup; the pieces with the given numbers are drawn in brass. */
export const line = (icon: IconNode, ...brass: number[]): string =>
  icon
    .map(([tag, look], i) => {
      const given = Object.entries(look).map(([name, value]) => ` ${name}="${value}"`);
      return `<${tag}${brass.includes(i) ? ' class="s"' : ''}${given.join('')}/>`;
    })
    .join('');
