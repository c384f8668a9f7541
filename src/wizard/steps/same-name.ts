/*
 * Looks for businesses and listings with the same name while a title is typed, and carries out
 * what is decided about them. qzwSameSoon waits for a pause, qzwSame asks the server and draws the
 * choices, and a tap on one of them leads to qzwPage. That stores the listing the server returns
 * and remembers its title in `settled`, so the same name is not asked about again. qzwMove is a
 * separate way to another business, by its typed address.
 */
import { webBase } from '../../places/sharing/links';
import { api } from '../../server/requests/api';
import { type Html, html, nothing } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { qzwStatus } from '../../shell/panel/panel';
import { isSure } from '../../shell/parts/ask';
import { joined } from '../../shell/text/text';
import { serverText } from '../../shell/text/words';
import { forgetDraft, keepDraft, qzwSaved } from '../queue';
import { qzwSess } from '../state';
import type { ListingDraft } from '../types';
import { act } from './act';
import { qzwRender } from './render';

/** Who lists for others learns while typing that the same name is there already, and decides where this belongs. */

interface SameName {
  businesses: { name: string; area: string; listings: number; claimed: boolean; slug: string }[];
  /** A claimed one is changed by its owner alone. */
  listings: { id: number; title: string; business: string; claimed: boolean; status: string }[];
  /** The page that it would get by itself. */
  page: { auto: boolean; slug: string };
}

/** The name about which something was decided last. */
let settled = '';
/**
 * One timer for the module, so at most one question is waiting to be asked.
 */
let timer: ReturnType<typeof setTimeout> | undefined;

/**
 * In milliseconds, counted from the last call.
 */
const PAUSE = 800;

/** Asks once the name has been typed. */
export function qzwSameSoon(title: string): void {
  // Each call drops the one before: a name typed without a pause of 800 ms leads to one question,
  // with the last title.
  clearTimeout(timer);
  timer = setTimeout(() => void qzwSame(title), PAUSE);
}

export async function qzwSame(typed: string): Promise<void> {
  const box = $('qzwSame');
  const draft = qzwSess?.it;
  const title = typed.trim();
  // `settled` is kept trimmed, so the comparison is made with the trimmed title.
  if (!box || !draft || title === settled) return;
  // Clears an older answer as well, when the title has been shortened to under three characters.
  if (title.length < 3) return draw(box, nothing);
  // A failed request counts as no answer and empties the box; the hint is an extra and must not
  // disturb the typing.
  const found = await api<SameName>(
    'GET',
    `wiz/items/${draft.id}/same?title=${encodeURIComponent(title)}`,
  ).catch(() => undefined);
  // The step may have been drawn anew during the request; an answer for a box that has left the
  // page is dropped.
  if (box.isConnected) draw(box, found ? answer(found) : nothing);
}

const pageOf = (slug: string): string => `${webBase().replace(/^https?:\/\//, '')}/${slug}`;

function answer({ businesses, listings, page }: SameName): Html {
  // Without a match there is nothing to decide, so at most the future page address is shown.
  if (!businesses.length && !listings.length)
    return page.auto ? html`<p class="mut">It gets its own page: ${pageOf(page.slug)}</p>` : nothing;
  return html`<div class="ck-e"><b>The same name is already on Marhalo Zandrel.</b>${businesses.map(
    ({ name, area, listings: count, claimed, slug }) =>
      html`<p>Business: ${joined(name, area)} · ${html`${count} [listing|listings]`}${
        claimed && html` · claimed`
      }</p>${decide('use', slug, html`Put it under this business`)}`,
  )}${listings.map(
    ({ id, title, business, claimed, status }) =>
      html`<p>Listing: ${joined(title, business, serverText(status))}${claimed && html` · claimed`}</p>${
        !claimed && decide('replace', id, html`Replace it with this`)
      }`,
  )}${decide('new', '', html`Keep both — add this as new`)}</div>`;
}

type Mode = 'use' | 'replace' | 'new';

/**
 * `which` depends on the mode: a business slug for 'use', a listing id for 'replace', and an empty
 * string for 'new', where it is not sent.
 */
const decide = (mode: Mode, which: string | number, words: Html): Html =>
  html`<button class="btn" ${tap('qzwPage', mode, which, self)}>${words}</button>`;

const DECIDED: Record<Mode, (item: ListingDraft) => Html> = {
  use: ({ business }) => html`✓ Under ${business.slug}`,
  replace: () => html`✓ You are now editing the existing listing`,
  new: ({ business }) => html`✓ Added as new — its own page: ${pageOf(business.slug)}`,
};

/** Files the listing under a business, puts it in the place of another listing, or keeps both. */
export async function qzwPage(mode: Mode, which: string | number, button: HTMLElement): Promise<void> {
  await act(button, async draft => {
    // Nothing is decided for a draft that could not be saved, since the request below carries no
    // typed answers, just the draft's id and the choice.
    if (!(await qzwSaved(draft))) return;
    if (
      mode === 'replace' &&
      !(await isSure(
        html`Replace that listing with what you typed here? Its bookings, reviews and link stay; this draft goes.`,
        { yes: html`Replace it` },
      ))
    )
      return;
    // 'replace' with 41 sends { mode: 'replace', item_id: 41 }; 'new' sends the mode alone.
    const chosen = { use: { slug: which }, replace: { item_id: which }, new: {} }[mode];
    const { item } = await api<{ item: ListingDraft }>('POST', `wiz/items/${draft.id}/page`, {
      mode,
      ...chosen,
    });
    const now = keepDraft(item);
    // After a replacement the kept listing can be another object than the draft that was open; the
    // old one is then forgotten.
    if (now !== draft) forgetDraft(draft);
    // Set before the check below, so the decision counts even if another listing has been opened
    // since.
    settled = item.title.trim();
    if (qzwSess?.it !== draft) return;
    qzwSess.it = now;
    qzwRender();
    // Must follow qzwRender, which draws the whole body anew and would wipe out a message put
    // there earlier.
    draw($('qzwSame'), html`<p class="good">${DECIDED[mode](item)}</p>`);
    qzwStatus('Saved ✓');
  });
}

/** The slug in a business's address, however much of the address was typed. */
const slugIn = (typed: string): string =>
  typed
    .trim()
    .replace(/^(https?:\/\/[^/]*|[^/]*\.[^/]*)\//i, '')
    .replace(/\/.*/, '');

/** Moves the listing to another business. */
export async function qzwMove(button: HTMLElement): Promise<void> {
  // Both a bare slug and a full address will do: an address ending in /fort-lane-house/rooms first
  // loses everything up to the host's slash, then “/rooms”, and leaves fort-lane-house. An address
  // with nothing after the host gives an empty string and stops below.
  const to = slugIn($<HTMLInputElement>('qzwMoveT')!.value);
  if (!to) return qzwStatus('Type the business address', true);
  await act(button, async draft => {
    const { item, provider } = await api<{ item: ListingDraft; provider: string }>(
      'POST',
      `wiz/items/${draft.id}/move`,
      { to },
    );
    // Kept before the check, so the move is recorded even when another listing is open by now;
    // only the redraw and the message are left out then.
    keepDraft(item);
    if (qzwSess?.it !== draft) return;
    qzwRender();
    qzwStatus(html`Moved to ${provider} ✓`);
  });
}

/** On whose page it stands, with the way to another one. */
export const moveBox = ({ business }: ListingDraft): Html =>
  html`<details class="qzw-move"><summary>Business page: <b>${pageOf(business.slug)}</b> · change</summary><p class="qzw-own"><input id="qzwMoveT" aria-label="Business page" autocapitalize="none" placeholder="another business address, e.g. fort-lane-house"><button class="btn" ${tap(
    'qzwMove',
    self,
  )}>Move</button></p></details>`;
