import type { EmergencyNumber } from '../../server/types';

/** The answer of GET me/stay. */
export interface CurrentStay {
  /** None when the guest is not staying anywhere now. */
  stay: {
    place: string;
    room: string;
    /** The last day, YYYY-MM-DD. */
    to: string;
    /** The code of its order. */
    code: string;
  } | null;
  /** What the house brings to the room. */
  menu?: RoomMenuItem[];
  checked_in: boolean;
}

export interface RoomMenuItem {
  /** The listing's server id. */
  id: number;
  title: string;
  /** Whole shillings. */
  price: number;
  unit: string;
}

/** The answer of GET emergency. */
export interface EmergencyNumbers {
  numbers: EmergencyNumber[];
}
