/*
 * Gives out the list of airlines and lets the team replace it as a whole. Reading and saving both
 * go through `airlinesFor` and `written`, so that the mark sent out can be compared with the one
 * that comes back.
 */
import type { Airline, Airlines } from '../../../src/boats/airport/types';
import { townTime } from '../../../src/shell/calendar/dates';
import { allowed, may, team } from '../../accounts/rights';
import type { Ask, Routes } from '../../asking/ask';
import { type Fields, records, text, texts, webAddress } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';

declare module '../../store/town' {
  interface Town {
    /** Guests see them once the team has checked the routes. */
    airlines?: { list: Airline[]; public: boolean; checked?: number };
  }
}

/** Who flies to the island, and from where. */
export const airlineRoutes: Routes = {
  'GET airlines': (ask): Airlines => {
    const now = airlinesFor(ask);
    return marked(now, written(now));
  },
  'POST team/airlines': ask => {
    allowed(ask, team);
    const now = airlinesFor(ask);
    stillAs(ask.body, now, written(now));
    const list = records(ask.body, 'airlines', 100)
      .map(airlineIn)
      .filter(({ name }) => name);
    // Only the number 1 makes the list public; `true` or "1" leaves it hidden from guests.
    ask.town.airlines = { list, public: ask.body.public === 1, checked: Date.now() };
  },
};

function airlinesFor(ask: Ask): Airlines {
  const { list = [], public: open = false, checked } = ask.town.airlines ?? {};
  const isTeam = may(ask, team);
  return {
    airlines: open || isTeam ? list : [],
    public: open,
    team: isTeam,
    checked: checked ? townTime(checked) : '',
  };
}

/**
 * `team` depends on who asks and `checked` on the time of saving, so neither belongs in the mark:
 * saving the same list again leaves it as it was.
 */
const written = ({ airlines, public: open }: Airlines) => ({ airlines, open });

const airlineIn = (fields: Fields): Airline => ({
  name: text(fields, 'name'),
  about: text(fields, 'about'),
  to: texts(fields, 'to'),
  web: webAddress(fields, 'web'),
  logo: text(fields, 'logo'),
});
