import type { IconNode } from 'lucide';

/** A drawing of the icon package as markup; the pieces with the given numbers are drawn in brass. */
export const line = (icon: IconNode, ...brass: number[]): string =>
  icon
    .map(([tag, look], i) => {
      const given = Object.entries(look).map(([name, value]) => ` ${name}="${value}"`);
      return `<${tag}${brass.includes(i) ? ' class="s"' : ''}${given.join('')}/>`;
    })
    .join('');
