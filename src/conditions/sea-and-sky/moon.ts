import { type Html, html } from '../../shell/markup';
import type { Word } from '../../words';
import { MONTH, v349Moon } from '../today/moon';

interface MoonPhase {
  /** Days since the new moon. */
  age: number;
  /** How much of it is lit, 0 to 1. */
  ill: number;
  e: string;
  name: Word;
}

const PHASES: [e: string, name: Word][] = [
  ['🌑', 'New moon'],
  ['🌒', 'Waxing crescent'],
  ['🌓', 'First quarter'],
  ['🌔', 'Waxing gibbous'],
  ['🌕', 'Full moon'],
  ['🌖', 'Waning gibbous'],
  ['🌗', 'Last quarter'],
  ['🌘', 'Waning crescent'],
];

/** The moon at a moment, by its eight phases. */
export function funMoon(at: number): MoonPhase {
  const { age } = v349Moon(at);
  const [e, name] = PHASES[Math.round((age / MONTH) * PHASES.length) % PHASES.length]!;
  return { age, ill: (1 - Math.cos((2 * Math.PI * age) / MONTH)) / 2, e, name };
}

/** The moon as it looks from the town: near the equator it lies on its back. */
export function moonDisc({ age, ill }: MoonPhase): Html {
  const [half, edge] = [age < MONTH / 2, (1 - 2 * ill) * 10];
  const [outer, inner] = half ? [1, edge > 0 ? 0 : 1] : [0, edge > 0 ? 1 : 0];
  return html`<svg class="cu-moon" viewBox="-11 -11 22 22" aria-hidden="true"><circle r="10"/><path d="M0 -10A10 10 0 0 ${outer} 0 10A${Math.abs(edge).toFixed(2)} 10 0 0 ${inner} 0 -10Z"/></svg>`;
}
