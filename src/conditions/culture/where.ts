import { type Place, plPick } from '../../map/picker/picker';
import { sendForm, tell } from '../../server/requests/send-form';
import { html } from '../../shell/markup';
import { isOpen } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';

/** The town and its islands, degrees. */
const SOUTH = -2.6;
const NORTH = -1.5;
const WEST = 40.5;
const EAST = 41.7;

/** So long the phone may look for itself, ms. */
const SEARCH = 12_000;

const inTown = ([lat, lng]: Place): boolean => lat >= SOUTH && lat <= NORTH && lng >= WEST && lng <= EAST;

/** Where something was found: where the phone is, else where the person taps the map, if they do. `still` says whether that matters. */
function funWhere(then: (place?: Place) => void, still = (): boolean => true): void {
  const byHand = (message = html`👆 Tap the spot on the map`): void => {
    if (still()) plPick(then, message);
  };
  if (!navigator.geolocation) return byHand();
  toast(html`📡 Finding you…`, SEARCH);
  navigator.geolocation.getCurrentPosition(
    ({ coords }) => {
      const place: Place = [coords.latitude, coords.longitude];
      if (!inTown(place)) byHand(html`👆 You seem to be outside Zandrel — tap the spot on the map`);
      else if (still()) then(place);
    },
    () => byHand(),
    { enableHighAccuracy: true, timeout: SEARCH, maximumAge: 30_000 },
  );
}

export interface Position {
  lat: number;
  lng: number;
}

/**
 * Sends a form together with the place of what it tells. A tap on the map closes the sheet, so after a failure `again`
 * opens the form with all that was in it, as it does for whoever taps nothing. Who leaves the form before the place is known
 * sends nothing.
 */
export const sendWithPlace = (
  form: HTMLFormElement,
  about: string,
  send: (place: Position) => Promise<void>,
  again: () => void,
): Promise<void> =>
  sendForm(form, about, async () => {
    const place = await new Promise<Place | undefined>(known =>
      funWhere(known, () => form.isConnected && isOpen('sheet')),
    );
    if (!place) {
      again();
      return false;
    }
    try {
      await send({ lat: place[0], lng: place[1] });
    } catch (error) {
      if (isOpen('sheet')) throw error;
      again();
      tell(error);
    }
  });
