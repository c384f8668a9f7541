import { SV } from '../../server/state';
import { $ } from '../../shell/page';
import { k31Det } from '../catalogue/item-record';
import { listenToFingers } from './gestures';
import { kinSlides } from './kin';
import { K30, type OpenCard } from './open-card';
import { k31Check } from './page-check';
import { popAgain } from './pop-card';
import { addSlides, showSlide } from './pop-gallery';

/** What an open card gets when it stands. */

const isOpen = (card: OpenCard): boolean => K30.pop === card && $('k30pk') !== null;

export function growCard(card: OpenCard, layer: HTMLElement): void {
  if (!isOpen(card)) return;
  listenToFingers(layer);
  addKin(card);
  void addDetails(card);
}

/** The other things of the same people, behind the pictures. */
export function addKin(card: OpenCard): void {
  const kin = isOpen(card) && kinSlides(card);
  if (kin) addSlides(kin);
  if (card.leftAt) showSlide(card.leftAt);
  delete card.leftAt;
}

async function addDetails(card: OpenCard): Promise<void> {
  const { it } = card.d;
  // The server may have taken it off since.
  if (!it || !SV.on || !(await k31Det(it)) || !isOpen(card)) return;
  popAgain();
  const check = await k31Check(it);
  if (!check || !isOpen(card)) return;
  card.check = check;
  popAgain();
}
