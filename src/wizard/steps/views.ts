/*
 * Gives the view of a step by its number. Each entry is a function, so a view is read when it is
 * asked for and not while the modules load. The first step brings just its markup, and its view is
 * put together here.
 */
import { mediaStep } from '../media/media';
import { priceStep } from '../price/price';
import { UNITS } from '../state';
import { unitsStep } from '../units/units';
import { amenitiesStep } from './amenities';
import { detailsStep } from './details';
import { kindStep } from './kind';
import { nameStep } from './name';
import { placeStep } from './place';
import { policiesStep } from './policies';
import { reviewStep } from './review';
import type { StepView } from './step-view';

/** The steps by their numbers; the first one needs no draft. */
export const QZW_VIEWS: Record<number, () => StepView> = {
  1: () => ({ asks: ['kind'], markup: kindStep }),
  2: () => nameStep,
  3: () => detailsStep,
  4: () => amenitiesStep,
  5: () => mediaStep,
  6: () => placeStep,
  7: () => priceStep,
  8: () => policiesStep,
  9: () => reviewStep,
  [UNITS]: () => unitsStep,
};
