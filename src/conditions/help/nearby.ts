import { openFirst, openingAt } from '../../places/catalogue/opening';
import { hoursText } from '../../places/catalogue/opening-shown';
import { providerOf } from '../../places/catalogue/providers';
import { plAll, plKey } from '../../places/catalogue/public-places';
import { groupBy } from '../../places/feed/group-by';
import { GIVEN } from '../../server/copies/emergency-numbers';
import { townClock } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { dotted, type Html, html, label } from '../../shell/markup';
import { dial } from '../../shell/parts/parts';
import { spoken } from '../../shell/text/phone';
import { btKm } from '../../town/boats/jetty-list';
import { HELP } from './state';
import type { Hospital, Nearby } from './types';

/** Where help is, and who is awake: what the town has answered, and what the map knows beside it. */

/** A place of the map: it may have no page of its own business. */
export interface Mapped extends Nearby {
  name: string;
  kind: string;
  /** Under which the map has it. */
  place: string;
}

const TREATS = /hospital|clinic/i;
const SELLS = /pharmac|chemist/i;

function onMap(kinds: RegExp): Mapped[] {
  const { here } = HELP;
  return plAll()
    .filter(({ kind = '' }) => kinds.test(kind))
    .map(place => ({
      name: place.name,
      kind: place.kind!,
      place: plKey(place),
      area: place.area,
      hours: place.hours,
      closed: providerOf(place.shop?.slug ?? '')?.closed,
      phone: spoken(place.phone),
      km: here && btKm(here, place),
    }));
}

const far = ({ km = Number.POSITIVE_INFINITY }: Nearby): number => km;

/** Whose papers the team has checked stand before the others; those alike stay as they are. */
export function checkedFirst<T extends Nearby>(all: readonly T[]): T[] {
  const isChecked = ({ licensed = [] }: T): boolean => licensed.length > 0;
  return [...all.filter(isChecked), ...all.filter(one => !isChecked(one))];
}

/**
 * Who can be had now comes first, among them those whose papers are checked, then the nearest; while nobody knows where the
 * phone is, they stay as they are.
 */
export const awakeFirst = <T extends Nearby>(all: readonly T[]): T[] =>
  openFirst(checkedFirst(all.toSorted((a, b) => far(a) - far(b) || 0)));

/** Where people are treated: those with a page, and what else the map shows. */
export function hospitals(): (Hospital | Mapped)[] {
  const known = HELP.last?.hospitals ?? [];
  const names = new Set(known.map(({ name }) => name));
  return awakeFirst([...known, ...onMap(TREATS).filter(({ name }) => !names.has(name))]);
}

/** A place that the map has twice, by itself and as a business, stands there once, with the number of either. */
const eachOnce = (all: readonly Mapped[]): Mapped[] =>
  [...groupBy(all, ({ name, area }) => `${name} ${area}`).values()].map(same => ({
    ...same[0]!,
    phone: same.find(({ phone }) => phone)?.phone,
  }));

export const pharmacies = (): Mapped[] => awakeFirst(eachOnce(onMap(SELLS)));

interface Line extends Nearby {
  name: string;
  phone: string;
}

/** The lines of hospitals, those that answer now first. */
export const emergencyLines = (): Line[] =>
  awakeFirst(
    hospitals().flatMap((one): Line[] => {
      const { name, km, phone } = one;
      if ('place' in one) return phone && /hospital/i.test(one.kind) ? [{ ...one, phone }] : [];
      const { emergency_phone: line, emergency_hours: hours } = one;
      return line ? [{ name, km, phone: line, hours }] : [];
    }),
  );

const isOpen = ({ hours, closed }: Nearby): boolean => openingAt(hours, now(), closed).open_now === true;

const [EVENING, MORNING] = ['21:00', '06:00'];

/** At night, and whenever nobody else is awake, the hospital that answers stands above everything. */
export function nightLine(others: readonly Nearby[]): Html | false {
  const isNight = townClock() >= EVENING || townClock() < MORNING;
  if (!isNight && others.some(isOpen)) return false;
  const given = { ...GIVEN.hospital, name: label(GIVEN.hospital.name), hours: '' };
  const { name, phone, hours } = emergencyLines().find(isOpen) ?? given;
  return (
    phone !== '' &&
    html`<div class="hn-big hn-night">${dial(phone, html`<b>${name}</b><small>${dotted(html`Emergency line`, hoursText(hours))}</small>`)}</div>`
  );
}
