import { lastPhone } from '../server/requests/retry';
import { SV } from '../server/state';

export const MPESA = /^(\+?254|0)?[17]\d{8}$/;

export const isMpesa = (typed: string): boolean => MPESA.test(typed.replace(/[\s-]/g, ''));

export const NO_MPESA = 'Add a Kenyan phone number for M-Pesa';

/** A Kenyan number as people write it; the end of a foreign one could be a stranger's. */
const local = (phone = ''): string => (phone.startsWith('254') ? `0${phone.slice(3)}` : '');

/** What an empty M-Pesa field begins with: the account's number, else the one of the last order. */
export const ownNumber = (): string => local(SV.user?.phone) || lastPhone.get();
