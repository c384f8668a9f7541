import { now } from '../../shell/clock';
import { ownMarkup } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { storedJson } from '../../shell/storage/stored';
import { k29T } from '../../shell/text/words';
import { whose } from '../account/person';

/**
 * Payments that somebody still has to answer on their phone. They are followed until they end, also after the app was
 * closed, and leave a note then.
 */
interface Prompt {
  /** What it is for, as markup: "KES 300 for your Boat Pass". */
  what: string;
  at: number;
}

/** By the code of the payment. */
export const promptsOf = (person = whose()) =>
  storedJson<Record<string, Prompt>>(`qz-prompts:${person ?? ''}`, {});

/** Later than this no prompt is answered. */
const LASTS = 24 * 3_600_000;

export const openPrompts = (): [code: string, prompt: Prompt][] =>
  Object.entries(promptsOf().get()).filter(([, prompt]) => now() - (prompt?.at ?? 0) < LASTS);

/** Some answers name the payment that they have started; without one the money is there. */
export function paymentIn(answer: unknown): string | undefined {
  const { code, asked, pay, mode } = (answer ?? {}) as {
    code?: string;
    asked?: string;
    pay?: { code?: string };
    mode?: string;
  };
  return mode === 'mock' ? undefined : (asked ?? pay?.code ?? code);
}

export function keepPrompt(code: string, what: string): void {
  promptsOf().set({ ...Object.fromEntries(openPrompts()), [code]: { what, at: now() } });
}

function plain(markup: string): string {
  const box = document.createElement('div');
  draw(box, ownMarkup(markup));
  return box.textContent;
}

/** Nobody has to follow it any more. */
export function promptEnded(code: string, paid: boolean, link?: string): void {
  const { [code]: prompt, ...others } = promptsOf().get();
  if (!prompt) return;
  promptsOf().set(others);
  // Two facts, each with words of its own: in one sentence the second would stay in the language of today.
  const note = `${plain(prompt.what)} · ${k29T(paid ? 'Paid' : 'Not paid')}`;
  void run(call('pushAlert', note, link));
}
