import { now } from '../../shell/clock';
import { rerender } from '../../shell/views/views';
import { SV } from '../state';
import type { Standstill } from '../types';

/** What the team has said of the whole town: that no boat sails, or that nobody can pay with M-Pesa. */

/** Until when it stands still; nothing for what works. */
export function stillUntil(what: keyof Standstill): number | undefined {
  const until = SV.cfg?.standstill?.[what];
  return until && until > now() ? until : undefined;
}

/** An app that stays open hears of it, too. */
export function townSays(standstill: Standstill = {}): void {
  if (!SV.cfg) return;
  const { boats, mpesa } = SV.cfg.standstill ?? {};
  SV.cfg.standstill = standstill;
  if (boats !== standstill.boats || mpesa !== standstill.mpesa) rerender();
}
