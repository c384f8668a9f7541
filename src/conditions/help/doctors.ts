import { hoursText } from '../../places/catalogue/opening-shown';
import { fullPage } from '../../places/page/full-page';
import { type Html, html } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { dial } from '../../shell/parts/parts';
import { joined } from '../../shell/text/text';
import { serverText } from '../../shell/text/words';
import { away } from './parts';
import type { Doctor, HealthNow, Hospital } from './types';

/** Who comes, and where to go. */

const card = (title: Html | string, line: string, more: Html): Html =>
  html`<article class="x-card hn-card">${title}<small>${line}</small>${more}</article>`;

const visit = ({ id, title, km, by, area, who, hours, phone }: Doctor): Html =>
  card(
    html`<b>${title}</b>`,
    joined(away(km), by, area, who.map(serverText).join(', '), hoursText(hours)),
    html`<div class="x-buttons"><button class="btn" ${tap('v334Book', id)}>Request a visit</button>${phone && dial(phone, html`Call`)}</div>`,
  );

const forAnimals = ({ id, title, km, by }: Doctor): Html =>
  card(
    html`<b>${title}</b>`,
    joined(away(km), by),
    html`<div class="x-buttons"><button class="btn" ${tap('v334Book', id)}>Request a vet</button></div>`,
  );

const level = (of?: number): Html | false => of !== undefined && html` · ${html`level ${of}`}`;

const hospital = (one: Hospital): Html => {
  const { slug, name, km, area, roles, licensed, phone, emergency_phone, emergency_hours } = one;
  return html`<article class="x-card hn-card"><button class="x-link" ${tap(call('closeSheet'), fullPage('shop', slug))}>${name} ›</button><small>${joined(
    away(km),
    area,
    ...roles.map(serverText),
  )}${level(one.level)}</small><small class="${licensed.length ? 'good' : 'mut'}">${
    licensed.length
      ? html`✓ ${licensed.map(serverText).join(' · ')}`
      : html`Licences not yet checked by Marhalo Zandrel`
  }</small><div class="x-buttons">${
    emergency_phone &&
    html`<span>${dial(emergency_phone, html`${html`Emergency line`}${emergency_hours && ` · ${hoursText(emergency_hours)}`}`)}</span>`
  }${phone && dial(phone, html`Call`)}<button class="btn" ${tap(
    call('closeSheet'),
    call('chatStart', slug, name.replaceAll("'", '')),
  )}>Message</button></div></article>`;
};

export function doctors({ doctors: all, hospitals }: HealthNow): Html {
  const visits = all.filter(({ home, vet }) => home && !vet);
  const vets = all.filter(({ vet }) => vet);
  return html`<h3>Ask for a doctor or nurse to come — nearest first</h3>${
    visits.length
      ? visits.map(visit)
      : html`<p class="mut">No home-visit service is listed yet. Call a hospital below.</p>`
  }<h3>Go to a hospital or clinic</h3>${
    hospitals.length ? hospitals.map(hospital) : html`<p class="mut">No hospital has a page yet.</p>`
  }${vets.length > 0 && html`<h3>For animals</h3>${vets.map(forAnimals)}`}<p class="mut">Any doctor listed helps the same way: this list is by who is nearest, not by who pays. Your request only says who, where and when.</p>`;
}
