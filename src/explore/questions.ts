import type { Word } from '../words';

export type Question = readonly [says: Word, rule: string, about?: string];

/**
 * The questions that the app itself offers. Each carries the rule that answers it, and what that is asked in English: what
 * stands on the button is only shown, in any language.
 */
export const QUESTIONS = {
  sunsetSail: ['Sunset sail tonight', 'sail', 'sunset sail'],
  eatNow: ['Where can I eat now?', 'eat'],
  nextBoat: ['Next boat to Zandrel town', 'transport', 'boat to Zandrel Town'],
  lowTide: ['When is low tide?', 'tide'],
  familyDay: ['Plan a family day', 'family'],
  henna: ['Henna in Shela', 'found', 'henna'],
  planDay: ['Plan my day', 'plan'],
  cheaper: ['Make it cheaper', 'cheaper'],
  wellness: ['Add wellness', 'wellness'],
  forFamily: ['Family-friendly version', 'family'],
  events: ['What’s on this month?', 'events'],
  bestSail: ['Best sunset sail', 'sail', 'sunset sail'],
  walkToShela: ['When can I walk to Shela?', 'tide'],
  tideCurve: ['Full tide curve', 'tideCurve'],
  boat: ['Book a boat', 'transport'],
  bookIt: ['Book it', 'bookIt'],
  openSail: ['Join an open sail (split cost)', 'openSail'],
  halalFood: ['Halal food near me', 'eat', 'halal'],
  feast: ['Book a feast', 'feast'],
  allFood: ['Show all food', 'allFood'],
} as const satisfies Record<string, Question>;

/** These rules answer in words, which the town's assistant does where it is on; the others open a screen. */
export const TOLD: readonly string[] = ['sail', 'eat', 'tide', 'found', 'wellness'];

export type QuestionKey = keyof typeof QUESTIONS;
