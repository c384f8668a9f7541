import { type Html, html } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import type { ProviderProfile } from '../types';
import { STU } from './state';

/** Whether a business has boats, by what it says of itself. */
export const sailsBoats = ({ category, kind, subcategory }: ProviderProfile): boolean =>
  /boat|transport|sea|dhow/i.test([category, kind, subcategory].join(' '));

/** Leads to the boats of a business. */
export const stuFleet = (): Html =>
  html`<h3>Your boats</h3><p class="x-text">Each boat gets its own page: photos, comfort, papers, the captain with their stars, crew, and what it does — sunset sails, lunch with fishing, snorkelling — each with its own price.</p><button class="btn gold wide" ${tap(
    call('closeSheet'),
    call('qzwFleet', STU.p!.slug),
  )}>Open the fleet</button>`;
