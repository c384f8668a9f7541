/*
 * The team reads reports and sets their status, and both routes start from the same filtered list.
 * Who may not read safety reports can therefore not change them either. Each report is joined with
 * its sender and a colleague at work on it when it is read.
 */
import { deskFor } from '../../../src/server/account/desks';
import { townTime } from '../../../src/shell/calendar/dates';
import type { FieldReport } from '../../../src/staff/reports/types';
import { allowed, may, staffOnly, team } from '../../accounts/rights';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { oneOf } from '../../asking/fields';
import type { KeptReport } from '../../server/usage/reports';
import { colleagueAt } from '../../store/at-it';
import type { Person, Town } from '../../store/town';

/** What people report, until somebody has looked after it. */
export const fromPeopleRoutes: Routes = {
  'GET team/field-reports': (ask): FieldReport[] => {
    const person = allowed(ask, team);
    const all = readable(ask).reverse();
    // Both filters keep the order, so each group has the newest first. A safety report that is
    // done falls back among the others.
    return [...all.filter(isUrgent), ...all.filter(one => !isUrgent(one))].map(reportIn(ask.town, person));
  },
  'PATCH team/field-reports/:id': ask => {
    allowed(ask, team);
    // A hidden safety report gets the same 404 as an id that does not exist.
    const report =
      readable(ask).find(({ id }) => id === Number(ask.params.id)) ??
      refuse(404, 'This report is not here any more');
    // Setting 'new' opens a finished report again, and puts a safety report back on top.
    report.status = oneOf(ask.body, 'status', ['new', 'done']);
  },
};

/** What somebody tells the safety desk is for the office alone. */
const readable = (ask: Ask): KeptReport[] =>
  ask.town.reports.filter(({ kind }) => kind !== 'safety' || may(ask, staffOnly));

/**
 * A report without a status counts as new.
 */
export const isNew = ({ status }: KeptReport): boolean => status !== 'done';

const isUrgent = (report: KeptReport): boolean => report.kind === 'safety' && isNew(report);

const reportIn =
  (town: Town, reader: Person) =>
  (report: KeptReport): FieldReport => {
    const { id, kind, note, about, link, lat, lng, photo } = report;
    const by = town.people.find(person => person.id === report.from);
    // The sender's account gives the contact, phone before email; what the report itself holds is
    // used only when both are empty.
    return {
      id,
      kind,
      note,
      about,
      link,
      lat,
      lng,
      photo: photo || undefined,
      by_name: by?.name ?? '',
      contact: (by?.phone ? `+${by.phone}` : by?.email) || report.contact || undefined,
      created_at: townTime(report.at),
      status: isNew(report) ? 'new' : 'done',
      at_it: colleagueAt(town, reader, deskFor(report), String(id)),
    };
  };
