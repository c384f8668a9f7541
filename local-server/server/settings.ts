/*
 * Serves what is set for the whole town, and lets staff change the numbers of the desks. Those
 * numbers live in town.desks: staff read them with a mark, and a change is held against the
 * present numbers by stillAs before it replaces them.
 */
import { version } from '../../package.json';
import type { TownConfig } from '../../src/server/link/town-config';
import type { Health } from '../../src/server/types';
import { S } from '../../src/shell/state';
import { kenyan } from '../../src/shell/text/phone';
import { allowed, may, staffOnly } from '../accounts/rights';
import { type Ask, type Routes, refuse } from '../asking/ask';
import { text } from '../asking/fields';
import { marked, stillAs } from '../asking/mark';
import { standstillIn } from '../town/standstill';

/**
 * Only widens the type of the town; no value is set here.
 */
declare module '../store/town' {
  interface Town {
    health: Health;
    desks: Desks;
    /** "live", "staging", or "local" for the town on one's own machine. */
    env: string;
  }
}

const DESKS = ['plan', 'boats', 'shop', 'support'] as const;

/** WhatsApp numbers of the operator's desks, in international digits. */
type Desks = Partial<Record<(typeof DESKS)[number], string>>;

/** What the operator has set for everybody. */
export const settingsRoutes: Routes = {
  'GET health': ({ town }): Health => ({ version, ...town.health, standstill: standstillIn(town) }),
  'GET config/public': ({ town }): TownConfig => ({
    ask_local: { whatsapp: town.desks.support },
    rates: { ...S.curRates, day: S.curDay },
  }),
  'GET config/env': ({ town }) => ({ env: town.env }),
  'GET contacts': (ask): Desks => (may(ask, staffOnly) ? marked(ask.town.desks) : ask.town.desks),
  'PATCH team/contacts': (ask): Desks => {
    allowed(ask, staffOnly);
    stillAs(ask.body, ask.town.desks);
    // The new record is complete before it is assigned, so one refused number leaves all the old
    // ones standing. Empty numbers are filtered out, and their desks lose their key.
    ask.town.desks = Object.fromEntries(
      DESKS.map(desk => [desk, numberIn(ask, desk)]).filter(([, number]) => number),
    );
    return marked(ask.town.desks);
  },
};

/**
 * A desk that the body leaves out keeps its number, and one sent empty loses it. So { boats: '' }
 * clears the boats and leaves the other three alone.
 */
function numberIn({ body, town }: Ask, desk: (typeof DESKS)[number]): string | undefined {
  if (!(desk in body)) return town.desks[desk];
  const typed = text(body, desk);
  return typed && (kenyan(typed) || refuse(400, `The number for “${desk}” is not a Kenyan phone number`));
}
