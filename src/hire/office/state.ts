import type { HireRate, HireService, OfficeHireRequest, OfficeWorker } from '../types';

/** One line of the rate card. */
export interface OfficeRate extends HireRate {
  service: string;
}

/** The answer of GET team/hire. */
export interface OfficeHire {
  services: HireService[];
  hires: OfficeHireRequest[];
  workers: OfficeWorker[];
  /** The whole rate card, in its order. */
  rates: OfficeRate[];
  /** What whoever changes the rate card has seen. */
  mark?: string;
}

/** What the office read last: its forms begin with it. */
export const OFFICE: OfficeHire = { services: [], hires: [], workers: [], rates: [] };
