import { byWhen } from '../../shell/calendar/deadline';
import { now } from '../../shell/clock';
import { k29T } from '../../shell/text/words';
import { rerender } from '../../shell/views/views';
import type { Word } from '../../words';
import { SV } from '../state';
import type { Standstill } from '../types';

/** What the team has said of the whole town: that no boat sails, or that nobody can pay with M-Pesa. */

/** Until when it stands still; nothing for what works. */
export function stillUntil(what: keyof Standstill): number | undefined {
  const until = SV.cfg?.standstill?.[what];
  return until && until > now() ? until : undefined;
}

const SAYS: Record<keyof Standstill, Word> = {
  boats: 'There is a storm: all boats stay in until {1}.',
  mpesa: 'M-Pesa does not work until {1}: you have longer to pay.',
};

/** The same for people; empty for what works. */
export function stillSays(what: keyof Standstill): string {
  const until = stillUntil(what);
  return until ? k29T(SAYS[what], byWhen(until)) : '';
}

/** An app that stays open hears of it, too. */
export function townSays(standstill: Standstill = {}): void {
  if (!SV.cfg) return;
  const { boats, mpesa } = SV.cfg.standstill ?? {};
  SV.cfg.standstill = standstill;
  if (boats !== standstill.boats || mpesa !== standstill.mpesa) rerender();
}
