import type { EmergencyNumber } from '../../../src/server/types';

/** The local numbers that the team has checked: "GET emergency" and "GET health/now" both give this list. */
export const EMERGENCY_NUMBERS: EmergencyNumber[] = [
  { name: 'Zandrel Police Station', phone: '+254 700 000 901' },
  { name: 'Zandrel Hospital', phone: '+254 700 000 303' },
  { name: 'Ambulance boat', phone: '+254 700 000 902' },
  { name: 'Sea rescue', phone: '+254 700 000 903' },
];
