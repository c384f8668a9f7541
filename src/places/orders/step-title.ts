import type { TimelineEvent } from '../../me/trips/types';
import { mixedText } from '../../shell/text/words';

/** What a step of the trip is called in the language of whoever reads it. */
export const stepTitle = ({ title, as_written }: Pick<TimelineEvent, 'title' | 'as_written'>): string =>
  as_written ? title : mixedText(title);
