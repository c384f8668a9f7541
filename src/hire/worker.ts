/*
 * Builds the sheet of one worker from a WorkerPage, which read gathers from three requests. The
 * sheet is a list of named blocks made by workerBlocks, a hook point to which other features can
 * add. Leafing and the way back depend on V4H, which holds the service shown last and its people.
 * hireWorker opens a person, at once with what is known when leafing, and workerAgain then
 * replaces the sheet with the full answer.
 */
import './hire.css';
import { photoRow } from '../places/lightbox/photo-row';
import { meIsTeam } from '../server/account/rights';
import { api } from '../server/requests/api';
import { openPage } from '../server/requests/open-page';
import { tell } from '../server/requests/send-form';
import { trBtn } from '../server/translate-button';
import type { Block } from '../shell/explore/explore-sheet';
import { hookPoint } from '../shell/hooks';
import { type Html, html, label } from '../shell/markup';
import { on, self, tap } from '../shell/operations-table';
import { $, redraw } from '../shell/page';
import { fact, facts, sheetHead, tag, tags } from '../shell/parts/parts';
import { sheetAgain } from '../shell/sheets/sheet-stack';
import { isOpen } from '../shell/sheets/sheets';
import { wholeList } from '../shell/text/words';
import { CHECKS } from './checks';
import { face, starsText } from './service';
import { LC, lcServices, nameOf } from './services';
import { V4H } from './state';
import type { HireService, HireWorker, WorkerMedia } from './types';

/** One person: what they do, what the office has checked, and how to ask for them. */

export interface WorkerPage {
  worker: HireWorker;
  /**
   * Needed to turn service ids into names and an emoji. It may be empty, and then the ids
   * themselves are shown.
   */
  services: HireService[];
  /** None when it could not be read. */
  media?: WorkerMedia;
}

/** Those among whom one leafs: all of the service that was shown last. */
const neighbours = (): HireWorker[] => V4H.ws[V4H.svc]?.people ?? [];

/** What one was looking for when one found this person, else what they mainly do. */
const soughtFor = ({ id, service }: HireWorker): string =>
  neighbours().some(one => one.id === id) ? V4H.svc : service;

/**
 * A missing neighbour gives a disabled button instead of none. The data-leaf value of -1 or 1
 * tells the direction in the markup.
 */
const leaf = (to: HireWorker | undefined, dir: -1 | 1): Html =>
  html`<button class="x-ib" data-leaf="${dir}" aria-label="${dir < 0 ? html`Person before` : html`Next person`}" ${
    to ? tap('hireWorker', to.id) : 'disabled'
  }>${dir < 0 ? '‹' : '›'}</button>`;

function leaves({ id }: HireWorker): Html | false {
  const all = neighbours();
  // For the third of five people the index is 2, the buttons lead to indexes 1 and 3, and the text
  // says "3 of 5". At either end the index falls outside the list, which gives undefined and so a
  // disabled button.
  const at = all.findIndex(one => one.id === id);
  // Somebody who was not found through the service shown last has no neighbours, and one person
  // alone has nobody to leaf to.
  if (at < 0 || all.length < 2) return false;
  return html`<nav class="hi-n">${leaf(all[at - 1], -1)}<span>${at + 1} of ${all.length} · swipe</span>${leaf(all[at + 1], 1)}</nav>`;
}

function head({ worker, services }: WorkerPage): Html {
  const { name, service, also, hq_no, person_id } = worker;
  const named = (id: string): string => {
    // A service that is not in the list keeps its id as its name, so the line is never left blank.
    const known = services.find(one => one.id === id);
    return known ? nameOf(known) : id;
  };
  // Goes by the main service, even when the person was found under another one.
  const emoji = services.find(({ id }) => id === service)?.emoji ?? '🧑';
  return html`${sheetHead(name, {
    picture: face(worker, emoji),
    sub: html`${named(service)}${also.length > 0 && html` · also ${also.map(named).join(', ')}`}`,
  })}${tags(
    tag(html`✔ Registered at Marhalo Zandrel HQ · ${hq_no}`, 'good'),
    worker.available_now && tag(html`● Free now`, 'good'),
    worker.stars && tag(starsText(worker)!, 'gold'),
  )}${
    person_id != null &&
    html`<button class="btn wide" ${tap('v328WorkPage', person_id)}>See the full profile · photos &amp; checks</button>`
  }`;
}

/**
 * Videos come before photos in the row.
 */
const gallery = ({ videos, gallery: photos }: WorkerMedia): Html | false => photoRow([...videos, ...photos]);

/**
 * Only missing years become a dash, while 0 is shown as a number. An empty bio takes its translate
 * button away with it, and a check without an entry in CHECKS is shown by its own key.
 */
function profile({ bio, years, languages, area, jobs, checks }: HireWorker): Html {
  return html`${bio && html`<div data-tr><p class="x-text tr-src">${bio}</p>${trBtn()}</div>`}${facts(
    fact('Experience', years == null ? '—' : html`${years} [year|years]`),
    fact('Languages', wholeList(languages) || '—'),
    fact('Area', area || html`Zandrel`),
    fact('Jobs through Marhalo Zandrel', jobs),
  )}${tags(checks.map(check => tag(html`✔ ${label(CHECKS[check] ?? check)}`)))}`;
}

/**
 * The request form gets the service that was looked for, not always the main one: a cook found
 * among babysitters is asked for as a babysitter.
 */
const asking = (worker: HireWorker): Html => {
  // Only the part of the name before the first space is used in the button and the sentence.
  const [first = ''] = worker.name.split(' ');
  return html`<div class="ct-f"><button class="btn gold wide" ${tap('hireForm', soughtFor(worker), worker.id)}>Ask for ${first}</button><p class="mut">HQ confirms the day with ${first} and then sends you the phone number.</p></div>`;
};

const teamMedia = ({ id }: HireWorker): Html =>
  html`<label class="btn wide file-p">📷 Add photos / videos (team)<input type="file" accept="image/*,video/*" multiple ${on(
    'change',
    'v4Media',
    id,
    self,
  )}></label>`;

/** The parts of the sheet; features put theirs between them. */
export const workerBlocks = hookPoint(
  'workerBlocks',
  (page: WorkerPage): Block[] => [
    { name: 'leaves', markup: html`${leaves(page.worker)}` },
    { name: 'head', markup: head(page) },
    { name: 'gallery', markup: html`${page.media && gallery(page.media)}` },
    { name: 'profile', markup: profile(page.worker) },
    { name: 'team media', markup: html`${page.media && meIsTeam() && teamMedia(page.worker)}` },
    { name: 'asking', markup: asking(page.worker) },
  ],
  ['sample person'],
);

/**
 * Two marks here are relied on elsewhere: workerAgain finds the sheet by its "hw-" id, and
 * onScreen by the class "hi-w".
 */
const sheet = (page: WorkerPage): Html =>
  html`<div id="hw-${page.worker.id}" class="hi-w" data-leaves><button class="link" ${tap(
    'hireService',
    soughtFor(page.worker),
  )}>‹ Back</button>${workerBlocks(page).map(({ markup }) => markup)}</div>`;

/**
 * The worker and the services are required, and if either fails the whole read fails. Photos and
 * videos are not: their failure leaves media undefined, and the blocks that need it stay empty.
 */
async function read(id: number): Promise<WorkerPage> {
  const [worker, { services }, media] = await Promise.all([
    api<HireWorker>('GET', `hire/workers/${id}`),
    lcServices(),
    api<WorkerMedia>('GET', `hire/workers/${id}/media`).catch(() => undefined),
  ]);
  return { worker, services, media };
}

/**
 * The sheet can be open with something else in it, so its content is asked for too.
 */
const onScreen = (): boolean => isOpen('sheet') && document.querySelector('#sheetInner .hi-w') !== null;

/** Opens a person. From their neighbour one comes to them at once; what only the server knows follows. */
export async function hireWorker(id: number): Promise<void> {
  const worker = neighbours().find(one => one.id === id);
  // Without a known neighbour or an open person there is nothing to draw yet, so the page is
  // opened by way of the full read.
  if (!worker || !onScreen()) return openPage(() => read(id), sheet);
  // Drawn without media, and with services only if they were loaded before, so the gallery and the
  // team's upload button come with the second drawing.
  sheetAgain(sheet({ worker, services: LC.svc?.services ?? [] }));
  await workerAgain(id);
}

/** Draws the open person anew, when it is still this one. */
export async function workerAgain(id: number): Promise<void> {
  try {
    const page = await read(id);
    // Looked up after the read, not before: whoever has leafed on meanwhile has another id on the
    // screen, and the late answer is dropped.
    const open = $(`hw-${id}`);
    if (open) redraw(open, sheet(page));
  } catch (error) {
    // The sheet stays as it was when the read fails, so a person drawn from the list remains
    // readable.
    tell(error);
  }
}
