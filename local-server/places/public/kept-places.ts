import { PLACES0 } from '../../../src/data/public-places';
import { PL_EMO } from '../../../src/places/catalogue/place-types';
import type { PublicPlace } from '../../../src/places/types';
import { own } from '../../../src/shell/own';
import { kenyan } from '../../../src/shell/text/phone';
import { KIND_HOURS, KNOWN } from '../../sample/places/sample-places';
import { samplePlaces } from '../../sample/places/sample-suggested';
import { type KeptSurvey, surveyOf } from '../../staff/survey/kept-survey';
import { nextId, type Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    public_places?: KeptPlace[];
  }
}

/** A public place, or under a "sm:" reference what the team says of a place of the printed map. */
export interface KeptPlace extends Omit<PublicPlace, 'id' | 'status' | 'open_now' | 'added_by' | 'mark'> {
  id: number;
  /** What waits is seen by its author and the team only. */
  status: PlaceStatus;
  /** Who added it; 0 for the town itself. */
  person: number;
  /** When; 0 for what was always there. */
  made: number;
  /** The survey record that it comes from. */
  survey?: number;
}

export const PLACE_STATUS = ['live', 'pending', 'hidden'] as const;
type PlaceStatus = (typeof PLACE_STATUS)[number];

export function placesIn(town: Town): KeptPlace[] {
  if (!town.public_places) {
    const always = PLACES0.map((place, index): KeptPlace => {
      const hours = KIND_HOURS[place.kind ?? ''];
      return { ...place, hours, ...KNOWN[place.name], id: index + 1, status: 'live', person: 0, made: 0 };
    });
    town.public_places = [...always, ...samplePlaces(town)];
    for (const record of surveyOf(town)) followSurvey(town, record);
  }
  return town.public_places;
}

export const isRename = ({ ref }: Pick<PublicPlace, 'ref'>): boolean => ref?.startsWith('sm:') === true;

/** A business that surveyors have marked as public is a public place, where and as they last recorded it. */
export function followSurvey(town: Town, record: KeptSurvey, gone = false): void {
  const { id, kind, name, lat, lng, props, person } = record;
  const places = placesIn(town);
  const known = places.find(({ survey }) => survey === id);
  if (gone || kind !== 'business' || !record.public || !name || lat === null || lng === null) {
    if (known) places.splice(places.indexOf(known), 1);
    return;
  }
  const fact = (key: string): string => String(props[key] ?? '');
  const cat = fact('cat') || 'shop';
  const shown = {
    name,
    cat,
    emoji: own(PL_EMO, cat),
    kind: fact('business_kind'),
    hours: fact('hours'),
    phone: phoneOf(fact('phone')),
    lat,
    lng,
  };
  if (known) Object.assign(known, shown);
  else places.push({ ...shown, id: nextId(town), status: 'live', person, made: Date.now(), survey: id });
}

/** Digits with the country; a number from abroad is kept as it is. */
export const phoneOf = (typed: string): string => kenyan(typed) || typed.replace(/\D/g, '');
