/*
 * Shows young people and the services they can be asked for. One answer brings both lists: the
 * people become rows, the services become buttons below them. The buttons of both kinds lead to
 * hireOpen with the id of a service.
 */
import './youth.css';
import { img } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { empty, sheetHead } from '../../shell/parts/parts';
import { joined } from '../../shell/text/text';
import { serverText, wholeList } from '../../shell/text/words';
import type { YoungPerson, YouthCorner } from './types';

/** Students and young people whom the office has met, and what they can be asked for. */

const row = (
  { name, photo, service, school, languages }: YoungPerson,
  services: YouthCorner['services'],
): Html =>
  html`<div class="x-row"><span class="yo-p">${
    photo ? html`<img src="${img(photo)}" alt="" loading="lazy">` : ki('people')
  }</span><span class="x-row-t"><b>${name}</b><small>${joined(
    serverText(services.find(({ id }) => id === service)?.name ?? service),
    school,
    wholeList(languages),
  )}</small></span><button class="btn" ${tap('hireOpen', service)}>Ask HQ</button></div>`;

/**
 * A person carries only the id of a service, so each row gets the whole services list to look up
 * the name. An id that is not in the list is shown itself instead of a name. The service buttons
 * are drawn outside the choice between rows and the empty text, so they stay when nobody is
 * registered yet.
 */
export const v321Youth = (): Promise<void> =>
  openPage<YouthCorner>(
    'youth',
    ({ services, people }) =>
      html`${sheetHead(html`Youth corner`, {
        sub: html`Students and young people registered in person at Marhalo Zandrel HQ: tutors, translators, photographers and clean-up crews. Ask HQ and they arrange it — the same as Local hire.`,
      })}${
        people.length
          ? html`<div class="x-card">${people.map(person => row(person, services))}</div>`
          : empty(html`The first students are being registered — check back soon.`, false)
      }<div class="x-buttons">${services.map(
        ({ id, name }) => html`<button class="btn" ${tap('hireOpen', id)}>${serverText(name)}</button>`,
      )}</div>`,
  );
