import type { Word } from '../../words';

const DAY = 86_400_000;
/** From one new moon to the next, days. */
export const MONTH = 29.530588853;
/** A new moon that is known. */
const NEW = Date.UTC(2000, 0, 6, 18, 14);
/** So many days a moon counts as new or full. */
const AROUND = 1.2;

interface Moon {
  /** Days since the new moon. */
  age: number;
  nm: Word;
  /** When it is full next, ms. */
  full: number;
  /** How much of it is lit, percent. */
  lit: number;
}

const nameAt = (age: number): Word => {
  if (age < AROUND || age > MONTH - AROUND) return 'New moon';
  if (Math.abs(age - MONTH / 2) < AROUND) return 'Full moon';
  return age < MONTH / 2 ? 'Waxing moon' : 'Waning moon';
};

/** The moon at a moment. */
export function v349Moon(at: number): Moon {
  const days = ((at - NEW) / DAY) % MONTH;
  const age = days < 0 ? days + MONTH : days;
  const toFull = (MONTH / 2 - age + MONTH) % MONTH;
  return {
    age,
    nm: nameAt(age),
    full: at + toFull * DAY,
    lit: Math.round(((1 - Math.cos((2 * Math.PI * age) / MONTH)) / 2) * 100),
  };
}
