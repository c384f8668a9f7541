import { hookPoint } from '../../shell/hooks';
import { V30 } from '../state';

/** Called by whatever changes what the feed is made of; screens that show it draw it again. */
export const dropFeed = hookPoint('dropFeed', (): void => {
  V30.feed = null;
}, ['explore sheet', 'feed screen']);
