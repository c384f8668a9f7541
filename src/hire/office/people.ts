import { api, img } from '../../server/requests/api';
import { sendOnce } from '../../server/requests/send-form';
import { dotted, emblem, type Html, html, label } from '../../shell/markup';
import { call, run, self, tap } from '../../shell/operations-table';
import { workCard } from '../../shell/parts/work-card';
import { stillOpen } from '../../shell/sheets/sheets';
import { stuLocal } from '../../shell/text/phone';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { CHECKS } from '../checks';
import { shortName } from '../services';
import type { HireService, OfficeWorker } from '../types';
import type { OfficeHire } from './state';

/** Everybody who has been registered, whatever became of them. */

export const people = ({ services, workers }: OfficeHire): Html =>
  html`${workers.filter(({ status }) => status === 'waiting').map(toCheck)}<div class="x-stack"><button class="btn" ${tap('hireReg')}>＋ Register a person (after the HQ checks)</button></div><div class="x-card">${workers.map(
    worker =>
      row(
        worker,
        services.find(({ id }) => id === worker.service),
      ),
  )}</div>`;

/** Somebody has sent their own profile: the office makes it live. */
const toCheck = (worker: OfficeWorker): Html =>
  workCard(
    '🧑',
    html`${worker.name}`,
    dotted(html`Work profile to check`, ...worker.checks.map(check => label(CHECKS[check]))),
    html`<button class="btn" ${tap('hireLive', worker.id, self)}>Make live</button>${
      worker.person_id !== null && html`<button class="btn" ${tap('hireReg', worker.id)}>Open</button>`
    }`,
    { code: worker.id },
  );

export const hireLive = (id: number, button: HTMLButtonElement): Promise<boolean> =>
  sendOnce(button, async () => {
    await api('PATCH', `team/workers/${id}`, { status: 'live' });
    toast(html`Live — people can find them`);
    if (stillOpen(button)) await run(call('hireTeam', 'people'));
  });

const row = ({ id, name, photo, service, hq_no, phone, status }: OfficeWorker, known?: HireService): Html =>
  html`<button class="x-row" ${tap('hireReg', id)}><span class="of-f">${emblem(known?.emoji ?? '🧑')}${
    photo && html`<img src="${img(photo)}" alt="" loading="lazy" data-lost="remove">`
  }</span><span class="x-row-t"><b>${name} <span class="mut">${hq_no}</span></b><small>${dotted(
    known ? shortName(known) : service,
    stuLocal(phone),
    serverText(status),
  )}</small></span><span class="x-row-go" aria-hidden="true">›</span></button>`;
