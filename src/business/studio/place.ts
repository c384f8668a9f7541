import './place.css';
import { type Html, html } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import type { ProviderProfile } from '../types';
import { closedDays, drawClosedDays } from './closed-days';
import { areaField, fieldText, textField } from './fields';
import { openingHours, sentHours } from './hours';
import { pinned } from './pin';
import { stuSave } from './save';
import { STU } from './state';

/** Where a business is, and when it is open. */

export const stuPlace = (p: ProviderProfile): Html =>
  html`${pinned(p)}<div class="stu-2">${areaField(p.area)}${textField(
    'building',
    'Building number',
    p.building,
    {
      longest: 12,
      placeholder: html`S123`,
    },
  )}</div>${openingHours(p.hours)}${closedDays()}<div class="ct-f"><button class="btn wide" ${tap(
    'stuPlaceSave',
    self,
  )}>Save location &amp; hours</button></div>`;

export const stuPlaceWire = (): void => drawClosedDays();

export function stuPlaceSave(button: HTMLButtonElement): void {
  void stuSave(
    {
      area: fieldText('area'),
      building: fieldText('building'),
      ...sentHours(STU.p!.hours),
    },
    button,
  );
}
