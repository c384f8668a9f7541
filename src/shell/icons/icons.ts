import { type Html, nothing, ownMarkup } from '../markup';
import { drawn, KI } from './drawings';

export { KI };

/** One icon; an unknown name gives nothing. */
export const ki = (name: string, classes = ''): Html =>
  Object.hasOwn(KI, name) ? ownMarkup(drawn(name, classes ? `ki ${classes}` : 'ki')) : nothing;

/** The icon, or what is given in its place (an emoji) when there is no such drawing. */
export const kq = <T>(name: string, fallback: T): Html | T => (Object.hasOwn(KI, name) ? ki(name) : fallback);

/** Key of a chip on the map bar to its icon; other chips keep their emoji. */
export const KI_CHIP: Record<string, string> = {
  sail: 'dhow',
  boat: 'boat',
  food: 'dele',
  stay: 'house',
  experience: 'rosette',
  fish: 'fish',
  heritage: 'eye',
  history: 'fort',
  land: 'palm',
  hire: 'kofia',
};

/** Title of a menu row to its icon; other rows keep their emoji. */
export const KI_ROW: Record<string, string> = {
  Alerts: 'bell',
  Messages: 'chat',
  'Emergency & SOS': 'buoy',
  'Swahili phrasebook': 'scroll',
  'WhatsApp Marhalo Zandrel': 'chat',
  'Offline map': 'download',
  Language: 'globe',
  'Airport boat': 'plane',
  Community: 'people',
  'Zandrel passport': 'plaque',
  'Street contacts': 'people',
  'Shop Zandrel crafts': 'shopzandrel',
  'Shop Zandrel': 'shopzandrel',
  'Hire local help': 'kofia',
  'Zandrel culture': 'door',
  'Fresh fish': 'fish',
  Events: 'siwa',
  'Prayer times': 'minaret',
  'Tides & weather': 'tide',
  'Plant mangroves': 'mangrove',
  'Boat Pass': 'boat',
  'Boat taxi': 'boat',
  'Local hire — HQ': 'kofia',
  'Shop Zandrel — HQ': 'kikapu',
  'Promotions on Explore': 'siwa',
  "Post today's catch": 'fish',
  'Recipes & cooking class': 'dele',
  Settings: 'settings',
  'Follow us': 'heart',
  'Weekly summary by SMS': 'chart',
};
