import { provider } from '../../shell/hooks';
import type { Action } from '../../shell/operations-table';

/** The figures of the town come late: until then nobody is on the map. */

/** Whether they are shown at all may have changed. */
export const refreshFigures = provider((): void => {});

/** Puts them where they belong in the view last written. */
export const putFigures = provider((): void => {});

/** In a movement they hold still and go along with the map, but not as far as that they would be as tall as houses. */
export const holdFigures = provider((): void => {});

interface SeenFigure {
  action: Action;
  text: string;
  at: DOMRect;
}

/** Who is on the screen, for those who do not tap. */
export const figuresSeen = provider((): SeenFigure[] => []);

/** What a tap opens on a figure, at a point in screen pixels from the map's corner. */
export const figureAt = provider((_px: number, _py: number): Action | undefined => undefined);
