import { openPage } from '../../server/requests/open-page';
import { moment, nice } from '../../shell/calendar/dates';
import { html } from '../../shell/markup';
import { figure, figures } from '../../shell/parts/figures';
import { sheetHead } from '../../shell/parts/parts';
import { money } from '../../shell/text/money';
import { list, row, rows } from './rows';
import type { FieldAgent, LostSales, TownMoney } from './types';

/** Who earns, who has gone quiet, and what guests wanted in vain. */

/** The town's money of this week. */
export const v5Money = (): Promise<void> =>
  openPage<TownMoney>(
    'team/money',
    ({ week, top, quiet, referrals }) =>
      html`${sheetHead(html`💰 This week’s money`)}${figures(
        figure('Bookings (7 days)', week.bookings),
        figure('Value', money(week.value)),
        figure('Commission', money(week.commission)),
      )}${list(
        html`Top 10 (30 days)`,
        top.map(({ name, n, a }) => row(name, html`${n} · ${money(a)}`)),
        html`No bookings yet.`,
      )}${list(
        html`Gone quiet — visit or call`,
        quiet.map(({ name, last }) => row(name, last ? nice(last.slice(0, 10)) : html`never booked`)),
      )}${
        referrals.length > 0 &&
        list(
          html`Referrals`,
          referrals.map(({ name, n }) => row(name, n)),
        )
      }`,
  );

/** Field agents, and whom they have signed up. */
export const v5Agents = (): Promise<void> =>
  openPage<FieldAgent[]>(
    'team/agents',
    agents =>
      html`${sheetHead(html`🧑🏾‍💼 Field agents`)}${rows(
        agents.map(({ name, signed, live, bookings }) =>
          row(name, '', html`${signed} signed · ${live} live · ${bookings} bookings/30d`),
        ),
        html`No vendors assigned to agents yet.`,
      )}`,
  );

/** What people looked for and did not find. */
export const v5Lost = (): Promise<void> =>
  openPage<LostSales>(
    'team/lost',
    ({ searches, unanswered }) =>
      html`${sheetHead(html`🔎 Lost sales`, {
        sub: html`What people searched for and found nothing — sign these next.`,
      })}${rows(
        searches.map(({ q, n }) => row(html`“${q}”`, `${n}×`)),
        html`None yet.`,
      )}${list(
        html`Requests nobody answered`,
        unanswered.map(({ body, created_at }) => row(body, '', moment(created_at))),
        html`All answered.`,
      )}`,
  );
