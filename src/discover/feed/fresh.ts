import { readProviders } from '../../places/catalogue/providers';
import { dropFeed } from '../../places/feed/feed-state';
import { v36News } from './news';

/** Asks for the businesses and for what is new; the screen follows the feed. */
export async function readDiscover(): Promise<void> {
  await Promise.all([readProviders(), v36News()]);
  dropFeed();
}
