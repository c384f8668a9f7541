import type { HistoryEntry } from '../../../../src/conditions/history/types';
import { drawn, SOURCES, uploaded } from '../heritage/site';

/** An entry of the sample history as it is written down. */
interface Written
  extends Pick<HistoryEntry, 'slug' | 'label' | 'title' | 'short' | 'site' | 'shop'>,
    Partial<Pick<HistoryEntry, 'status'>> {
  /** Paragraphs. */
  text: string[];
  /** Pictures by their names, each with what it shows. */
  pictures?: Record<string, string>;
}

export interface WrittenPeriod extends Written {
  stories: Written[];
}

const ours = /^(her|item)-/;

/** The entry as the town keeps it. */
export const entryOf = ({ text, pictures = {}, ...written }: Written): Omit<HistoryEntry, 'words'> => ({
  status: 'ok',
  ...written,
  body: text.join('\n\n'),
  photos: Object.entries(pictures).map(([name, cap]) => ({
    ...(ours.test(name) ? drawn(name) : uploaded(name)),
    cap,
  })),
  sources: SOURCES!.map(({ t }) => [t, '']),
});
