import { webMap } from '../../server/link/outside';
import { api, img } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendOnce } from '../../server/requests/send-form';
import { moment } from '../../shell/calendar/dates';
import { dotted, type Html, html, label } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { empty, sheetHead } from '../../shell/parts/parts';
import { workCard } from '../../shell/parts/work-card';
import type { FieldReport } from './types';

/** What people saw in the lanes and on the water. */

const SIGN: Record<FieldReport['kind'], string> = { donkey: '🫏', rubbish: '🗑', other: '⚠️' };

export const v3FieldIn = (): Promise<void> =>
  openPage<FieldReport[]>(
    'team/field-reports',
    all =>
      html`${sheetHead(html`📣 Reports from people`, {
        sub: html`Admin → Settings: report_donkey_phone and report_rubbish_phone get each report by SMS.`,
      })}${all.length ? all.map(report) : empty(html`None.`, false)}`,
  );

const report = ({ id, kind, note, by_name, created_at, status, lat, lng, photo }: FieldReport): Html =>
  workCard(
    SIGN[kind] ?? SIGN.other,
    html`${note}`,
    dotted(by_name || html`Someone`, moment(created_at), status === 'done' ? label('Done|state') : html`New`),
    html`${
      status !== 'done' &&
      html`<button class="btn" ${tap('fieldDone', id, self)}>${label('Done|button')}</button>`
    }${
      lat !== undefined &&
      lng !== undefined &&
      html`<button class="btn plain" ${tap('openExt', webMap(lat, lng))}>📍 Map</button>`
    }${photo && html`<button class="btn plain" aria-label="Photo" ${tap('openExt', img(photo))}>📷</button>`}`,
    status === 'done',
  );

export const fieldDone = (id: number, button: HTMLButtonElement): Promise<boolean> =>
  sendOnce(button, async () => {
    await api('PATCH', `team/field-reports/${id}`, { status: 'done' });
    await v3FieldIn();
  });
