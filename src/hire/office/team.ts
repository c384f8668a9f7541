import './office.css';
import { xTeamOnly } from '../../server/account/team-only';
import { api } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendOnce, tell } from '../../server/requests/send-form';
import { type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { sheetHead } from '../../shell/parts/parts';
import { sure } from '../../shell/parts/sure';
import { backToSheet, sheetBehind } from '../../shell/sheets/sheet-stack';
import { panelOf, stillOpen } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import type { HireStatus } from '../types';
import { people } from './people';
import { rates } from './rates';
import { requests } from './requests';
import { OFFICE, type OfficeHire } from './state';

/** The office's own sheet: it finds people for requests, registers those who came, and keeps the rate card. */

const TABS = {
  hires: ['Requests', requests],
  people: ['People', people],
  rates: ['Rates', rates],
} satisfies Record<string, [name: Word, draw: (office: OfficeHire) => Html]>;

type Tab = keyof typeof TABS;

/** Opens a tab with what the server knows now. An open console stays where it was scrolled. */
export async function hireTeam(tab: Tab = 'hires'): Promise<void> {
  if (!xTeamOnly()) return;
  if (!sheetBehind('office')) return openPage<OfficeHire>('team/hire', office => sheet(tab, office));
  if (!$('office')) backToSheet('office');
  try {
    const office = await api<OfficeHire>('GET', 'team/hire');
    const shown = $('office');
    if (!shown) return;
    const anew = shown.dataset.tab !== tab;
    redraw(shown, sheet(tab, office));
    if (anew) panelOf('sheet')!.scrollTop = 0;
  } catch (error) {
    tell(error);
  }
}

function sheet(tab: Tab, office: OfficeHire): Html {
  Object.assign(OFFICE, office);
  return html`<div id="office" data-tab="${tab}">${sheetHead(html`🏢 Local hire — HQ`)}<div class="seg">${(
    Object.keys(TABS) as Tab[]
  ).map(
    key =>
      html`<button aria-pressed="${String(key === tab)}" ${tap('hireTeam', key)}>${label(TABS[key][0])}</button>`,
  )}</div>${TABS[tab][1](office)}</div>`;
}

/** Moves a request on, with the person who is chosen on its card. */
export async function hireTeamSet(
  code: string,
  status: HireStatus,
  button: HTMLButtonElement,
): Promise<void> {
  const person = button.closest('li')!.querySelector('select')!;
  if (status === 'confirmed' && !person.value) {
    person.focus();
    return toast(html`Pick a person first`);
  }
  if (status === 'cancelled' && !sure(button, 'Tap again to cancel')) return;
  await sendOnce(button, async () => {
    try {
      await api('PATCH', `team/hire/${code}`, { status, worker_id: person.value });
      toast(status === 'confirmed' ? html`✅ Confirmed — SMS sent to both` : html`Saved`);
    } finally {
      // Somebody else of the team may have answered it. Whoever has left the console does not get it back.
      const office = $('office');
      if (office && stillOpen(office)) await hireTeam('hires');
    }
  });
}
