/*
 * Opens a sheet for reaching the planning desk and writes the WhatsApp message that starts the
 * talk. v30Agent fetches the numbers and shows the sheet; its gold button runs v30AgentGo, which
 * reads the tick box, closes the sheet, hands the plan over if that was ticked, and then opens the
 * chat. The numbers are kept in one variable of the module, so the second step works with what the
 * first has fetched.
 */
import { waChat, waTo } from '../../server/link/outside';
import { api } from '../../server/requests/api';
import { dayIn } from '../../shell/calendar/dates';
import { html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { callButton, sheetHead } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { handOver } from '../trip-plan/hand-over';
import { lastDay, thePlan } from '../trip-plan/plan';
import type { TripPlan } from '../trip-plan/types';
import { tick } from './choices';

/** People of the town who plan with the guest, over WhatsApp. */

/** Their numbers, in international digits without a plus. */
interface DeskNumbers {
  plan?: string;
}

let numbers: DeskNumbers = {};

const isBegun = (plan: TripPlan | null): boolean => Boolean(plan && (plan.from || plan.interests.length));

function show(): void {
  openSheet(
    html`${sheetHead(html`🙋 Talk to our team`, {
      sub: html`Real people in Zandrel plan with you — private trips, celebrations, anything special.`,
    })}${
      isBegun(thePlan()) &&
      tick('Share my plan so far, so we carry on from there', true, html`id="deskShare"`)
    }<button class="btn gold wide" ${tap('v30AgentGo')}>💬 WhatsApp the planning desk</button>${
      numbers.plan && callButton(`+${numbers.plan}`, undefined, 'wide stp-c')
    }<p class="mut stp-a">If the line is busy, leave a message — the next free person answers.</p>`,
  );
}

export async function v30Agent(): Promise<void> {
  // A failed request keeps the numbers already held, at first the empty object, so the sheet opens
  // either way, if need be without the call button.
  numbers = await api<DeskNumbers>('GET', 'contacts').catch(() => numbers);
  show();
}

const day = (date: string): string => dayIn(date, 'brief');

/** Who comes, and when; the desk reads English. */
function summary(plan: TripPlan | null): string {
  if (!plan?.from) return '';
  const last = lastDay(plan);
  // A plan from 24 December to 2 January for 2 adults and 3 children ends in "2 adults + 3
  // children" after both dates; a plan of one day shows its date once.
  const days = last === plan.from ? day(plan.from) : `${day(plan.from)} – ${day(last)}`;
  const adults = plan.adults || 1;
  const kids = plan.kids ? ` + ${plan.kids} children` : '';
  return ` (${days}, ${adults} adult${adults > 1 ? 's' : ''}${kids})`;
}

export async function v30AgentGo(): Promise<void> {
  // Read while the sheet is still open, because the box belongs to it. Where no box was drawn this
  // is undefined, and nothing is handed over.
  const shares = $<HTMLInputElement>('deskShare')?.checked;
  closeSheet();
  const { link, wa }: { link?: string; wa?: string | null } = shares ? await handOver() : {};
  // The number that comes back from the hand-over goes before the general one of the desk.
  const number = wa || numbers.plan;
  const message = `Hello Marhalo Zandrel, please help me plan my trip${summary(thePlan())}.${
    link ? ` My plan so far: ${link}` : ''
  }`;
  if (number) waTo(number, message);
  else waChat(message);
}
