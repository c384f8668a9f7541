import { ages, type Happening } from '../../store/happenings';
import { nextId, type Town } from '../../store/town';
import type { KeptPrompt } from './kept-prompts';

declare module '../../store/town' {
  interface Town {
    /** The oldest first. */
    sent_back?: SentBack[];
  }
}

/** What ends gives back all that was paid for it. Every ending comes here, so that the team sees the money and sends it. */

/** Money that goes back to whoever has paid it. */
export interface SentBack {
  /** Names it for the team. */
  id: number;
  /** 0 for somebody without an account. */
  person: number;
  /** International digits, or "card"; "pass" for a Boat Pass, which has it at once. */
  phone: string;
  amount: number;
  /** What it was paid for. */
  what: string;
  /** On a sail. */
  seats?: number;
  /** The money service's own for the payment. */
  receipt?: string;
  at: number;
  sent?: true;
}

/** Notes one sum that goes back; without an id it gets one. */
export function sendBack(
  town: Town,
  back: Omit<SentBack, 'id' | 'at' | 'sent'> & Partial<Pick<SentBack, 'id' | 'at'>>,
): void {
  if (back.amount <= 0) return;
  const sent = back.phone === 'pass' || undefined;
  town.sent_back = [...(town.sent_back ?? []), { id: nextId(town), at: Date.now(), ...back, sent }];
}

/**
 * Gives back all that phones have paid for something which has ended, or the `part` of it that was not had, each its own
 * sum, and gives the total. Money that is still being asked for goes back by itself when it comes.
 */
export function allBack(
  town: Town,
  isFor: (pays: KeptPrompt['pays'], person: number) => boolean,
  what: string,
  part = 1,
): number {
  const paid = (town.prompts ?? []).filter(
    ({ status, returned, pays, person }) => status === 'paid' && !returned && isFor(pays, person),
  );
  for (const prompt of paid) {
    const { person, phone, total } = prompt;
    const amount = Math.round(total * part);
    Object.assign(prompt, { returned: true, part_back: part < 1 ? amount : undefined });
    sendBack(town, { person, phone, amount, what });
  }
  return paid.reduce((sum, { total, part_back = total }) => sum + part_back, 0);
}

/** Why money goes back that comes from somebody whose account has ended; empty for everybody else. */
export const hasLeft = ({ people }: Town, person: number): string =>
  person && !people.some(({ id }) => id === person) ? 'Your account has ended' : '';

export const sentBackTimes: Happening = ages(town => town.sent_back, 'at');
