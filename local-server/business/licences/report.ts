import { CONFIRMED, type CountyReport } from '../../../src/business/licences/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { allowed, staffOnly } from '../../accounts/rights';
import type { Routes } from '../../asking/ask';
import type { Town } from '../../store/town';
import { allLines, lineOf } from './checklist';
import { byTrade, helpOf } from './help';

/** What the county reads: how many people the town has helped to a licence, and what they pay for it in a year. */
export const licenceReportRoutes: Routes = {
  'GET admin/licences/report': (ask): CountyReport => {
    allowed(ask, staffOnly);
    const { town } = ask;
    const help = helpOf(town);
    const paid = feesOf(town);
    return {
      as_of: townDay(),
      people: new Set(help.map(({ person }) => person)).size,
      total: {
        asked: help.length,
        licensed: paid.length,
        county: sum(paid.filter(({ national }) => !national)),
        national: sum(paid.filter(({ national }) => national)),
        unknown: paid.filter(({ kes }) => !kes).length,
      },
      by_trade: byTrade(help).map(one => ({
        ...one,
        county: sum(paid.filter(({ trade, national }) => trade === one.trade && !national)),
      })),
      note: 'Fees are yearly amounts from the licence list. Marhalo Zandrel collects none of them.',
      lines_to_confirm: allLines(town).filter(({ tbc }) => tbc).length,
    };
  },
};

interface Fee {
  trade: string;
  kes: number;
  national: boolean;
}

/** What each confirmed licence costs in a year; 0 where the list has no amount. */
const feesOf = (town: Town): Fee[] =>
  helpOf(town)
    .filter(({ status }) => status === CONFIRMED)
    .map(({ trade, licence }) => {
      const line = lineOf(town, trade, licence);
      return { trade, kes: line?.kes ?? 0, national: line?.who === 'national' };
    });

const sum = (fees: readonly Fee[]): number => fees.reduce((all, { kes }) => all + kes, 0);
