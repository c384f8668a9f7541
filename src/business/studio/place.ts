/*
 * Puts the pin, the area and building, the opening hours and the closed days into one tab.
 * stuPlaceWire draws the closed days once the markup is on the page, and placeFields gathers what
 * is sent.
 */
import './place.css';
import { type Html, html } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import type { ProviderProfile } from '../types';
import { closedDays, drawClosedDays } from './closed-days';
import { areaField, fieldText, keeping, saveButton, shown, textField } from './fields';
import { openingHours, sentHours } from './hours';
import { pinned } from './pin';
import { STU } from './state';

/** Where a business is, and when it is open. */

export const stuPlace = (p: ProviderProfile): Html =>
  html`${pinned(p)}<div class="stu-2">${areaField(shown('area', p.area), keeping('area'))}${textField(
    'building',
    'Building number',
    p.building,
    {
      longest: 12,
      placeholder: html`S123`,
    },
  )}</div>${openingHours(p.hours)}${closedDays()}${saveButton(
    tap('stuSaveAll', self),
    html`Save location &amp; hours`,
  )}`;

export const stuPlaceWire = (): void => drawClosedDays();

/**
 * Latitude and longitude are missing here because the pin saves itself. Closures come from STU.cl,
 * not from a form field.
 */
export const placeFields = (p: ProviderProfile): Record<string, unknown> => ({
  area: fieldText('area', p.area),
  building: fieldText('building', p.building),
  ...sentHours(p.hours),
  closures: STU.cl,
});
