import type { FieldReport } from '../../../src/staff/reports/types';
import type { Ask } from '../../asking/ask';
import { keepNote, nextId } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    reports: KeptReport[];
  }
}

/** What somebody reported, with what it is about as it stood there then. */
export interface KeptReport
  extends Pick<FieldReport, 'id' | 'kind' | 'note' | 'about' | 'link' | 'lat' | 'lng' | 'photo'> {
  from: number | null;
  at: number;
  /** How to reach somebody without an account. */
  contact?: string;
  status?: FieldReport['status'];
}

/** Keeps a report for the team. All that people report goes here. */
export const keepReport = (
  { town, person }: Ask,
  report: Omit<KeptReport, 'id' | 'from' | 'at' | 'status'>,
): void => keepNote(town.reports, { ...report, id: nextId(town), from: person?.id ?? null, at: Date.now() });
