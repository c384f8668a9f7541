import { paperForm, paperState, sendPaper } from '../../server/papers/paper-form';
import { type Html, html, label } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { typed } from '../../shell/parts/form';
import { serverText } from '../../shell/text/words';
import type { Word } from '../../words';
import { forget, isBegun } from './drafts';
import { PAPERS } from './fields';
import { isWhole } from './inputs';
import { boatWith, fleetPath, here, openBoat, type Place, shows, taken } from './state';
import type { FleetNow, FleetPaper, OwnBoat } from './types';

/** The papers of a boat, which the team has to see before guests see the boat. */

type Kind = keyof typeof PAPERS;

const KINDS: Record<Kind, [title: Word, help: Word]> = {
  boat_reg: [
    'Boat registration / KMA licence *',
    'From the Kenya Maritime Authority. You get a reminder 30 and 7 days before it runs out.',
  ],
  insurance: ['Insurance (passengers)', 'Shows the ✓ Insured badge.'],
};

/** The form of a paper; its fields begin with the same letters. */
const formId = (kind: Kind): string => `fd_${kind}`;

const kinds = Object.keys(KINDS) as Kind[];

export const papersTab = (boat?: OwnBoat): Html =>
  html`<h2>Papers</h2><p class="mut">Guests only see the boat once the team has checked these. They are kept private, outside the website — only you and the Marhalo Zandrel team can open them.</p>${kinds.map(
    kind => paperOfBoat(boat!, kind),
  )}`;

function paperOfBoat({ docs }: OwnBoat, kind: Kind): Html {
  const [title, help] = KINDS[kind];
  const doc = docs.find(one => one.kind === kind);
  return paperBox(formId(kind), label(title), doc, {
    help: label(help),
    form: paperForm(formId(kind), on('submit', 'qzwFDoc', kind, self), {
      number: doc?.number,
      expires: doc?.expires,
      ends: kind === 'boat_reg' ? 'must' : 'may',
      bare: kind !== 'boat_reg' || doc !== undefined,
    }),
  });
}

/** A paper: how it stands, what the team wrote about it, and the way to send it. */
export const paperBox = (
  id: string,
  title: Html,
  doc: FleetPaper | undefined,
  { help, form }: { help?: Html; form: Html },
): Html =>
  html`<section id="${id}_box" class="x-box"><h3>${title} ${paperState(doc ?? null)}</h3>${
    doc?.note && html`<p class="bad">${serverText(doc.note)}</p>`
  }${help && html`<p class="mut">${help}</p>`}${form}</section>`;

/** Sends one paper; what was typed for the other stays. */
export async function qzwFDoc(kind: Kind, form: HTMLFormElement): Promise<boolean> {
  const place = here();
  const isFirst = !openBoat()!.docs.some(doc => doc.kind === kind);
  if (isFirst && !isWhole(PAPERS[kind], { number: typed(form, 'number') })) return false;
  const now = await sendPaper<FleetNow>(form, fleetPath(`/boats/${place.boat}/docs`), kind);
  if (!now) return false;
  taken(now, place.fleet);
  forget(PAPERS[kind], place);
  if (shows(place)) redraw($(`${formId(kind)}_box`), paperOfBoat(boatWith(place.boat)!, kind));
  return true;
}

/** Sends each paper for which something was typed or chosen. */
export async function sendTypedPapers(place: Place): Promise<boolean> {
  for (const kind of kinds) {
    const form = $<HTMLFormElement>(formId(kind));
    if (form && isBegun(PAPERS[kind], place) && !(await qzwFDoc(kind, form))) return false;
  }
  return true;
}
