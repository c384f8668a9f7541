import type { CultureTopic, HeritageSite, SitePage, TourSlide, TownHistory } from './types';

/** The heritage sites of the town and its history; none until they have been read. */
export const V334 = {
  sites: undefined as HeritageSite[] | undefined,
  /** When the sites were last read. */
  at: 0,
  hist: undefined as TownHistory | undefined,
  /** What is known about single sites, by their slugs, as far as it has been read. */
  pages: {} as Record<string, SitePage>,
};

/** The walks through the sites, and the topics of the town's culture. */
export const V336 = {
  /** By the slugs of the sites; none until they have been read. */
  tours: undefined as Record<string, TourSlide[]> | undefined,
  topics: [] as CultureTopic[],
  /** When they were last read. */
  at: 0,
  /** Whether heritage sites are in the person's plan, as far as this run knows, by social key. */
  plan: {} as Record<string, boolean>,
};
