/*
 * Publishes the open draft in two stages: changes still held are saved first, and only then is the
 * server asked to publish. A failed save leads to the step with the refused answer; otherwise the
 * server's reply is kept and the last step is shown with the outcome. Both paths leave the open
 * step alone if another listing has been opened meanwhile.
 */
import { api } from '../../server/requests/api';
import { html, label } from '../../shell/markup';
import { $, draw } from '../../shell/page';
import { qzwStatus } from '../../shell/panel/panel';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { keepDraft, saveHeld } from '../queue';
import { qzwSess } from '../state';
import type { DraftCheck, ListingDraft } from '../types';
import { failed } from './act';
import { lacksOf } from './lacks';
import { qzwRender, qzwTabs, sureOfHeld } from './render';
import { LAST } from './step-view';

/** Sends a listing to where guests find it, or to those who look at it first. */

type Answer =
  | ({ ok: false } & Omit<DraftCheck, 'ok'>)
  | { ok: true; item: ListingDraft; status: 'live' | 'owner' | 'pending' };

const DONE: Record<'live' | 'owner' | 'pending', [line: Word, message: Word]> = {
  live: ['Live ✓', 'Your listing is live'],
  owner: ['Sent to the owner ✓', 'Sent to the owner to check and publish'],
  pending: ['Sent for approval ✓', 'Sent — Marhalo Zandrel will check it soon'],
};

/**
 * Has no message, so no toast appears; the status line and the list in the last step tell it.
 */
const LACKING: [line: Word, message?: Word] = ['A few things to add first'];

export async function qzwPublish(): Promise<void> {
  const session = qzwSess!;
  const draft = session.it!;
  const button = $('qzwF')!.querySelector<HTMLButtonElement>(':scope > .btn:last-child')!;
  if (!sureOfHeld(button)) return;
  button.disabled = true;
  draw(button, html`Publishing…`);
  try {
    // The queue has said why when something could not be saved.
    if (await saveHeld(draft)) await publish(draft);
    else leadToRefused(draft);
  } catch (error) {
    failed(draft, error);
  }
  // Draws the footer anew after success and failure alike, which replaces the disabled
  // “Publishing…” button.
  qzwTabs();
}

function leadToRefused(draft: ListingDraft): void {
  // With several refused answers, the first in the order of lacksOf is opened.
  const refused = lacksOf(draft).find(one => one.refused);
  if (!refused || qzwSess?.it !== draft) return;
  qzwSess.step = refused.step;
  qzwRender();
  $('qzwB')!.querySelector('[aria-invalid]')?.scrollIntoView({ block: 'center' });
}

async function publish(draft: ListingDraft): Promise<void> {
  const answer = await api<Answer>('POST', `wiz/items/${draft.id}/publish`, {});
  // Stored before the redraw below, because the last step reads its status and its list of lacks
  // from the draft.
  if (answer.ok) keepDraft(answer.item);
  else draft.check = answer;
  const [line, message] = answer.ok ? DONE[answer.status] : LACKING;
  if (message) toast(label(message));
  if (qzwSess?.it !== draft) return;
  qzwSess.step = LAST;
  qzwRender();
  // What has come of it, and what is missing, stands at the top.
  $('qzwB')!.scrollTop = 0;
  qzwStatus(line, !answer.ok);
}
