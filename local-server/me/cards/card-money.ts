import type { CardMove } from '../../../src/me/cards/types';
import { townTime } from '../../../src/shell/calendar/dates';
import type { Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    qcards?: KeptCard[];
  }
}

declare module '../../market/paying/kept-prompts' {
  interface Buys {
    card: { card: string };
  }
}

export interface KeptCard {
  code: string;
  person: number;
  /** The oldest first. */
  tx: CardMove[];
}

/** Money for a card has come; false when the card is gone. */
export function cardFilled(town: Town, code: string, amount: number, at: number): boolean {
  const card = town.qcards?.find(one => one.code === code);
  card?.tx.push({ created_at: townTime(at), amount, note: 'M-Pesa' });
  return card !== undefined;
}
