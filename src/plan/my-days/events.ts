import type { DayEvent } from './types';
import './my-days.css';
import { k29EvKeep, k29EvList } from '../../places/card/saved-events';
import { eventOf } from '../../places/events';
import type { EventRecord } from '../../server/types';
import { nice, townDay } from '../../shell/calendar/dates';
import type { Hooks } from '../../shell/hooks';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { call, self, tap } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { toast } from '../../shell/toast';
import { dayPicks, k29Has, k29Save } from './picks';
import { dayEvent, eventPick, K29 } from './whats-on';

/** Events are saved, and picked for a day. */

const isSaved = (id: number): boolean => k29EvList().some(one => one.id === id);

/** The event of which a page of its own was shown last: it need not be listed. */
let shown: EventRecord | undefined;

function eventWith(id: number): DayEvent | undefined {
  const event = eventOf(id) ?? (shown?.id === id ? shown : undefined);
  return event ? dayEvent(event) : K29.data.events.find(one => one.id === id);
}

const saveText = (on: boolean): Html =>
  html`${ki(on ? 'heartf' : 'heart')}<b>${on ? html`Saved` : html`Save`}</b>`;

/** Buttons below the card of an event. */
export function k29EvActs(buttons: Html[], event: EventRecord): Html[] {
  const { id, title } = event;
  const { book } = dayEvent(event);
  const on = isSaved(id);
  return [
    ...buttons,
    html`<div class="md-e"><button ${tap('evOpen', id)}>${ki('ticket')}<b>${
      book ? html`Book` : html`Details`
    }</b></button><button aria-pressed="${String(on)}" ${tap('k29EvSave', id, self)}>${saveText(on)}</button><button ${tap(
      'shareThing',
      'event',
      String(id),
      title,
    )}>${ki('share')}<b>Share</b></button><button ${tap('k29EvPick', id)}>${ki('plus')}<b>Add to my days</b></button></div>`,
  ];
}

type Tiles = ReturnType<Hooks['evPlan']>;

/** The same on the page of an event, before what else goes with a day there. */
export function onEventPage(tiles: Tiles, event: EventRecord): Tiles {
  const { id } = event;
  shown = event;
  const on = isSaved(id);
  return [
    { icon: ki(on ? 'heartf' : 'heart'), name: on ? 'Saved' : 'Save', action: call('k29EvSave', id, self) },
    { icon: ki('plus'), name: 'Add to my days', action: call('k29EvPick', id) },
    ...tiles,
  ];
}

/** Saves an event, or no longer; the button shows it. */
export function k29EvSave(id: number, button?: HTMLElement): void {
  const others = k29EvList().filter(one => one.id !== id);
  const on = !isSaved(id);
  const { title = 'Event', starts = '', ends, venue = '' } = eventWith(id) ?? {};
  k29EvKeep(on ? [{ id, title, starts, ends: ends || starts, venue }, ...others] : others);
  toast(on ? html`Saved. Find it under Me, Saved.` : html`Removed from Saved`);
  if (!button) return;
  button.setAttribute('aria-pressed', String(on));
  draw(button, saveText(on));
}

/** Picks an event for its first day, or for today when it has begun. */
export function k29EvPick(id: number): void {
  const event = eventWith(id);
  if (!event) return;
  const day = [event.starts, townDay()].sort()[1]!;
  const pick = eventPick(event, day);
  if (k29Has(pick.k)) return toast(html`Already in My days`);
  k29Save([...dayPicks(), pick]);
  toast(html`Added to My days · ${nice(day)}`);
}
