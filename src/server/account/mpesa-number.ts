import { kenyan, phoneNumber } from '../../shell/text/phone';
import type { Word } from '../../words';
import { lastPhone } from '../requests/layers/retry';
import { SV } from '../state';

/** M-Pesa reaches Kenyan numbers alone. */
export const isMpesa = (typed: string): boolean => kenyan(typed) !== '';

export const NO_MPESA: Word = 'Add a Kenyan phone number for M-Pesa';

/** A number of another country: businesses can call it, and M-Pesa cannot. */
export const isAbroad = (typed: string): boolean => !isMpesa(typed) && phoneNumber(typed) !== '';

/** A Kenyan number as people write it; the end of a foreign one could be a stranger's. */
const local = (phone = ''): string => (phone.startsWith('254') ? `0${phone.slice(3)}` : '');

/** The account's own number, when M-Pesa can reach it. */
export const accountNumber = (): string => local(SV.user?.phone);

/** What an empty M-Pesa field begins with: the account's number, else the one of the last order. */
export const ownNumber = (): string => accountNumber() || (isMpesa(lastPhone.get()) ? lastPhone.get() : '');
