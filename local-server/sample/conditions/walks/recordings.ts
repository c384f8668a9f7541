import type { RowOf } from '../../../store/town';

type KeptRecording = RowOf<'walk_audio'>;

/** The stops that have a voice of their own; a computer speaks them. */
export const SAMPLE_RECORDINGS: Omit<KeptRecording, 'id' | 'plays'>[] = [0, 1, 4].map(stop => ({
  walk: 1,
  stop,
  lang: 'en',
  url: `/uploads/walk-1-${stop}.webm`,
  guide: 'the sample voice',
}));
