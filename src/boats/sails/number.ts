import { SV } from '../../server/state';
import { storedText } from '../../shell/storage/stored';

/** The M-Pesa number that paid for seats last. */
export const lastNumber = storedText('qz26-ph');

const own = (): string => SV.user?.phone?.replace(/^254/, '0') ?? '';

/** What an empty field begins with. */
export const payFrom = (): string => own() || lastNumber.get();
