import type { Kind, Part } from './people';

/**
 * Who hears of what: each kind of booking, and what can happen to it. Whoever has done it themselves is left out where it is
 * told. `nobody` also stands where it cannot happen.
 */

export type Turn =
  /** Its money is there. */
  | 'paid'
  /** It is settled that it takes place. */
  | 'confirmed'
  /** Another day, another hour, or in another way; or nobody knows just now whether it takes place. */
  | 'moved'
  /** Fewer people come than before. */
  | 'fewer'
  /** Its guest has called it off. */
  | 'off by guest'
  /** Whoever was to provide it has. */
  | 'off by seller'
  /** Somebody has to act by now. */
  | 'late'
  /** It does not take place, and nobody has called it off. */
  | 'failed'
  | 'done';

const nobody = [] as const;
const guests = ['pays', 'comes'] as const;
const sellers = ['provides', 'does', 'brings'] as const;
const everybody = [...guests, 'follows', ...sellers] as const;

export const WHO_HEARS = {
  /** Everything that is booked or bought from a business. */
  order: {
    paid: ['comes', 'provides', 'does'],
    confirmed: guests,
    moved: everybody,
    fewer: guests,
    'off by guest': everybody,
    'off by seller': everybody,
    late: ['pays', 'provides'],
    failed: everybody,
    done: nobody,
  },
  /** A sail that guests have started. It keeps its day; "moved" is from one price for the boat to a price for each seat. */
  sail: {
    paid: everybody,
    confirmed: everybody,
    moved: everybody,
    fewer: everybody,
    'off by guest': sellers,
    'off by seller': everybody,
    late: nobody,
    failed: everybody,
    done: nobody,
  },
  /** A boat across the water; it is paid on board or before. */
  ride: {
    paid: nobody,
    confirmed: [...guests, 'does'],
    moved: everybody,
    fewer: nobody,
    'off by guest': everybody,
    'off by seller': everybody,
    late: ['does'],
    failed: everybody,
    done: nobody,
  },
  /** A seat on a boat that leaves at fixed times. */
  seat: {
    paid: nobody,
    confirmed: guests,
    moved: nobody,
    fewer: nobody,
    'off by guest': nobody,
    'off by seller': [...guests, 'follows'],
    late: nobody,
    failed: [...guests, 'follows', 'does'],
    done: nobody,
  },
  /** What is carried to somebody's door; "confirmed" is that it is on its way. */
  delivery: {
    paid: nobody,
    confirmed: guests,
    // Whoever has it in their hands gives it to the next one.
    moved: [...guests, 'brings'],
    fewer: nobody,
    'off by guest': nobody,
    'off by seller': nobody,
    late: nobody,
    failed: guests,
    done: guests,
  },
  /** A runner who fetches something. It is paid and called off as an order; "confirmed" is that it is on its way. */
  errand: {
    paid: nobody,
    confirmed: guests,
    moved: nobody,
    fewer: nobody,
    'off by guest': nobody,
    'off by seller': guests,
    late: nobody,
    failed: nobody,
    done: guests,
  },
  /** A seat that is booked again for every day. */
  standing: {
    paid: nobody,
    confirmed: nobody,
    moved: nobody,
    fewer: nobody,
    'off by guest': nobody,
    'off by seller': [...guests, 'follows'],
    late: nobody,
    failed: nobody,
    done: nobody,
  },
  /** Somebody who is called for help at once; all who are free are asked, and the first to accept comes. */
  call: {
    paid: nobody,
    confirmed: guests,
    moved: nobody,
    fewer: nobody,
    'off by guest': ['does'],
    'off by seller': guests,
    late: nobody,
    failed: [...guests, 'does'],
    done: nobody,
  },
  /** People whom a business looks for: it is the one that may need them no more. */
  shift: {
    paid: nobody,
    confirmed: ['does'],
    moved: nobody,
    fewer: nobody,
    'off by guest': ['does'],
    'off by seller': ['provides'],
    late: nobody,
    failed: nobody,
    done: nobody,
  },
  /** A ready-made plan, until it has an order. */
  package: {
    paid: nobody,
    confirmed: guests,
    moved: nobody,
    fewer: nobody,
    'off by guest': ['provides'],
    'off by seller': guests,
    late: nobody,
    failed: guests,
    done: nobody,
  },
  /** Somebody who is hired for some hours or days. */
  hire: {
    paid: nobody,
    confirmed: [...guests, 'does'],
    moved: nobody,
    fewer: nobody,
    'off by guest': ['does'],
    'off by seller': [...guests, 'does'],
    late: ['does'],
    failed: [...guests, 'does'],
    done: guests,
  },
  /** A trip that strangers take together, with one business or with several. */
  trip: {
    paid: [...guests, 'provides', 'does'],
    confirmed: [...guests, 'provides', 'does'],
    moved: [...guests, 'provides', 'does'],
    fewer: [...guests, 'provides', 'does'],
    'off by guest': nobody,
    'off by seller': [...guests, 'provides', 'does'],
    late: guests,
    failed: [...guests, 'provides', 'does'],
    done: nobody,
  },
  /** What one party has on such a trip. */
  places: {
    paid: nobody,
    confirmed: nobody,
    moved: nobody,
    fewer: nobody,
    'off by guest': nobody,
    'off by seller': nobody,
    late: nobody,
    failed: [...guests, 'provides', 'does'],
    done: nobody,
  },
  /** A far voyage that several people would like in the same month; "confirmed" is that they fill a boat. */
  voyage: {
    paid: nobody,
    confirmed: [...guests, 'provides'],
    moved: guests,
    fewer: nobody,
    'off by guest': nobody,
    'off by seller': nobody,
    late: nobody,
    failed: nobody,
    done: nobody,
  },
} as const satisfies Record<Kind, Record<Turn, readonly Part[]>>;
