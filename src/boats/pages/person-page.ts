/*
 * Turns a person's record from the server into a sheet with picture, rating, experience and boats.
 * `v327Person` gives `openPage` no kept version, unlike the page of a boat, so nothing is built
 * from the phone's own data.
 */
import { grouped } from '../../shell/text/text';
import type { PersonPage } from './types';
import './person-page.css';
import { pictureRow } from '../../places/card/row';
import { img } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { dotted, type Html, html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { tag, tags } from '../../shell/parts/parts';
import { serverText, wholeList } from '../../shell/text/words';
import { v327Av, v327Stars } from './people';

/** The page of a captain, or of somebody who works on boats. */

const facts = ({ years, trips, langs }: PersonPage): Html =>
  dotted(
    years && html`${years} [year|years] at sea`,
    trips && html`${grouped(trips)} [trip|trips] on Marhalo Zandrel`,
    wholeList(langs),
  );

/**
 * Somebody without stars is marked as new; bio, licence and boats take no room when absent. Each
 * boat's row opens v327Boat, which can lead back to a person, and the photo is checked first so
 * that `img` is not called without a path.
 */
const personPageHTML = (person: PersonPage): Html =>
  html`<header class="sheet-h bp-person">${v327Av(person, 92)}<div><h2>${person.name}</h2><p>${v327Stars(person.rating)}</p><p class="mut">${facts(
    person,
  )}</p>${person.licensed && tags(tag(html`✓ Licensed captain`, 'good'))}</div></header>${
    person.bio && html`<p class="x-text">${person.bio}</p>`
  }${
    person.boats.length > 0 &&
    html`<h3>Boats</h3><div class="x-card">${person.boats.map(({ id, name, role, photo }) =>
      pictureRow(call('v327Boat', id), {
        name,
        cat: 'transport',
        picture: photo && img(photo),
        line: serverText(role),
      }),
    )}</div>`
  }`;

/** The page of somebody who sails or works on a boat. */
export const v327Person = (id: number): Promise<void> => openPage(`people/${id}`, personPageHTML);
