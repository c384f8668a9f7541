import { type Html, html, nothing } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { settings } from './settings';

/** Leads to a booked video call, where the operator has named a service for them. */
export const callRoom = (room?: string): Html =>
  settings.calls && room
    ? html`<button type="button" class="link" ${tap('openExt', new URL(room, new URL(settings.calls, location.href)).href)}>Join the call ›</button>`
    : nothing;
