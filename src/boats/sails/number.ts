import { accountNumber, ownNumber } from '../../server/account/mpesa-number';
import { storedText } from '../../shell/storage/stored';

/** The M-Pesa number that paid for seats last. */
export const lastNumber = storedText('qz26-ph');

/** What an empty field begins with. */
export const payFrom = (): string => accountNumber() || lastNumber.get() || ownNumber();
