import { type Html, html } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { STU } from './state';

/** Leads to what the team checks about the business. */
export const stuChecks = (): Html =>
  html`<h3>Licences &amp; checks</h3><p>The same rule for everyone: your ID, how the team checks who you are (in person, video call, a woman officer, or a sworn affidavit), and the licences your work needs. Checked licences show as badges on your page. Hospitals, clinics, pharmacies, vets and labs set themselves up here too.</p><button class="btn gold wide" ${tap(
    call('closeSheet'),
    call('qzwPapers', STU.p!.slug),
  )}>Open licences &amp; checks</button>`;
