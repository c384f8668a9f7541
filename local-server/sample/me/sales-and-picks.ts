/*
 * Sample data for sales that people can watch and for businesses that are singled out, both tied
 * to a business by its slug.
 */
import type { BusinessPick } from '../../../src/me/zandrel/types';

/** Makers who sell while people watch, each day from one hour to another. */
export const LIVE_SALES: [title: string, business: string, from: string, to: string][] = [
  ['A carved chest from plank to polish', 'juma-the-carver', '10:00', '12:00'],
  ['Silver rings, made while you wait', 'silver-lane', '16:00', '17:30'],
  ['Kikois of the new season', 'kikoi-kona', '20:00', '21:00'],
];

/**
 * The name is written out beside the slug and not looked up, so a business that is renamed has to
 * be changed here too.
 */
export const PICKS: BusinessPick[] = [
  {
    slug: 'jiko-la-majirani',
    name: 'Jiko la Majirani',
    label: 'Pick of the week',
    why: 'Cooked for forty people when the ferry broke down, and charged for ten',
  },
  {
    slug: 'women-of-the-creek',
    name: 'Women of the Creek',
    label: 'Pick of the month',
    why: 'Nine of ten of their seedlings are still standing a year later',
  },
  {
    slug: 'salim-and-brothers',
    name: 'Salim & Brothers',
    label: 'Pick of the year',
    why: 'Two hundred sails, and every one of them came back before dark',
  },
];
