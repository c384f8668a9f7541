import { type Action, call } from '../shell/operations-table';
import { markTaps } from './map-taps';

/** What a tap on a name or pill of the overview opens: its kind, and which one. Features add theirs. */
export const OVERLAY_ACTIONS: Record<string, (which: string) => Action> = {
  profile: id => call('v9Prof', id),
  event: id => call('evOpen', Number(id)),
  'item-card': id => call('k30FromMap', 'item', id),
};

/** The action behind a mark such as "profile:shela"; none while its screen is still to come. */
export function overlayAction(mark: string): Action | undefined {
  const [kind, ...which] = mark.split(':');
  return OVERLAY_ACTIONS[kind!]?.(which.join(':'));
}

export function installOverviewTaps(): void {
  markTaps.ov = overlayAction;
}
