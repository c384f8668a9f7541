import { html } from '../../../shell/markup';
import type { Drawn } from './drawings';

// ---- a dhow under sail ----

const [SAIL_EDGE, KEEL] = ['#d8cfb8', '#5f3c1c'];

const dhow: Drawn = {
  still: detail =>
    html`<path fill="#8d5a2b" stroke="${KEEL}" stroke-width="1.4" stroke-linejoin="round" d="M-46-.4Q0 5 46-.4 38 8 22 8H-24Q-40 8-46-.4z"/><path fill="#a06c36" d="M-30-4.4Q0-7 30-4.4L29 1.6Q0 4-29 1.6z"/><path stroke="#6b4423" stroke-width="3" stroke-linecap="round" d="M-8-2-4-96"/><path fill="#efe7d4" stroke="${SAIL_EDGE}" stroke-width="1.2" stroke-linejoin="round" d="M-6-80Q-26-46-40-14-22-20-6.6-14z"/><path fill="#f4efe2" stroke="${SAIL_EDGE}" stroke-width="1.4" stroke-linejoin="round" d="M-4-94Q36-66 52-18 24-27-5-18z"/>${detail && html`<path fill="none" stroke="#ddd3ba" stroke-width="1.2" d="M-4.6-64Q16-56 34-52M-5-40Q20-40 46-34"/>`}`,
};

export const BOATS = { dhow } satisfies Record<string, Drawn>;
