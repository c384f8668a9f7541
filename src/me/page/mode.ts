import { go, viewOf } from '../../shell/views/views';
import { mode } from '../business-mode';

export function xSetMode(business: 0 | 1): void {
  mode.set(business ? 'biz' : 'guest');
  go('mimi');
  const view = viewOf('mimi');
  view.scrollTop = 0;
  // What a business does starts at the switch; all over it stays as it was.
  if (business) view.querySelector('.me-mode')?.scrollIntoView();
}
