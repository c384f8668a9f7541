import type { HeritageSite, SitePage, SitePhoto } from '../../../../src/places/heritage/types';

/** A site of the sample town as it is written down; what hangs on other records is looked up. */
export interface KnownSite
  extends HeritageSite,
    Pick<
      SitePage,
      'marks' | 'photos' | 'videos' | 'history' | 'timeline' | 'visit' | 'approx' | 'thin' | 'fee' | 'getting'
    > {
  /** Titles of the listings that lead there. */
  offers?: string[];
  /** It lives on gifts. */
  gifts?: boolean;
}

const CREDIT = 'Drawing · Marhalo Zandrel';

/** A picture that comes with the app, or one that people of the town uploaded. */
export const drawn = (name: string): SitePhoto => ({ f: `/app/img/p/${name}.webp`, c: CREDIT });
export const uploaded = (name: string): SitePhoto => ({ f: `/uploads/${name}.webp`, c: CREDIT });

/** Nobody is made up as a source. */
export const SOURCES: SitePage['sources'] = [
  { t: 'Sample text, written to try the app: the town’s own historians have not checked it yet' },
];
