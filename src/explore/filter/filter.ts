import { V40 } from '../../discover/state';
import { renderMap } from '../../map/commit';
import { dropFeed } from '../../places/feed/feed-state';
import { dropFilter, type Filter, filterEnded, filterStore, QZF, qzfUntil } from '../../places/feed/filter';
import { V30 } from '../../places/state';
import { now } from '../../shell/clock';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { toast } from '../../shell/toast';
import { drawAgain } from '../../shell/views/draw-again';
import { v331Bar } from './filter-button';

/** Sets the one filter, and brings everything that it narrows in line. */

function v331Apply(): void {
  dropFeed();
  renderMap();
  v331Bar();
  drawAgain('discover', call('v30Discover'));
}

/** Puts another filter in the place of the last one; how long it holds stays as it was chosen. */
export function qzfSet(fields: Partial<Filter>, showResults = false): void {
  const filter = { keep: QZF.now?.keep ?? 'auto', ...fields };
  QZF.now = { ...filter, until: qzfUntil(filter.keep) };
  filterStore.set(QZF.now);
  watchEnd();
  if (showResults) v331Results();
  else v331Apply();
}

/** Shows in the feed what the filter leaves. */
export function v331Results(): void {
  V40.dtab = QZF.now?.cat || 'all';
  V30.tag = 'all';
  QZF.tabSet = true;
  dropFeed();
  renderMap();
  v331Bar();
  run(call('v30Discover'));
}

function drop(): void {
  if (QZF.tabSet) V40.dtab = 'all';
  QZF.tabSet = false;
  dropFilter();
  v331Apply();
}

export function qzfReset(): void {
  drop();
  toast(html`Back to everything`);
}

const LONGEST = 2 ** 31 - 1;
let end: ReturnType<typeof setTimeout> | undefined;

/** The filter goes by itself when its time is over. */
export function watchEnd(): void {
  clearTimeout(end);
  if (!QZF.now?.until) return;
  const left = Math.max(0, QZF.now.until - now()) + 1;
  end = setTimeout(() => (filterEnded() ? drop() : watchEnd()), Math.min(left, LONGEST));
}
