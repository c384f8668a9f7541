import { now } from '../../shell/clock';
import { html } from '../../shell/markup';
import { toast } from '../../shell/toast';
import { WALK } from '../../town/walking/walk-state';
import { v349PrayNote, v349Tide } from './notes';

/** What the map says about the way comes first, ms. */
const AFTER_THE_WAY = 1200;

/** Somebody sets out: they hear of a prayer that closes shops, and of a sea that covers the beach. */
export function settingOut(): void {
  if (!WALK.on) return;
  const prayer = v349PrayNote(now());
  const { ok, walk } = v349Tide(now());
  const tide = ok && !walk && html`The tide is high: this route keeps to the lanes, off the beach.`;
  if (prayer || tide) setTimeout(() => toast(html`${prayer} ${tide}`, 6500), AFTER_THE_WAY);
}
