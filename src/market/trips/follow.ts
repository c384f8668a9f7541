import { after } from '../../shell/hooks';
import { storedText } from '../../shell/storage/stored';
import { followToday } from './trip-card';

/** What the app keeps an eye on for somebody who has booked a trip, whatever they look at. */

const CARD_AFTER = 4000;
const COUNT_AFTER = 5000;
const WIDGET_AFTER = 9000;
const WIDGET_AGAIN = 600_000;

export function followTrips(): void {
  if (storedText('qz-live-share').get()) void import('./live-share').then(({ goOnSharing }) => goOnSharing());
  setTimeout(followToday, CARD_AFTER);
  // The Me button counts what is ahead, whether or not its screen has been opened.
  const count = (): void => void import('./other-trips').then(({ tripsChanged }) => tripsChanged());
  setTimeout(count, COUNT_AFTER);
  after('accountKnown', 'trips ahead', count);
  after(
    'newDay',
    'orders',
    () => void import('../orders/follow-orders').then(({ drawOrders }) => drawOrders()),
  );
  if (!window.QZNative?.widget) return;
  setTimeout(keepWidget, WIDGET_AFTER);
  // The home screen shows nothing of whoever signs out.
  after('clearAccount', 'widget', () => void drawWidget());
}

const drawWidget = (): Promise<void> => import('./widget').then(({ freshWidget }) => freshWidget());

function keepWidget(): void {
  void drawWidget();
  setInterval(drawWidget, WIDGET_AGAIN);
}
