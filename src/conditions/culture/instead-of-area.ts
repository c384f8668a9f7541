import { V9_P } from '../../places/pop/areas';
import { call, run } from '../../shell/operations-table';

/** Areas of which the heritage book or a topic tells open that in place of a page of their own. */
export function tellOfArea(next: (id: string) => void, id: string): void {
  const { her, topic } = V9_P[id] ?? {};
  if (her) run(call('v334Site', her));
  else if (topic) run(call('v336Topic', topic));
  else next(id);
}
