import { api } from '../../server/requests/api';
import { html, label } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { toast } from '../../shell/toast';
import { v31K } from '../card/social';
import { V336 } from './state';

/** Puts a heritage site into the person's plan, and asks for its day, or takes it out; answers whether it is there now. */
export async function planSite(slug: string, name: string, on: boolean): Promise<boolean> {
  const { in_plan, list } = await api<{ in_plan: boolean; list?: string }>(
    'POST',
    `heritage-sites/${slug}/plan`,
    { on },
  );
  V336.plan[v31K({ t: 'place', id: `h-${slug}` })] = in_plan;
  toast(in_plan ? html`Added to “${list || label('My Zandrel trip')}”` : html`Taken off your plan`);
  if (in_plan) void run(call('askDay', 'her', slug, name));
  return in_plan;
}
