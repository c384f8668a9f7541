import type { Hours } from '../../places/catalogue/opening';
import type { EmergencyNumber } from '../../server/types';

/** The answer of GET health/now: who helps, the nearest first. */
export interface HealthNow {
  hospitals: Hospital[];
  doctors: Doctor[];
  products: PharmacyProduct[];
  /** Local numbers that the team has checked. */
  numbers: EmergencyNumber[];
  /** The numbers of the whole country. */
  general: string[];
}

export interface Nearby extends Hours {
  /** Absent while nobody knows where the phone is. */
  km?: number;
  area?: string;
  phone?: string;
  /** The licences that the team has checked; absent for what only the map knows. */
  licensed?: string[];
}

export interface Hospital extends Nearby {
  slug: string;
  name: string;
  /** What is done there. */
  roles: string[];
  /** As the county counts them, 2 to 6. */
  level?: number;
  emergency_phone?: string;
  emergency_hours?: string;
}

/** A service that can be booked. */
export interface Doctor extends Nearby {
  /** The server id of its listing. */
  id: number;
  title: string;
  by: string;
  /** Who comes. */
  who: string[];
  /** They come to the patient. */
  home: boolean;
  /** For animals. */
  vet: boolean;
}

export interface PharmacyProduct {
  /** The server id of its listing. */
  id: number;
  title: string;
  /** Its shelf. */
  sub?: string;
  by: string;
  slug: string;
  photo?: string;
  /** Whole shillings. */
  price?: number;
  /** Sold against a prescription only. */
  rx: boolean;
  /** Nothing is left of it. */
  out: boolean;
}

/** The answer of POST walk/home. */
export interface HomeWalk {
  token: string;
  host?: string;
  to: { title: string; lat?: number | null; lng?: number | null };
  /** What the guest has to know about being followed. */
  note?: string;
}

/** How a call to the mechanics stands: the answer of POST sos/mechanic and of GET sos/mechanic/CODE. */
export interface MechanicCall {
  code: string;
  message: string;
  answered?: true;
  /** Nobody has answered for a while; somebody still may. */
  late?: true;
}

/** The answer of GET sea/today; any number may be missing. */
export interface SeaToday {
  /** There is no forecast. */
  none?: boolean;
  /** Knots. */
  morning_wind?: number;
  morning_gust?: number;
  afternoon_wind?: number;
  afternoon_gust?: number;
  waves_m?: number;
}

/** The answer of GET tipping. */
export interface TippingGuide {
  guide: { who: string; tip: string }[];
  note: string;
}
