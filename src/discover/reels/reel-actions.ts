import { businessTap } from '../../places/card/card-taps';
import { v31K } from '../../places/card/social';
import { isProduct } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { planSite } from '../../places/heritage/plan';
import { V336 } from '../../places/heritage/state';
import { V9_P } from '../../places/pop/areas';
import type { FeedEntry } from '../../places/types';
import { isPicked } from '../../places/visit';
import { v9Team } from '../../server/account/rights';
import { openExt } from '../../server/link/outside';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { send } from '../../server/usage/tell-team';
import { type Html, html, label } from '../../shell/markup';
import { type Action, call, run, tap } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, isOpen, openSheet } from '../../shell/sheets/sheets';
import { k29T } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { goOnFromHere } from '../../shell/views/go-on';
import type { Word } from '../../words';
import { v336Geo } from '../feed/slides';
import { profile } from '../saved/profile';
import { V36 } from '../state';
import type { ReelEntry } from '../types';
import { v36Build } from './reel-groups';
import { PICKED_AS, planWord } from './reel-page';
import { openEntry, v30RClose, v36Reels } from './reels';

/** What the buttons of a reel do. Each gets the reel's place in the list. */

const close = call('v30RClose');

export function v336Prof(k: number): void {
  const entry = V36.flat[k];
  // The page of a product lies over its reel.
  if (entry?.t === 'item' && !isProduct(v30Item(entry.id))) return void goOnFromHere(profile(entry));
  // A business page takes the reels away itself, and gives them back.
  if (entry) run(entry.t === 'place' ? [close, profile(entry)] : profile(entry));
}

/** Books a listing, with its page under the booking. */
export const reelBook = (id: string): void | Promise<void> =>
  goOnFromHere(call('xPlace', 'item', id), call('v42Book', id));

/** Plays a thing out of a list; what has no reel shows its page. */
export function v30Reels(list: readonly FeedEntry[], index: number): void {
  const entry = list[index];
  if (!entry) return toast(html`Nothing to show here yet`);
  const { expKey, expArea = '', expN = 0 } = entry;
  const boats = expKey !== undefined && expN > 1 && call('v331Exp', expKey, expArea);
  if (boats) return void run(boats);
  if (openEntry(entry)) return;
  // Its page stands on the map, from where back leads to the list, or opens over everything.
  const page = profile(entry);
  void (entry.t === 'item' ? goOnFromHere(page) : run(page));
}

/** Plays a thing by its kind and id; false when it has no reel. */
export function v336View(t: FeedEntry['t'], id: string): boolean {
  const plays = openEntry({ t, id });
  if (plays && isOpen('sheet')) closeSheet();
  return plays;
}

/** The heritage of the town, from its first place on. */
export function v336Tour(): void {
  const at = v36Build().findIndex(({ c }) => c === 'heritage');
  if (at < 0) return toast(html`Nothing to show here yet`);
  v36Reels(at);
  if (isOpen('sheet')) closeSheet();
}

/** The way there: on foot, or by boat. */
export function v336Go(k: number): void {
  const entry = V36.flat[k];
  if (!entry) return;
  const { xy, walk, place } = v336Geo(entry);
  v30RClose();
  if (place?.her && !walk) return void run(call('v335Trip', [place.her], true));
  run(
    xy
      ? [
          call('go', 'ramani'),
          call('xRoute', Number(xy[0].toFixed(2)), Number(xy[1].toFixed(2)), entry.title),
        ]
      : call('openBoat'),
  );
}

// ---- the plan ----

function paintPlan(button: HTMLElement, on: boolean): void {
  button.setAttribute('aria-pressed', String(on));
  draw(button.querySelector('span'), html`${label(planWord(on))}`);
}

/** Asks for the day: what is planned stands in My days, from wherever it was picked. */
export async function v336Plan(k: number, button: HTMLElement): Promise<void> {
  const entry = V36.flat[k];
  if (!entry) return;
  const { t, id, title } = entry;
  const site = t === 'place' && V9_P[id]?.her;
  if (site) return planHeritage(site, entry, button);
  void run(call('askDay', PICKED_AS[t], id, title, call('reelPlanned', k)));
}

/** Its button says whether it stands on a day now. */
export function reelPlanned(k: number): void {
  const [entry, button] = [V36.flat[k], document.querySelector<HTMLElement>(`[data-plan="${k}"]`)];
  if (entry && button) paintPlan(button, isPicked(PICKED_AS[entry.t], entry.id));
}

async function planHeritage(site: string, entry: ReelEntry, button: HTMLElement): Promise<void> {
  if (!SV.user) {
    toast(html`Sign in to keep a plan`);
    return void run([close, call('openAccount', 'in')]);
  }
  try {
    paintPlan(button, await planSite(site, entry.title, !V336.plan[v31K(entry)]));
  } catch (error) {
    tell(error, toast, html`Could not save`);
  }
}

export async function v336Give(site: string): Promise<void> {
  const { donate } = await api<{ donate?: { url?: string } }>('GET', `heritage-sites/${site}`).catch(() => ({
    donate: undefined,
  }));
  if (donate?.url) openExt(donate.url);
  else toast(html`Giving is not set up for this place yet`);
}

// ---- more ----

const row = (name: Word | Html, ...actions: Action[]): Html =>
  html`<button class="x-row ${name === 'Report' && 'bad'}" ${tap(call('closeSheet'), ...actions)}><span class="x-row-t"><b>${label(name)}</b></span></button>`;

function rows(entry: ReelEntry): (Html | false | undefined)[] {
  const { t, id, title } = entry;
  const { item, shop, place } = v336Geo(entry);
  const who = item?.shop ?? shop;
  const team = v9Team();
  return [
    row('Share', call('v31Share', t, id, title)),
    item?.shop && row(html`Go to ${item.shop.name}`, businessTap(item.shop.slug)),
    who &&
      row(html`💬 Message ${who.name}`, close, call('chatStart', who.slug, who.name.replaceAll("'", ''))),
    row(
      '✨ Ask Yavo about it',
      close,
      call('xYavo', k29T('Tell me about {1}', title), false, 'about', `${t}:${id}`),
    ),
    row('Not interested', call('hideEntry', t, id)),
    item?.srvId !== undefined && row('Report', call('reportReel', item.srvId)),
    team && item?.srvId !== undefined && row('🏷 Tags (team)', call('v30TagEdit', item.srvId)),
    team && place?.her !== undefined && row('📷 Add photos and stories (team)', call('howToAddTourPhotos')),
    row('Cancel'),
  ];
}

export function v336More(k: number): void {
  const entry = V36.flat[k];
  if (entry) openSheet(html`${sheetHead(entry.title)}<div class="x-card">${rows(entry)}</div>`);
}

export async function reportReel(id: number): Promise<void> {
  const report = { kind: 'item', id, reason: 'Reported from the viewer' };
  await send('report', report, html`Thanks, our team will look`).catch(tell);
}

export const howToAddTourPhotos = (): void =>
  toast(html`Admin → Heritage → Guided tour: add photos and their stories`);
