import type { RunnerProfile } from '../../../src/market/errands/types';
import type { Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    /** Runners who save for college, and what people gave them. */
    runners?: KeptRunner[];
    gifts?: Gift[];
  }
}

declare module '../paying/kept-prompts' {
  interface Buys {
    gift: { gift: Gift };
  }
}

/** Runners save for college, and anybody may help. */

export type KeptRunner = Omit<RunnerProfile, 'left'>;

/** What somebody gave; others see a first name on the receipt only when the giver wants it. */
export interface Gift {
  person: number;
  runner: number;
  amount: number;
  show_name: boolean;
}

/** The money of a gift has come. */
export function giftCame(town: Town, gift: Gift): boolean {
  const runner = town.runners?.find(({ id }) => id === gift.runner);
  if (!runner) return false;
  runner.fee_paid += gift.amount;
  town.gifts = [...(town.gifts ?? []), gift];
  return true;
}
