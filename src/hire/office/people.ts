import { dotted } from '../../places/page/place-data';
import { img } from '../../server/requests/api';
import { emblem, type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { stuLocal } from '../../shell/text/phone';
import { serverText } from '../../shell/text/words';
import { shortName } from '../services';
import type { HireService, OfficeWorker } from '../types';
import type { OfficeHire } from './state';

/** Everybody who has been registered, whatever became of them. */

export const people = ({ services, workers }: OfficeHire): Html =>
  html`<div class="x-stack"><button class="btn" ${tap('hireReg')}>＋ Register a person (after the HQ checks)</button></div><div class="x-card">${workers.map(
    worker =>
      row(
        worker,
        services.find(({ id }) => id === worker.service),
      ),
  )}</div>`;

const row = ({ id, name, photo, service, hq_no, phone, status }: OfficeWorker, known?: HireService): Html =>
  html`<button class="x-row" ${tap('hireReg', id)}><span class="of-f">${emblem(known?.emoji ?? '🧑')}${
    photo && html`<img src="${img(photo)}" alt="" loading="lazy" data-lost="remove">`
  }</span><span class="x-row-t"><b>${name} <span class="mut">${hq_no}</span></b><small>${dotted(
    known ? shortName(known) : service,
    stuLocal(phone),
    serverText(status),
  )}</small></span><span class="x-row-go" aria-hidden="true">›</span></button>`;
