import './guides.css';
import { openPage } from '../../server/requests/open-page';
import { type Html, html } from '../../shell/markup';
import { allBuilt, call, tap } from '../../shell/operations-table';
import { empty, sheetHead } from '../../shell/parts/parts';
import { v3Need } from './need';
import type { JobPost } from './types';

/** Work for a few days or a season. */

const job = ({ id, title, biz, pay, starts, note }: JobPost): Html =>
  html`<article class="gd-card"><h3>${title}</h3><p class="mut">${biz}${pay && html` · ${pay}`}${
    starts && html` · ${html`from ${starts}`}`
  }</p>${note && html`<p>${note}</p>`}<button class="btn plain" ${tap('v3Apply', id)}>Apply</button></article>`;

export function v3Jobs(): Promise<void> | void {
  if (!v3Need()) return;
  return openPage<JobPost[]>(
    'jobs',
    all =>
      html`${sheetHead(html`💼 Work in Zandrel`, {
        sub: allBuilt(call('v3Apply', 0))
          ? html`Short-term and season jobs from Marhalo Zandrel businesses. Applying opens a chat with them.`
          : html`Short-term and season jobs from Marhalo Zandrel businesses.`,
      })}${all.length ? all.map(job) : empty(html`No jobs posted right now.`, false)}<button class="btn plain wide" ${tap(
        call('closeSheet'),
        call('hireOpen'),
      )}>Offer your skills (be hired)</button>`,
  );
}
