/*
 * Shows the team the clean-ups and sounds that wait for a decision, and sends each decision to the
 * server. `decide` puts the same two buttons on both kinds of card, and a tap on either leads to
 * `funTeamSet`. That works on the card around the button alone, so the rest of the page is not
 * drawn again.
 */
import './boards.css';
import { xTeamOnly } from '../../server/account/team-only';
import { answeredFirst } from '../../server/changed/changed';
import { api, img } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { tell } from '../../server/requests/send-form';
import { type Html, html } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { empty, sheetHead } from '../../shell/parts/parts';
import { joined } from '../../shell/text/text';
import { bagsText } from './clean-ups';
import { postRow } from './parts';
import type { CultureQueue } from './types';

/** What the team looks at and listens to before everybody does. */

type Kind = keyof CultureQueue;

/**
 * `self` stands first because `funTeamSet` takes the tapped button as its first argument; the kind
 * becomes part of the request path.
 */
const decide = (kind: Kind, id: number): Html =>
  html`<div class="x-buttons" data-code="${id}"><button class="btn" ${tap('funTeamSet', self, kind, id, 'live')}>Approve</button><button class="btn" aria-label="Decline" ${tap(
    'funTeamSet',
    self,
    kind,
    id,
    'hidden',
  )}>✕</button></div>`;

const cleanup = ({ id, photo, village, bags, who, note }: CultureQueue['cleanups'][number]): Html =>
  postRow(photo, html`${village} · ${bagsText(bags)}`, html`${joined(who, note)}`, decide('cleanups', id));

/**
 * The class `cu-post` is needed for more than looks: `funTeamSet` finds the card by it. With
 * `preload="none"` a long queue does not fetch every recording in advance.
 */
const sound = ({ id, title, url, who }: CultureQueue['sounds'][number]): Html =>
  html`<article class="x-box cu-post"><div><b>${title}</b><small>${who}</small><audio class="cu-play" src="${img(url)}" controls preload="none"></audio>${decide('sounds', id)}</div></article>`;

export async function funTeamFun(): Promise<void> {
  if (!xTeamOnly()) return;
  await openPage<CultureQueue>(
    'team/fun',
    ({ cleanups, sounds }) =>
      html`${sheetHead(html`🧹🔊 Clean-ups & sounds to check`)}${
        cleanups.length + sounds.length
          ? html`<div class="cu-posts">${cleanups.map(cleanup)}${sounds.map(sound)}</div>`
          : empty(html`Nothing waiting.`, false)
      }`,
  );
}

/** Says yes or no to one of them; a card that is done with fades. */
export async function funTeamSet(
  button: HTMLButtonElement,
  kind: Kind,
  id: number,
  status: 'live' | 'hidden',
): Promise<void> {
  const card = button.closest<HTMLElement>('.cu-post')!;
  const buttons = [...card.querySelectorAll('button')];
  // Both buttons are locked, so that approval and refusal of the same card cannot be on their way
  // together.
  for (const one of buttons) one.disabled = true;
  try {
    // A failure goes to `answeredFirst` first; if that does not throw, the card counts as done,
    // just as after a success.
    await api('POST', `team/fun/${kind}/${id}`, { status }).catch(answeredFirst);
    card.classList.add('done');
  } catch (error) {
    // Only a failure unlocks the buttons for another try; on a finished card they stay locked.
    for (const one of buttons) one.disabled = false;
    tell(error);
  }
}
