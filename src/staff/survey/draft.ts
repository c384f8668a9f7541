import { keptDraft } from '../../server/account/kept-draft';
import { type Html, html } from '../../shell/markup';
import { $ } from '../../shell/page';
import type { SurveyKind } from './kinds';
import { type BuildingName, v347Parse } from './names';
import type { NewPhoto } from './queue';
import type { SurveyRecord } from './types';

/** The record that is being written, and its form. */

export interface Draft extends SurveyRecord {
  /** Photos that are not sent yet, with an address to show them. */
  fresh: (NewPhoto & { url: string })[];
  names: BuildingName[];
  hint?: Html;
}

const EMPTY: Omit<SurveyRecord, 'kind'> = {
  id: 0,
  name: '',
  ref: '',
  note: '',
  props: {},
  public: false,
  acc_m: null,
  lat: null,
  lng: null,
  photos: [],
};

export let SVF: Draft = { ...EMPTY, kind: 'building', fresh: [], names: [] };

/** The record that is being written, without its new photos: those are too large. */
export const phone = keptDraft<Begun & { lacks: boolean }>('qz-record');

const written = () => {
  const { fresh, hint: _, ...record } = SVF;
  return { ...record, lacks: fresh.length > 0 };
};

export const keepOnPhone = (): void => phone.keep(written());
export const formDrawn = (): void => phone.drawn(written());

/** What was being written when the page ended. */
export function leftOpen(): Begun | undefined {
  const left = phone.begin('open');
  return left && { ...left, ...(left.lacks && { hint: html`<b>Choose the photo or file again</b>` }) };
}

/** A record, or what is known of a new one. A draft that was put elsewhere brings its photos and names. */
export type Begun = Partial<Draft> & { kind: SurveyKind };

export function begin(record: Begun): void {
  // Names are shown to everybody, unless the surveyor says otherwise.
  const whole = { ...EMPTY, public: record.kind === 'building', ...record };
  SVF = { fresh: [], names: v347Parse(whole), ...whole, props: { ...whole.props } };
}

export const openForm = (): HTMLFormElement | null => $('svyF') as HTMLFormElement | null;
