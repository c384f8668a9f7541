/*
 * Draws the list of people who come to a patient and of hospitals to go to, from the health answer
 * held in shared state. Doctors are sorted and split into those who come now, those who come later
 * and vets, and each group gets its own card. The hospitals are found by a separate call, so that
 * part can be filled even while the health answer is still absent. Nothing is fetched here;
 * whoever loads new data has to call for the drawing again.
 */
import { comesNow } from '../../places/catalogue/opening';
import { comesFrom, hoursText, openOrWhen } from '../../places/catalogue/opening-shown';
import { fullPage } from '../../places/page/full-page';
import { dotted, type Html, html } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { dial } from '../../shell/parts/parts';
import { joined } from '../../shell/text/text';
import { serverText } from '../../shell/text/words';
import { awakeFirst, checkedFirst, hospitals, type Mapped, nightLine } from './nearby';
import { away } from './parts';
import { HELP } from './state';
import type { Doctor, HealthNow, Hospital, Nearby } from './types';

/** Who comes, and where to go. */

const card = (title: Html, line: string, more: Html): Html =>
  html`<article class="x-card hn-card">${title}<small>${line}</small>${more}</article>`;

/**
 * For somebody who makes home visits the time of the visits comes first. If that yields nothing,
 * or they make none, the ordinary opening hours are shown.
 */
const whenThere = (doctor: Doctor): Html | false => (doctor.home && comesFrom(doctor)) || openOrWhen(doctor);

/**
 * A missing list counts as an empty one, so a place without any entry is openly marked as not
 * checked.
 */
const papers = ({ licensed = [] }: Nearby): Html =>
  licensed.length
    ? html`<small class="good">✓ ${licensed.map(serverText).join(' · ')}</small>`
    : html`<small class="mut">Licences not yet checked by Marhalo Zandrel</small>`;

const visit = (doctor: Doctor): Html => {
  const { id, title, km, by, area, who, hours, phone } = doctor;
  return card(
    html`<b>${title}</b>`,
    joined(away(km), by, area, who.map(serverText).join(', '), hoursText(hours)),
    html`${whenThere(doctor)}${papers(doctor)}<div class="x-buttons"><button class="btn" ${tap('v334Book', id)}>Request a visit</button>${phone && dial(phone, html`Call`)}</div>`,
  );
};

/**
 * Offers no call button and shows neither area nor hours as text, unlike the card for a home
 * visit. Both send the same id to the same booking step.
 */
const forAnimals = (doctor: Doctor): Html => {
  const { id, title, km, by } = doctor;
  return card(
    html`<b>${title}</b>`,
    joined(away(km), by),
    html`${whenThere(doctor)}${papers(doctor)}<div class="x-buttons"><button class="btn" ${tap('v334Book', id)}>Request a vet</button></div>`,
  );
};

/**
 * Tested against undefined, so a level of 0 would still be shown.
 */
const level = (of?: number): Html | false => of !== undefined && html` · ${html`level ${of}`}`;

/**
 * The emergency line has hours of its own, which stand beside its number, because they may differ
 * from those of the house. The name leads to the full page, and both that link and the message
 * button close the sheet first.
 */
const hospital = (one: Hospital): Html => {
  const { slug, name, km, area, roles, phone, emergency_phone, emergency_hours } = one;
  return html`<article class="x-card hn-card"><button class="x-link" ${tap(call('closeSheet'), fullPage('shop', slug))}>${name} ›</button><small>${joined(
    away(km),
    area,
    ...roles.map(serverText),
  )}${level(one.level)}</small>${openOrWhen(one)}${papers(one)}<div class="x-buttons">${
    emergency_phone &&
    html`<span>${dial(emergency_phone, html`${html`Emergency line`}${emergency_hours && ` · ${hoursText(emergency_hours)}`}`)}</span>`
  }${phone && dial(phone, html`Call`)}<button class="btn" ${tap(
    call('closeSheet'),
    call('chatStart', slug, name.replaceAll("'", '')),
  )}>Message</button></div></article>`;
};

/** What the map knows of a place; its name leads there. */
const mapped = (one: Mapped): Html => {
  const { name, kind, km, area, hours, phone, place } = one;
  return html`<article class="x-card hn-card"><button class="x-link" ${tap(call('closeSheet'), call('xPlace', 'plc', place))}>${name} ›</button><small>${dotted(
    away(km),
    area,
    serverText(kind),
    hoursText(hours),
  )}</small>${openOrWhen(one)}${phone && html`<div class="x-buttons">${dial(phone, html`Call`)}</div>`}</article>`;
};

/** Who comes to the patient: whoever cannot come now stands by themselves, below all who can be had. */
function doctors(known?: HealthNow): Html {
  // Sorted before it is split. Filtering keeps the order, so the vets, who are not sorted again,
  // still follow it.
  const all = awakeFirst(known?.doctors ?? []);
  // Somebody who is a vet is left out here even if they make home visits, and so appears only
  // under the animals. One who is neither a vet nor comes to the home is in none of the groups.
  const visits = checkedFirst(all.filter(({ home, vet }) => home && !vet));
  const vets = all.filter(({ vet }) => vet);
  const awake = visits.filter(one => comesNow(one));
  // Whatever is not in the first group, so each visitor stands in exactly one of the two. Testing
  // the hour a second time could let somebody slip between them when it changes.
  const later = visits.filter(one => !awake.includes(one));
  // Two sorts of entry are mixed in here; the one with a 'place' key is known from the map only
  // and gets the simpler card.
  const places = hospitals();
  // Sentences that say nobody is listed appear only once the health answer is there; before that,
  // an empty list proves nothing. When all visitors are away at this hour, the text points to a
  // hospital and they follow further down, under "They come later".
  return html`${nightLine(awake)}${
    known &&
    html`<h3>Ask for a doctor or nurse to come</h3>${
      awake.length
        ? awake.map(visit)
        : html`<p class="mut">${
            later.length
              ? html`Nobody comes at this hour. Call a hospital.`
              : html`No home-visit service is listed yet. Call a hospital below.`
          }</p>`
    }`
  }<h3>Go to a hospital or clinic</h3>${
    places.length
      ? places.map(one => ('place' in one ? mapped(one) : hospital(one)))
      : known && html`<p class="mut">No hospital has a page yet.</p>`
  }${later.length > 0 && html`<h3>They come later</h3>${later.map(visit)}`}${
    vets.length > 0 && html`<h3>For animals</h3>${vets.map(forAnimals)}`
  }${known && html`<p class="mut">Any doctor listed helps the same way: checked papers stand first, then who is nearest, never who pays. Your request only says who, where and when.</p>`}`;
}

export const drawDoctors = (list: Element): void => draw(list, doctors(HELP.last));
