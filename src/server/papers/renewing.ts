import { townDay } from '../../shell/calendar/dates';
import type { SentPaper } from './types';

/** Days before its end at which a paper has to be thought of, and the new one can be sent. */
const SOON = 30;

export const toRenew = ({ status, expires }: Pick<SentPaper, 'status' | 'expires'>): boolean =>
  status === 'rejected' || status === 'expired' || (expires !== '' && expires <= townDay(SOON));
