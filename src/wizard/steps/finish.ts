import type { Finishing, FinishStep } from '../../business/types';
import { finishing } from '../../places/finishing/finishing';
import { api } from '../../server/requests/api';
import { nothing } from '../../shell/markup';
import { built, call, run, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { qzwClose } from '../../shell/panel/panel';
import { qzwSess, shows } from '../state';
import type { ListingDraft } from '../types';
import { LAST, qzwGo } from './render';

/** What finishes the business, below a listing that is listed. */

let steps: FinishStep[] = [];

export async function qzwFinBox(draft: ListingDraft): Promise<void> {
  if (!$('qzwFin')) return;
  const as = qzwSess!.as && `&as=${encodeURIComponent(qzwSess!.as)}`;
  const answer = await api<Finishing>('GET', `provider/finish?item=${draft.id}${as}`).catch(() => undefined);
  if (!shows(draft, LAST)) return;
  steps = answer?.steps ?? [];
  const lead = (step: FinishStep, index: number) => (leads(step) ? tap('qzwFinGo', index) : undefined);
  draw($('qzwFin'), answer ? finishing(answer, lead) : nothing);
}

/** The rooms and seats of a listing have no panel yet. */
const leads = ({ key, tab, step }: FinishStep): boolean =>
  key !== 'units' && (key === 'calendar' || step !== undefined || (tab !== undefined && built('studioOpen')));

/** Leads to where a step is done: in the wizard, or in the studio of the business. */
export function qzwFinGo(index: number): void {
  const { key, step, tab } = steps[index] ?? {};
  if (key === 'calendar') return qzwGo(7);
  if (step) return qzwGo(step);
  const { as } = qzwSess!;
  qzwClose();
  void run(call('studioOpen', as, tab));
}
