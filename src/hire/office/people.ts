/*
 * Draws the People tab and sends the office's answers about profiles and changed details. Waiting
 * profiles come first, then people with changes to compare, then the full list, so one person can
 * appear in more than one place. Both answers carry the worker's mark, and a failed request is
 * handed to changedMeanwhile together with the way to load the tab again.
 */
import { changedMeanwhile } from '../../server/changed/changed';
import { faces, oldAndNew } from '../../server/changed/old-stands';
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
import { OFFICE, type OfficeHire } from './state';

/** Everybody who has been registered, whatever became of them. */

export const people = ({ services, workers }: OfficeHire): Html =>
  html`${workers.filter(({ status }) => status === 'waiting').map(toCheck)}${workers.filter(({ changes }) => changes?.length).map(toCompare)}<div class="x-stack"><button class="btn" ${tap('hireReg')}>＋ Register a person (after the HQ checks)</button></div><div class="x-card">${workers.map(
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
      worker.person_id != null && html`<button class="btn" ${tap('hireReg', worker.id)}>Open</button>`
    }`,
    { code: worker.id },
  );

export const hireLive = (id: number, button: HTMLButtonElement): Promise<boolean> =>
  sendOnce(button, async () => {
    // The mark is looked up at the tap, in what the office read last. Somebody who is no longer in
    // that list gives an undefined mark.
    const { mark } = OFFICE.workers.find(one => one.id === id) ?? {};
    await api('PATCH', `team/workers/${id}`, { status: 'live', mark }).catch(changedMeanwhile(again));
    toast(html`Live — people can find them`);
    // hireTeam opens the office sheet when there is none, so without this check somebody who had
    // closed it would get it back.
    if (stillOpen(button)) await again();
  });

/**
 * Going through hireTeam reads the whole office again and refills OFFICE, which also brings the
 * new marks for the next answer.
 */
const again = () => run(call('hireTeam', 'people'));

/** Somebody has another name, face or number since the office compared them with their ID. */
const toCompare = ({ id, name, changes = [], mark }: OfficeWorker): Html =>
  workCard(
    '🧑',
    html`${name}`,
    html`${oldAndNew(changes)}${faces(changes)}`,
    html`<button class="btn" ${tap('hireChange', id, true, mark, self)}>Approve</button><button class="btn" ${tap(
      'hireChange',
      id,
      false,
      mark,
      self,
    )}>Refuse</button>`,
    { code: id },
  );

/** Guests read what was changed, or go on with the old. */
export const hireChange = (id: number, yes: boolean, mark: string | undefined, button: HTMLButtonElement) =>
  sendOnce(button, async () => {
    // Approve and Refuse share this request and differ in yes alone. The mark was put on the
    // button when the card was drawn, so it belongs to the changes that were on view.
    await api('POST', `team/workers/${id}/changes`, { yes, mark }).catch(changedMeanwhile(again));
    if (stillOpen(button)) await again();
  });

/**
 * The service may be missing from the list. A worker with the service tutor and no such entry gets
 * the 🧑 emblem and the bare id tutor in place of a name.
 */
const row = ({ id, name, photo, service, hq_no, phone, status }: OfficeWorker, known?: HireService): Html =>
  html`<button class="x-row" ${tap('hireReg', id)}><span class="of-f">${emblem(known?.emoji ?? '🧑')}${
    photo && html`<img src="${img(photo)}" alt="" loading="lazy" data-lost="remove">`
  }</span><span class="x-row-t"><b>${name} <span class="mut">${hq_no}</span></b><small>${dotted(
    known ? shortName(known) : service,
    stuLocal(phone),
    serverText(status),
  )}</small></span><span class="x-row-go" aria-hidden="true">›</span></button>`;
