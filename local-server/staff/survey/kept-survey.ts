import type { SurveyRecord } from '../../../src/staff/survey/types';
import { sampleSurvey } from '../../sample/staff/sample-survey';
import type { Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    survey?: KeptSurvey[];
  }
}

/** A record as the town keeps it. */
export interface KeptSurvey extends Omit<SurveyRecord, 'id' | 'by' | 'photos'> {
  id: number;
  /** Who recorded it. */
  person: number;
  /** The phone's own key: what comes twice is kept once. */
  client_id: string;
  /** Tag and address of each. */
  photos: { tag: string; photo: string }[];
}

export const surveyOf = (town: Town): KeptSurvey[] => {
  town.survey ??= sampleSurvey(town);
  return town.survey;
};
