import { now } from '../../shell/clock';
import { html } from '../../shell/markup';
import { toast } from '../../shell/toast';
import { shoreWords } from '../../town/walking/shore-words';
import { WALK } from '../../town/walking/walk-state';
import { v349PrayNote } from './notes';

/** What the map says about the way comes first, ms. */
const AFTER_THE_WAY = 1200;

/** Somebody sets out: they hear of a prayer that closes shops, and of sea and darkness on their way. */
export function settingOut(): void {
  if (!WALK.on) return;
  const prayer = v349PrayNote(now());
  const sea = WALK.way && shoreWords(WALK.way);
  if (prayer || sea) setTimeout(() => toast(html`${sea} ${prayer}`, 7500), AFTER_THE_WAY);
}
