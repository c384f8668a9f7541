import type { Word } from '../words';
import type { HireCheck } from './types';

/** What the office checks about a person, as guests read it. */
export const CHECKS: Record<HireCheck, Word> = {
  id: 'ID checked',
  photo: 'Photo',
  references: 'References',
  good_conduct: 'Police good-conduct certificate',
  first_aid: 'First aid',
  licence: 'Licence',
  certificate: 'Certificate',
  portfolio: 'Portfolio',
};

export const isCheck = (key: string): key is HireCheck => Object.hasOwn(CHECKS, key);
