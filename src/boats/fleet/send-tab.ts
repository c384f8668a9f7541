import { type Html, html } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { qzwFlag, qzwPill, qzwStatus } from '../../shell/panel/panel';
import { serverText } from '../../shell/text/words';
import { draftOf, memoryOf } from './drafts';
import { asKnown, type Missing, missingOf } from './missing';
import { papersPill } from './pills';
import { change, here, openBoat, sayWhy, shows } from './state';
import type { BoatSent, OwnBoat } from './types';

/** What a boat still needs, and the way to the team. */

/** As it was last shown. */
let list: Missing[] = [];

const known = (boat: OwnBoat): Missing[] => missingOf(boat, draftOf(), memoryOf().files);

export function sendTab(boat?: OwnBoat): Html {
  const { papers, papers_note, badges, sent } = boat!;
  return html`<h2>Send for checking</h2><p class="mut">The team checks the boat licence and each captain's licence and ID, then the boat and its activities go live. You get a notification.</p><p class="fl-p">${papersPill(
    papers,
  )}${sent && qzwPill(html`Waiting for the team`, 'wait')}</p>${papers_note && html`<p class="bad">${serverText(papers_note)}</p>`}<div id="flMiss">${stillNeeded(
    known(boat!),
  )}</div><h3>Badges guests will see</h3><p class="fl-p">${
    badges.length ? badges.map(badge => qzwPill(html`✓ ${serverText(badge)}`, 'good')) : html`None yet`
  }</p>`;
}

function stillNeeded(missing: Missing[]): Html | false {
  list = missing;
  return (
    missing.length > 0 &&
    html`<h3>Still needed <small class="mut">— tap one to go straight to it</small></h3>${missing.map(
      ({ text }, at) =>
        html`<button class="missing-row" ${tap('qzwFFix', at)}><span>${text}</span><i aria-hidden="true">›</i></button>`,
    )}`
  );
}

/** Leads to where something is given that is missing. */
export function qzwFFix(at: number): void {
  const missing = list[at];
  if (!missing) return;
  run(call('qzwFGo', missing.tab));
  if (missing.person) run(call('qzwFPerson', missing.person));
  qzwStatus('Add this, then come back to Send for checking', true);
  if (missing.field) qzwFlag(missing.field);
}

export async function sendForChecking(): Promise<void> {
  const place = here();
  qzwStatus('Sending…');
  try {
    const { ok, missing } = await change<BoatSent>('POST', `/boats/${place.boat}/submit`, {});
    if (!shows(place)) return;
    if (ok) {
      run(call('qzwFDraw'));
      return qzwStatus('Sent ✓ — the team will check the papers');
    }
    draw($('flMiss'), html`${stillNeeded(asKnown(missing, known(openBoat()!)))}`);
    qzwStatus(html`<button ${tap('qzwFFix', 0)}>A few things are still needed ›</button>`, true);
  } catch (error) {
    sayWhy(error, place);
  }
}
