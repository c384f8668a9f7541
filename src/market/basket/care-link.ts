import { enter } from '../../server/account/account';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { html } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { drawNav } from '../../shell/views/nav';
import { addLines } from './add-lines';
import { careLines, tail, waiting } from './care-lines';
import type { CareSession } from './types';

/** A link from the care team signs in whom it was made for and fills their cart. It works once. */

export function careLink(id: string): Promise<void> | void {
  if (!SV.user) return careEnter(id);
  openSheet(
    html`${sheetHead(html`A plan from Marhalo Zandrel care`, {
      sub: html`This link signs you in and puts the plan into your cart. On this phone ${html`${SV.user.name || SV.user.email}`} is signed in now.`,
    })}<div class="x-stack"><button class="btn gold wide" ${tap(
      call('closeSheet'),
      call('careEnter', id),
    )}>Open my plan</button><button class="btn wide" ${tap('closeSheet')}>Stay as I am</button></div>`,
  );
}

export async function careEnter(id: string): Promise<void> {
  try {
    const { token, lines } = await api<CareSession>('POST', `care/links/${id}/session`);
    // The link is spent: from here on the phone answers for the plan.
    careLines.set({ of: tail(token), lines });
    await enter({ token });
    drawNav();
    await fillFromCare();
  } catch (error) {
    tell(error);
  }
}

let filling = false;

/** Puts what waits for the signed-in person into the cart; each line leaves the phone's list before it is added. */
export async function fillFromCare(): Promise<void> {
  if (filling) return;
  filling = true;
  let added = 0;
  for (let plan = waiting(); plan; plan = waiting()) {
    const [next, ...lines] = plan.lines;
    careLines.set({ ...plan, lines });
    added += await addLines([next!]);
  }
  filling = false;
  if (!added) return;
  closeSheet();
  toast(html`Your plan from Marhalo Zandrel care is in your cart`, 4000);
  run(call('v30Cart'));
}
