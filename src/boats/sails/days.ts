import { townDay, townHours, townMoment } from '../../shell/calendar/dates';
import { dayWord } from '../../shell/calendar/day-text';
import { now } from '../../shell/clock';
import type { Html } from '../../shell/markup';
import { money } from '../../shell/text/money';
import type { Sail } from './types';

/** The day of the town so many days from now. */
export const k23D = (days: number): string => townDay(days);

const DARK = 18;

/** The first day on which a boat still leaves: nobody sets out after dark. */
export const nextSailing = (): string => k23D(townHours() < DARK ? 0 : 1);

export const hasLeft = ({ day, at }: Pick<Sail, 'day' | 'at'>): boolean => townMoment(day, at) <= now();

export const k23Nice = (day: string): Html => dayWord(day);

export const k23M = money;
