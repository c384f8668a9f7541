import { signal } from '../../server/link/offline-banner';
import { v319Reconnect } from '../../server/link/reconnect';
import { api } from '../../server/requests/api';
import { noNetwork } from '../../server/requests/failure';
import { outbox } from '../../server/requests/outbox';
import { v310Flush } from '../../server/requests/resend';
import { SV } from '../../server/state';
import { whenNear } from '../../shell/ahead';
import { type Html, html } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { $, clear, draw } from '../../shell/page';
import { K27 } from '../circles/state';
import { K30, k30Find } from '../state';
import type { CommunityPost, Feed } from '../types';
import { why } from '../why';
import { k30Draw } from './list';

/** Reads the town's page, fifty posts at a time. */

const PAGE = 50;

/** Only the newest load counts: what an older one brings belongs to another choice. */
let newest = 0;
let loading = false;

/** Loads the first page, or the next one. A first page always loads; a next one waits until nothing else does. */
export async function k30Load(first: boolean): Promise<void> {
  if (!SV.on) {
    draw($('k30feed'), html`<p class="k30ld off">${needsInternet()}</p>`);
    // With the link the page is drawn again.
    return void v319Reconnect();
  }
  if (loading && !first) return;
  const mine = ++newest;
  loading = true;
  try {
    // Reactions that wait on the phone go first, so that the answer counts them.
    if (outbox().length) await v310Flush();
    const [feed, linked] = await Promise.all([
      api<Feed>('GET', pathOf(first)),
      first && K30.linked ? linkedPost() : undefined,
    ]);
    if (mine === newest) await take(first, feed, linked);
    if (mine === newest) k30Sent();
  } catch (error) {
    if (mine === newest) failed(first, error);
  }
  if (mine === newest) loading = false;
}

function pathOf(first: boolean): string {
  const query = new URLSearchParams();
  const last = K30.list.at(-1);
  if (!first && last) query.set('before', String(last.id));
  if (K27.cf) return `circles/${K27.cf}/posts?${query}`;
  if (K30.sec) query.set('sec', K30.sec);
  if (K30.area) query.set('area', K30.area);
  return `community?${query}`;
}

/** What a link names; the feed does without it when it cannot be had. */
const linkedPost = (): Promise<CommunityPost | undefined> =>
  api<Feed>('GET', `community?id=${K30.linked}`).then(
    ({ posts }) => {
      if (!posts[0]) {
        K30.linked = 0;
        run(call('linkGone'));
      }
      return posts[0];
    },
    () => undefined,
  );

async function take(
  first: boolean,
  { posts = [], team = false }: Partial<Feed>,
  linked?: CommunityPost,
): Promise<void> {
  K30.team = team;
  K30.more = posts.length >= PAGE;
  const from = first ? 0 : K30.list.length;
  if (first) K30.list = linked ? [linked, ...posts.filter(({ id }) => id !== linked.id)] : posts;
  else K30.list.push(...posts.filter(({ id }) => !k30Find(id)));
  const drawn = k30Draw(from);
  if (linked) $(`cmp${linked.id}`)?.scrollIntoView();
  if (first && $('k30team') && K30.team) void run(call('k30TeamBar'));
  await drawn;
}

/** Says what went wrong, and tries again when somebody asks for it or the signal is back. */
function failed(first: boolean, error: unknown): void {
  const [place, text, again] = first
    ? [$('k30feed'), why(error, needsInternet()), call('k30Load', true)]
    : [$('k30end'), html`The next posts did not arrive`, call('k30Sent')];
  draw(
    place,
    html`<div class="k30ld"><p>${text}</p><button class="btn" ${tap(again)}>Try again</button></div>`,
  );
  const mine = newest;
  if (noNetwork(error)) void signal().then(() => mine === newest && run(again));
}

const needsInternet = (): Html => html`The community needs the internet. Connect to see and share posts.`;

/** The next page loads when the end of the list is so near, px. */
const NEAR = 600;
let watcher: IntersectionObserver | undefined;

/** Watches for the end of the list, while there is more. */
export function k30Sent(): void {
  watcher?.disconnect();
  const end = $('k30end');
  if (!end) return;
  if (!K30.more) return clear(end);
  draw(end, html`<p class="k30ld">Loading more…</p>`);
  watcher = whenNear($('v-jamii'), NEAR, () => void k30Load(false));
  watcher.observe(end);
}

/** A post was changed or taken away: the feed shows it when it is open. */
export function loadPosts(): void {
  if ($('k30feed')) void k30Load(true);
}
