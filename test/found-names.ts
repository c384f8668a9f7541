import type { SearchSection } from '../src/places/search/types';

/** What the rows of a section of the search are called. */
export const namesIn = ({ key: _, ...found }: SearchSection): string[] =>
  (Object.values(found)[0] as { title?: string; n?: string; name?: string }[]).map(
    ({ title, n, name }) => (title ?? n ?? name)!,
  );
