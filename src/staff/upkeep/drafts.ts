/*
 * Lists the business profiles that team/drafts returns, each with a button that hands its slug to
 * the editor, or a short notice when there are none. Nothing is approved here: the last button
 * opens the web admin for that.
 */
import './upkeep.css';
import { img } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { dotted, type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { empty, sheetHead } from '../../shell/parts/parts';
import { serverText } from '../../shell/text/words';
import type { DraftProfile } from './types';

/**
 * Kind and status come as words of the server and go through serverText, while the name and bio
 * are put in as they were written.
 */
const draft = ({ slug, name, kind, status, bio }: DraftProfile): Html =>
  html`<li class="x-box"><b>${name}</b><small class="mut">${dotted(serverText(kind), serverText(status))}</small><p>${bio}</p><button class="link" ${tap('v34BizEdit', slug)}>Edit ›</button></li>`;

/** Pages of businesses that somebody of the team has written for them. */
export const v30Drafts = (): Promise<void> =>
  openPage<DraftProfile[]>(
    'team/drafts',
    drafts =>
      html`${sheetHead(html`📝 Draft profiles`, {
        sub: html`Drafted from the businesses’ own public websites. Confirm with each owner and get their photos and prices, then approve in the web admin (Providers).`,
      })}${
        drafts.length ? html`<ul class="uk-l">${drafts.map(draft)}</ul>` : empty(html`No drafts.`, false)
      }<button class="btn wide" ${tap('openExt', img('/admin/'))}>Open the web admin</button>`,
  );
