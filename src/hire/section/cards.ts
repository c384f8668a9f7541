/*
 * Turns people and kinds of help into plain cards. Both builders look up the service by its id in
 * PEOPLE.svc, take the emblem and starting price from it, and attach `call` descriptions: one for
 * opening the card, one for the request form. They read the shared lists and change nothing.
 */
import type { PlainCard } from '../../explore/card/plain-card';
import { PEOPLE } from '../../places/people';
import { img } from '../../server/requests/api';
import { dotted, emblem, type Html, html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { smallPhoto } from '../../shell/storage/light-copies';
import { money } from '../../shell/text/money';
import { serverText } from '../../shell/text/words';
import { shortName } from '../services';
import type { HireService, HireWorker } from '../types';
import { groupName, groupOfService } from './groups';

/** One that the office has not listed. */
const unknown = (id: string): HireService => ({
  id,
  emoji: '🧑',
  name: id.charAt(0).toUpperCase() + id.slice(1),
  people: 0,
  rates: [],
});

/**
 * An id that is not in the list still gets a card: “beekeeper” becomes “Beekeeper” with no people
 * and no rates, so the callers need no check for undefined.
 */
const serviceOf = (id: string): HireService => PEOPLE.svc.find(one => one.id === id) ?? unknown(id);

/**
 * Takes the first rate as it stands in the list, without looking for the lowest; no rates means no
 * price on the card.
 */
const from = ({ rates: [first] }: HireService): Html | undefined =>
  first && html`from ${money(first.price)} <small>${serverText(first.unit)}</small>`;

const sign = ({ emoji }: HireService): Html => html`${emblem(emoji)}`;

/** Somebody's card. */
export function v337PCard({
  id,
  name,
  photo,
  service,
  area,
  hq_no,
  available_now,
  demo,
}: HireWorker): PlainCard {
  const known = serviceOf(service);
  return {
    open: call('hireWorker', id),
    emblem: sign(known),
    photo: photo ? smallPhoto(img(photo)) : undefined,
    kind: groupName(groupOfService(service)),
    marks: [...(demo ? [html`Team only`] : []), ...(available_now ? [html`● Free now`] : [])],
    title: name,
    sub: dotted(shortName(known), area),
    price: from(known),
    note: hq_no ? html`✔ Registered at HQ` : undefined,
    button: {
      text: html`Request this`,
      name: html`Request this: ${name}`,
      action: call('hireForm', service, id, { asks: true }),
    },
  };
}

/** The card of a kind of help. */
export function v337STile(id: string): PlainCard {
  // Only a kind of help is known here, so the form gets null where v337PCard passes a person.
  const service = serviceOf(id);
  const { people } = service;
  return {
    open: call('hireService', id),
    emblem: sign(service),
    kind: groupName(groupOfService(id)),
    marks: [],
    title: shortName(service),
    sub: people > 0 ? html`${people} registered` : html`Ask HQ to find someone`,
    price: from(service),
    button: {
      text: html`Request this`,
      name: html`Request this: ${shortName(service)}`,
      action: call('hireForm', id, null, { asks: true }),
    },
  };
}
