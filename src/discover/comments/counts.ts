import { likedStore, type SocialCounts, V31, v31N, viewsMark } from '../../places/card/social';
import { ratedAs } from '../../places/card/stars';
import { signal } from '../../server/link/offline-banner';
import { api } from '../../server/requests/api';
import { noNetwork } from '../../server/requests/failure';
import { outbox } from '../../server/requests/outbox';
import { v310Flush } from '../../server/requests/resend';
import { SV } from '../../server/state';
import type { Liked } from '../../server/types';
import { now, wait } from '../../shell/clock';
import { guard } from '../../shell/fault';
import { IGI } from '../../shell/icons/igi';
import { html } from '../../shell/markup';
import { k22Tick } from '../../shell/motion';
import { draw } from '../../shell/page';
import { toast } from '../../shell/toast';

/** Likes, comments and views of everything that can be looked at. */

/** The server gives this many keys at a time. */
const AT_ONCE = 50;

/** The counts of a key; none yet counts as zero. */
export const countsOf = (key: string): SocialCounts =>
  V31.soc[key] ?? { likes: 0, comments: 0, views: 0, liked: V31.liked[key] ?? false };

/** Changes some of them; from then on the key counts as known. */
export function setCounts(key: string, change: Partial<SocialCounts>): void {
  V31.soc[key] = { ...countsOf(key), ...change };
}

/** How a thing is rated: its own record says it; what has none is rated where its likes are counted. */
export const starsOf = (key: string): number | undefined =>
  ratedAs(key).rating ?? (V31.soc[key] as (SocialCounts & { stars?: number }) | undefined)?.stars;

/** Loads the counts of keys that were not asked for in this run. */
export async function loadCounts(keys: readonly string[]): Promise<void> {
  const missing = [...new Set(keys)].filter(key => !V31.soc[key]);
  for (const key of missing) setCounts(key, {});
  try {
    for (let at = 0; at < missing.length; at += AT_ONCE) take(await read(missing.slice(at, at + AT_ONCE)));
  } catch {
    // The zeros stay.
  }
}

/** Without signal it asks again as soon as there is some. */
async function read(keys: readonly string[]): Promise<Record<string, SocialCounts>> {
  while (!SV.on) await signal();
  // Likes that wait on the phone go first, so that the answer counts them.
  if (outbox().length) await v310Flush();
  try {
    return await api('GET', `social?k=${encodeURIComponent(keys.join(','))}`);
  } catch (error) {
    if (!noNetwork(error)) throw error;
    await signal();
    return read(keys);
  }
}

/** The likes that the server knows are kept on the phone: they still show without a signal. */
function take(answer: Record<string, SocialCounts>): void {
  let news = false;
  for (const [key, counts] of Object.entries(answer)) {
    const liked = SV.user ? counts.liked : countsOf(key).liked;
    setCounts(key, { ...counts, liked });
    if (liked === (V31.liked[key] ?? false)) continue;
    V31.liked[key] = liked;
    news = true;
  }
  if (news) likedStore.set(V31.liked);
}

/** Things that the lists show; pictures and stories are asked for by their own screens. */
const LISTED = /^(item:\d+$|vendor:|place:)/;

/** So many are painted in one turn: the page may be scrolling. */
const TURN = 6;

/** Loads the counts of what a list shows and paints them. */
export async function v31Soc(keys: readonly string[]): Promise<void> {
  const unknown = keys.filter(key => LISTED.test(key) && !V31.soc[key]);
  if (!unknown.length) return;
  await loadCounts(unknown);
  for (const [at, key] of unknown.entries()) {
    v31Paint(key);
    if (at % TURN === TURN - 1) await wait(0);
  }
}

/** Repaints every like button and comment count of a key. */
export function v31Paint(key: string): void {
  const { likes, liked, comments } = countsOf(key);
  const name = CSS.escape(key);
  for (const mark of document.querySelectorAll(`[data-lk="${name}"]`)) {
    // The mark may be a part of its button.
    const button = mark.closest('button') ?? mark;
    const count = mark.querySelector('span');
    if (count && button.getAttribute('aria-pressed') === String(liked)) count.textContent = v31N(likes);
    else draw(mark, html`${IGI.heart(liked)}<span>${v31N(likes)}</span>`);
    button.setAttribute('aria-pressed', String(liked));
  }
  for (const count of document.querySelectorAll(`[data-ck="${name}"] [data-count]`))
    count.textContent = v31N(comments);
  for (const views of document.querySelectorAll(`[data-vk="${name}"]`)) draw(views, viewsMark(key));
}

/** Likes a thing, or takes the like back; `wanted` says which. */
export async function v31Like(key: string, _button?: HTMLElement, wanted?: boolean): Promise<void> {
  const before = countsOf(key);
  const on = wanted ?? !before.liked;
  if (on === before.liked) return;
  k22Tick();
  setCounts(key, { liked: on, likes: Math.max(0, before.likes + (on ? 1 : -1)) });
  const first = on && !Object.keys(V31.liked).length;
  V31.liked[key] = on;
  likedStore.set(V31.liked);
  v31Paint(key);
  // A heart praises; who means to find the thing again learns how.
  if (first) toast(html`Liked. To find it again, save it too.`, 5000);
  if (!SV.user) return first ? undefined : toast(html`Sign in so your likes count`);
  const { likes } = await api<Partial<Liked>>('POST', 'like', { k: key, on }).catch(() => ({
    likes: undefined,
  }));
  // A like that waits for a signal has no count yet, and one that was changed again has an old one.
  if (likes === undefined || countsOf(key).liked !== on) return;
  setCounts(key, { likes });
  v31Paint(key);
}

// ---- views ----

const AGAIN = 3_600_000;
const TOGETHER = 2500;
const SEEN = 'qz31-seen';

/** When each thing was last counted; lasts as long as the app stays open. */
const seen: Record<string, number> =
  guard('seen', () => JSON.parse(sessionStorage.getItem(SEEN) ?? '{}') as Record<string, number>) ?? {};
const waiting = new Set<string>();
let sending: ReturnType<typeof setTimeout> | undefined;

/** Counts a view: once an hour for each thing, several together. */
export function v31View(key: string): void {
  if (now() - (seen[key] ?? 0) < AGAIN) return;
  seen[key] = now();
  guard('seen', () => sessionStorage.setItem(SEEN, JSON.stringify(seen)));
  waiting.add(key);
  clearTimeout(sending);
  sending = setTimeout(sendViews, TOGETHER);
}

function sendViews(): void {
  const k = [...waiting];
  waiting.clear();
  if (SV.on && k.length) api('POST', 'views', { k }).catch(() => {});
}
