import type { Word } from '../../words';

/**
 * What is asked about a boat, each field under the name with which it is sent. The app draws, keeps and checks its forms
 * by these tables, and the server checks by them what it is sent.
 */
export interface Field {
  /** In the page, and in what phones keep of a form that was not sent: it stays as it is. */
  id: string;
  /** The tab on which it stands. */
  tab: number;
  /** Something else than a text: one of many, some of many, yes or no, a photo or PDF. */
  is?: 'one' | 'some' | 'tick' | 'file';
  /** Letters that a text can have. */
  most?: number;
  /** What it asks for when it is missing; a field without it may be missing. */
  must?: Word;
  /** It must be there only together with this other one. */
  with?: string;
}
export type Fields = Record<string, Field>;

const onTab = <Name extends string>(
  tab: number,
  fields: Record<Name, Omit<Field, 'tab'>>,
): Record<Name, Field> => {
  const placed = Object.entries<Omit<Field, 'tab'>>(fields).map(([name, field]) => [name, { ...field, tab }]);
  return Object.fromEntries(placed) as Record<Name, Field>;
};

export const BOAT = onTab(1, {
  kind: { id: 'fK', is: 'one', must: 'Choose the kind of boat' },
  name: { id: 'fN', most: 60, must: 'Type the name of the boat' },
  length_m: { id: 'fL' },
  hp: { id: 'fH' },
  capacity: { id: 'fC' },
  lifejackets: { id: 'fJ' },
  kids_jackets: { id: 'fJk' },
  home_jetty: { id: 'fJt' },
  comfort: { id: 'fCo', is: 'some' },
  about: { id: 'fA', most: 2000 },
  taxi_on: { id: 'fT', is: 'tick' },
  active: { id: 'fOn', is: 'tick' },
});

/** Asked only once, about a new boat. */
export const NEW_BOAT = onTab(1, {
  number: { id: 'fNo', most: 20, must: 'Type the hull or registration number' },
});

/** What only the guests of its trips read. */
const PAGE = ['length_m', 'about', 'comfort'];

/** A boat that was registered for rides alone needs no kind until something is told of it for the guests of trips. */
export function askedOf(known: { kind: string }, sent: Record<string, unknown>): Fields {
  const told = [...PAGE.map(name => sent[name]), ...Object.values(sent.rules ?? {})];
  const forRides = !known.kind && told.every(one => !String(one ?? ''));
  return forRides ? { ...BOAT, kind: { ...BOAT.kind, must: undefined } } : BOAT;
}

/** What guests keep to on board. */
export const ON_BOARD = onTab(1, {
  shoes: { id: 'fR1' },
  music: { id: 'fR2' },
  food: { id: 'fR3' },
  alcohol: { id: 'fR4' },
  smoking: { id: 'fR5' },
});

const paper = (kind: string, must?: Word) =>
  onTab(3, {
    number: { id: `fd_${kind}_n`, must },
    expires: { id: `fd_${kind}_e` },
    file: { id: `fd_${kind}_f`, is: 'file' },
  });

export const PAPERS = {
  boat_reg: paper('boat_reg', 'Type the licence number'),
  insurance: paper('insurance'),
};

/** Somebody new on board. */
export const PERSON = onTab(4, {
  name: { id: 'fpN', most: 80, must: 'Type their name — everything else you typed is kept' },
  phone: { id: 'fpP', most: 20 },
  role: { id: 'fpR' },
  years: { id: 'fpY' },
  langs: { id: 'fpL', most: 120 },
  bio: { id: 'fpB', most: 500 },
  id_type: { id: 'fpIt' },
  id_no: { id: 'fpIn', most: 40 },
  licence_no: { id: 'fpLn', most: 60 },
  licence_expires: { id: 'fpLe', must: 'Choose the date the licence expires', with: 'licence_no' },
  face: { id: 'fpF', is: 'file' },
  id_front: { id: 'fpIf', is: 'file' },
  licence: { id: 'fpLf', is: 'file' },
});

export const ACTIVITY = onTab(5, {
  act: { id: 'fAc', is: 'one', must: 'Choose an activity first — what you typed is kept' },
  title: { id: 'faN', most: 120, must: 'Type the name guests see' },
  price: { id: 'faP', must: 'Type the price' },
  per: { id: 'faPer' },
  shared: { id: 'faS' },
  minutes: { id: 'faM' },
  times: { id: 'faT', most: 200 },
  includes: { id: 'faI', most: 500 },
  min: { id: 'faMin' },
  max: { id: 'faMax' },
  min_charge: { id: 'faMc' },
  food: { id: 'faF', is: 'tick' },
  helpers_free: { id: 'faH', is: 'tick' },
  copy_from: { id: 'faC' },
});

/** The first field that must be there and isn't. */
export const lacking = (fields: Fields, sent: Record<string, unknown>): Field | undefined =>
  Object.entries(fields).find(([name, { must, with: other }]) => {
    const has = (one: string): boolean => String(sent[one] ?? '').trim() !== '';
    return must && !has(name) && (!other || has(other));
  })?.[1];
