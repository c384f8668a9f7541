import type { SizeGuide } from '../../places/types';

/** The size charts of a shop, and what new ones can begin with. */
export interface SizeGuides {
  guides: SizeGuide[];
  templates: Pick<SizeGuide, 'name' | 'cols' | 'rows'>[];
  note: string;
  mark?: string;
}
