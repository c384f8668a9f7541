import type { Person } from '../store/town';

/** The phone number that somebody has proved to be theirs. */
export const phoneOf = ({ phone, unproved }: Person): string => (phone === unproved ? '' : phone);
