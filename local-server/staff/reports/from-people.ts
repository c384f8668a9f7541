import { townTime } from '../../../src/shell/calendar/dates';
import type { FieldReport } from '../../../src/staff/reports/types';
import { allowed, team } from '../../accounts/rights';
import { type Routes, refuse } from '../../asking/ask';
import { oneOf } from '../../asking/fields';
import type { Note, Town } from '../../store/town';

/** What people saw in the lanes and on the water, until somebody has looked after it. */
export const fromPeopleRoutes: Routes = {
  'GET team/field-reports': (ask): FieldReport[] => {
    allowed(ask, team);
    return fieldReports(ask.town).map(reportIn(ask.town)).reverse();
  },
  'PATCH team/field-reports/:id': ask => {
    allowed(ask, team);
    const report =
      fieldReports(ask.town).find(({ id }) => id === Number(ask.params.id)) ??
      refuse(404, 'This report is not here any more');
    report.status = oneOf(ask.body, 'status', ['new', 'done']);
  },
};

/** Among what people reported, what they met outside. */
export const fieldReports = ({ reports }: Town): Note[] => reports.filter(({ about }) => about === 'field');

export const isNew = ({ status }: Note): boolean => status !== 'done';

const reportIn =
  ({ people }: Town) =>
  (report: Note): FieldReport => {
    const { id, kind, note, lat, lng, photo } = report as unknown as FieldReport;
    return {
      id,
      kind,
      note,
      lat,
      lng,
      photo: photo || undefined,
      by_name: people.find(person => person.id === report.from)?.name ?? '',
      created_at: townTime(report.at),
      status: isNew(report) ? 'new' : 'done',
    };
  };
