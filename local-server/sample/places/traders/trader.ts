import type { KitchenLimits } from '../../../../src/market/food/types';
import type { Provider } from '../../../../src/places/types';
import type { Business, Details } from '../../../store/town';
import type { Place, Row } from '../sample-listings';

/** What a trader sells; category and place are the trader's own unless it says otherwise. */
export type Ware = Omit<Row, 'by' | 'cat' | 'at'> & { cat?: string; at?: Place; more?: Details };

/** Somebody of the sample town with all that they sell. */
export interface Trader
  extends Pick<Provider, 'hours' | 'tagline' | 'bio' | 'verified' | 'checked' | 'phone'>,
    Pick<Business, 'health'> {
  name: string;
  /** What they are, in words. */
  kind: string;
  category: string;
  at: Place;
  languages?: string[];
  amenities?: string[];
  /** It cooks for the town, within these limits. */
  kitchen?: KitchenLimits;
  sells: Ware[];
}
