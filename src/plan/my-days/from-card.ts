import { K30 } from '../../places/pop/pop-card';
import { townDay } from '../../shell/calendar/dates';
import { html } from '../../shell/markup';
import { k29T } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { DayPick } from '../types';
import { k29Has, k29Picks, k29Save } from './picks';

/** What the open card of the map shows, as a pick for today. */
function pickOf({ kind, id, d: { it, name } }: NonNullable<typeof K30.pop>): DayPick {
  const [as, ref, day] = [it ? 'it' : kind, it?.id ?? id, townDay()];
  return {
    ...{ k: `${as}:${ref}@${day}`, kind: as, ref, d: day, t: name, s: it?.area ?? '' },
    ...{ p: it?.price ?? 0, unit: it?.unit ?? '', free: false },
  };
}

/** Adds it to My days; the button says that it is there. */
export function k30AddPlan(button: HTMLElement): void {
  const pick = pickOf(K30.pop!);
  if (!k29Has(pick.k)) k29Save([...k29Picks(), pick]);
  button.classList.add('on');
  button.setAttribute('aria-pressed', 'true');
  button.querySelector('span')!.textContent = k29T('In my plan');
  toast(html`Added to My days. Change the day in Plan my day.`);
}
