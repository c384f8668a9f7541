import { type Html, html } from '../../shell/markup';
import { serverText } from '../../shell/text/words';
import { waitingPhotos } from '../media/waiting';
import { refusals } from '../queue';
import { nameOf } from '../two-editors';
import type { ListingDraft } from '../types';
import { stepOf } from './step-view';

/** What a listing lacks before it can go live, and the step in which it is mended. */
interface Lack {
  what: Html;
  step: number;
  /** The server did not take it as it was typed. */
  refused?: true;
  /** It is on its way there. */
  comes?: boolean;
}

export const PHOTOS = 5;

export function lacksOf(draft: ListingDraft): Lack[] {
  const waiting = waitingPhotos(draft).length;
  const come = (least: number): boolean => waiting > 0 && draft.photos.length + waiting >= least;
  return [
    ...refusals(draft).map(
      ([field, why]): Lack => ({
        what: html`${nameOf(field, draft.kind)}${why && html`: ${serverText(why)}`}`,
        step: stepOf(field),
        refused: true,
      }),
    ),
    ...draft.check.missing.map(
      ({ l, step, photos = 1 }): Lack => ({
        what: html`${serverText(l)}`,
        step,
        comes: step === PHOTOS && come(photos),
      }),
    ),
  ];
}
