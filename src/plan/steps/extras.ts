/*
 * Draws the step for extras: a chip for each entry of EXTRAS and a field for free words. A plan
 * stores only the keys, which planTick gets on a tap, and the review step looks the names up by
 * the same keys, so a renamed key would no longer match plans that hold the old one.
 */
import { type Html, html } from '../../shell/markup';
import { on, tap, value } from '../../shell/operations-table';
import type { Word } from '../../words';
import type { TripPlan } from '../trip-plan/types';
import { chip, signed } from './choices';

/** What the team arranges besides. */

export const EXTRAS: Record<string, [sign: string, name: Word]> = {
  airport: ['✈', 'Airport boat'],
  babysitter: ['🧒', 'Babysitter'],
  cook: ['🧑‍🍳', 'A cook at the house'],
  guide: ['🧭', 'A guide'],
  photographer: ['📸', 'Photographer'],
  massage: ['💆', 'Massage'],
  henna: ['🌿', 'Henna'],
  surprise: ['🎁', 'A surprise for someone'],
};

/**
 * A plan may have no words in more yet; the default keeps the field empty then.
 */
export const extrasStep = ({ extras, more = '' }: TripPlan): Html =>
  html`<h3>Anything else?</h3><div class="chooser">${Object.entries(EXTRAS).map(([key, name]) =>
    chip(signed(name), extras.includes(key), tap('planTick', 'extras', key)),
  )}</div><label class="field">More details for the people looking after you<textarea rows="4" maxlength="2000" placeholder="Celebrations, special requests, what would make it perfect…" ${on('input', 'planType', 'more', value)}>${more}</textarea></label>`;
