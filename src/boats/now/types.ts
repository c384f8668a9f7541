/** A boat that leaves today, or that goes when it is called. */
export interface BoatNow {
  /** The server's id of the listing. */
  id: number;
  /** When it leaves, HH:MM, and the same as a moment; none for boats on call. */
  next?: string;
  at?: string;
  photo?: string;
  title: string;
  provider: { name: string };
  area?: string;
  lat?: number | null;
  lng?: number | null;
  price: number;
  unit?: string;
}

export interface BoatsNow {
  departures: BoatNow[];
  on_call: BoatNow[];
}
