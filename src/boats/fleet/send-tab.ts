/*
 * Shows how a boat stands with the team, lists what it still lacks and sends it for checking. The
 * list comes from `missingOf` when the tab is drawn and from the server's answer when sending was
 * refused; both go through `stillNeeded`, which also stores it in `list`. The rows carry only
 * their position, and `qzwFFix` looks that up in `list`, so the stored list and the drawn one have
 * to change together.
 */
import { type Html, html } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { qzwFlag, qzwStatus } from '../../shell/panel/panel';
import { tag } from '../../shell/parts/parts';
import { k29T, serverText } from '../../shell/text/words';
import { draftOf, isBegun } from './drafts';
import { BOAT, type Field, PAPERS, PERSON } from './fields';
import { asMissing, type Missing, missingOf, type Need, type Said } from './missing';
import { boatPapersPill } from './pills';
import { change, here, openBoat, sayWhy, shows } from './state';
import type { BoatSent, OwnBoat } from './types';

/** What a boat still needs, and the way to the team. */

/** As it was last shown. */
let list: (Missing | Said)[] = [];

/**
 * Without an id only the tab is opened and no field is flagged.
 */
type Given = Pick<Field, 'tab'> & { id?: string };

/** What each is called, and where it is given. What was typed and not sent yet is named with it. */
const NEEDS: Record<Need, [text: (name: string) => string, given: Given]> = {
  jackets: [() => k29T('How many life-jackets are on board'), BOAT.lifejackets],
  photos: [() => k29T('Photos of the boat'), { tab: 2 }],
  registration: [
    () =>
      isBegun(PAPERS.boat_reg, here())
        ? k29T('The boat registration / KMA licence (photo, number and expiry) — typed but not sent yet')
        : k29T('The boat registration / KMA licence (photo, number and expiry)'),
    PAPERS.boat_reg.number,
  ],
  captain: [
    () => {
      // Reads the draft, so a captain whose name is typed but not saved is mentioned by that name
      // instead of seeming forgotten.
      const name = String(draftOf()[PERSON.name.id] ?? '');
      return name ? k29T('A captain — finish registering {1} (not saved yet)', name) : k29T('A captain');
    },
    PERSON.name,
  ],
  licence: [name => k29T('{1}’s captain licence', name), { tab: 4, id: 'fq_licence_n' }],
  id: [name => k29T('{1}’s ID', name), { tab: 4, id: 'fq_id_front_f' }],
};

export function sendTab(boat?: OwnBoat): Html {
  const { papers_note, badges, sent } = boat!;
  return html`<h2>Send for checking</h2><p class="mut">The team checks the boat licence and each captain's licence and ID, then the boat and its activities go live. You get a notification.</p><p class="fl-p">${boatPapersPill(
    boat!,
  )}${sent && tag(html`Waiting for the team`, 'gold')}</p>${papers_note && html`<p class="bad">${serverText(papers_note)}</p>`}<div id="flMiss">${stillNeeded(
    boat!,
    missingOf(boat!),
  )}</div><h3>Badges guests will see</h3><p class="fl-p">${
    badges.length ? badges.map(badge => tag(html`✓ ${serverText(badge)}`, 'good')) : html`None yet`
  }</p>`;
}

function stillNeeded(boat: OwnBoat, missing: (Missing | Said)[]): Html | false {
  // Stored even when empty, so that a position from an earlier list finds nothing.
  list = missing;
  return (
    missing.length > 0 &&
    html`<h3>Still needed <small class="mut">— tap one to go straight to it</small></h3>${missing.map(
      (one, at) =>
        html`<button class="missing-row" ${tap('qzwFFix', at)}><span>${textOf(one, boat)}</span><i aria-hidden="true">›</i></button>`,
    )}`
  );
}

/**
 * Sentences from the server are shown in its own words; the rest are worded by `NEEDS`, with an
 * empty name if the person is not in the crew.
 */
const textOf = (missing: Missing | Said, { crew }: OwnBoat): string =>
  'said' in missing
    ? serverText(missing.said)
    : NEEDS[missing.need][0](crew.find(({ id }) => id === missing.person)?.name ?? '');

/** Leads to where something is given that is missing. */
export function qzwFFix(at: number): void {
  const missing = list[at];
  if (!missing) return;
  // For a captain's missing licence this gives tab 4 and 'fq_licence_n': the tab is opened, then
  // that person, and the field is flagged last, since it belongs to that person's form. A `Said`
  // has a tab but no id.
  const { tab, id }: Given = 'said' in missing ? missing : NEEDS[missing.need][1];
  run(call('qzwFGo', tab));
  if ('person' in missing && missing.person) run(call('qzwFPerson', missing.person));
  qzwStatus('Add this, then come back to Send for checking', true);
  if (id) qzwFlag(id);
}

export async function sendForChecking(): Promise<void> {
  const place = here();
  qzwStatus('Sending…');
  try {
    const { ok, missing } = await change<BoatSent>('POST', `/boats/${place.boat}/submit`, {});
    // `change` has already taken in the new state of the fleet by now, so leaving early skips only
    // the drawing.
    if (!shows(place)) return;
    if (ok) {
      run(call('qzwFDraw'));
      return qzwStatus('Sent ✓ — the team will check the papers');
    }
    // Read after the answer, so the crew in which `asMissing` looks up names is the current one.
    const boat = openBoat()!;
    draw(
      $('flMiss'),
      html`${stillNeeded(
        boat,
        missing.map(one => asMissing(one, boat)),
      )}`,
    );
    // Position 0 refers to the list that the draw above has just stored, so this has to come after
    // it.
    qzwStatus(html`<button ${tap('qzwFFix', 0)}>A few things are still needed ›</button>`, true);
  } catch (error) {
    sayWhy(error, place);
  }
}
