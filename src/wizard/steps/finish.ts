import type { Finishing, FinishStep } from '../../business/types';
import { finishing } from '../../places/finishing/finishing';
import { ofBusiness } from '../../server/account/of-business';
import { api } from '../../server/requests/api';
import { nothing } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { qzwClose } from '../../shell/panel/panel';
import { qzwSess, shows, UNITS } from '../state';
import type { ListingDraft } from '../types';
import { qzwGo } from './render';
import { LAST } from './step-view';

/** What finishes the business, below a listing that is listed. */

let steps: FinishStep[] = [];

export async function qzwFinBox(draft: ListingDraft): Promise<void> {
  if (!$('qzwFin')) return;
  const answer = await api<Finishing>(
    'GET',
    ofBusiness(draft.business.slug, `provider/finish?item=${draft.id}`),
  ).catch(() => undefined);
  if (!shows(draft, LAST)) return;
  steps = answer?.steps ?? [];
  const lead = (step: FinishStep, index: number) => (leads(step) ? tap('qzwFinGo', index) : undefined);
  draw($('qzwFin'), answer ? finishing(answer, lead) : nothing);
}

/** Steps of the wizard that are known by a name. */
const NAMED: Record<string, number> = { calendar: 7, units: UNITS };

const stepOf = ({ key = '', step }: FinishStep): number | undefined => NAMED[key] ?? step;

const leads = (one: FinishStep): boolean => stepOf(one) !== undefined || one.tab !== undefined;

/** Leads to where a step is done: in the wizard, or in the studio of the business. */
export function qzwFinGo(index: number): void {
  const one = steps[index]!;
  const step = stepOf(one);
  if (step) return qzwGo(step);
  const { as } = qzwSess!;
  if (qzwClose()) void run(call('studioOpen', as, one.tab));
}
