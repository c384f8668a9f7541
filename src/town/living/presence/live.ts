import { mcPump } from '../../../map/frames';
import { boxOf } from '../../../map/geometry';
import { labelsDue, namesOfPeople } from '../../../map/labels/labels';
import { llXY } from '../../../map/units';
import { zoomLevel } from '../../../map/view';
import { api } from '../../../server/requests/api';
import { SV } from '../../../server/state';
import { now } from '../../../shell/clock';
import { after } from '../../../shell/hooks';
import { html } from '../../../shell/markup';
import { call } from '../../../shell/operations-table';
import { k29T } from '../../../shell/text/words';
import type { Word } from '../../../words';
import { awake } from '../layer/awake';
import { actRefresh } from '../layer/layer';
import { actorPos, measured } from '../model/route';
import { drawOnMap } from '../on-map';
import { QZV } from '../state';
import type { Actor } from '../types';
import { FIRST_LOOK } from './looks';
import { liveNames } from './name-room';
import { isSeen, sharingChanged } from './sharing-now';
import type { LivePresence } from './types';

/** People who share their position stand on the map of those who may see them, and glide to where they go. */

type Role = LivePresence['role'];

const ROLES: Record<Role, { emoji: string; sub(row: LivePresence): string; note?: Word }> = {
  me: { emoji: '📍', sub: () => k29T('You — live on the map') },
  friend: {
    emoji: '🙂',
    sub: () => k29T('Friend · live'),
    note: 'Sharing their live location with you. It stops by itself after two hours.',
  },
  provider: { emoji: '🧑🏾‍🔧', sub: ({ kind }) => `${kind || k29T('Shop')} · ${k29T('on duty now')}` },
  courier: {
    emoji: '🛵',
    sub: () => k29T('Bringing your order'),
    note: 'Your order is on its way. The dot moves as they walk.',
  },
};

/** What the server says of them, as a figure. */
function facts(row: LivePresence): Omit<Actor, 'id'> {
  const { lat, lng, name, role, avatar = FIRST_LOOK, label, shop, order } = row;
  // A role that this app does not know yet.
  const { emoji, sub, note } = ROLES[role] ?? { emoji: '🙂', sub: () => '' };
  return {
    kind: 'avatar',
    live: true,
    role,
    avatar,
    order,
    emoji,
    path: [[lat, lng]],
    name: role === 'me' ? k29T('You') : name,
    sub: [sub(row), label].filter(Boolean).join(' · '),
    note: note && k29T(note),
    act: shop ? { t: 'shop', ref: shop, label: k29T('Open the shop') } : undefined,
  };
}

/** The figure of a row. Who was there already glides on from where they are seen now. */
function figureOf(row: LivePresence, known: Actor | undefined, at: number): Actor {
  const to = llXY(row.lat, row.lng);
  const from = (known && actorPos(known, at)?.p) ?? to;
  const figure = Object.assign(known ?? {}, { id: `live-${row.id}`, ...facts(row) });
  // Who has not moved goes on to where they were going.
  if (figure._to?.join() === to.join()) return figure;
  const _r = { ...measured([to]), bb: boxOf([from, to]) };
  return Object.assign(figure, { _from: from, _to: to, _t0: known ? at : 0, _r });
}

/** Shows exactly these people: who is missing is gone at once. */
export function mergeLive(rows: readonly LivePresence[]): void {
  const at = now();
  const known = new Map(QZV.live.map(actor => [actor.id, actor]));
  QZV.live = rows.map(row => figureOf(row, known.get(`live-${row.id}`), at));
  actRefresh();
  if (known.size || rows.length) {
    labelsDue();
    mcPump();
  }
  sharingChanged();
}

/** An answer that was asked for before the person stopped still shows them. */
let asked = 0;
export const notAnswered = (): void => void asked++;

/** When the positions were last read, ms. Somebody who walks is soon somewhere else. */
let read = 0;
const OLD = 120_000;

/** Reads who can be seen now. Without an answer they stay for a moment where they were. */
export async function liveRefresh(): Promise<void> {
  const { on, user } = SV;
  if (!on || !user) return;
  const mine = ++asked;
  // People move: an answer from a moment ago is of no use.
  const rows = await api<LivePresence[]>('GET', 'presence', undefined, {}).catch(() => undefined);
  if (mine !== asked || SV.user?.id !== user.id) return;
  if (Array.isArray(rows)) {
    read = now();
    mergeLive(rows);
  } else if (QZV.live.length && now() - read > OLD) mergeLive([]);
}

/** The next person on this phone sees nobody of the last one's. */
function forgetPeople(): void {
  notAnswered();
  Object.assign(QZV, { liveMe: null, av: {} });
  mergeLive([]);
}

const EVERY = 10_000;

/** Positions are read while somebody looks at the map from near enough. */
export function startLivePeople(): void {
  after('onMapButtons', 'live', others =>
    isSeen() ? [...others, { text: html`<i>●</i> Live · Stop`, action: call('stopLive') }] : others,
  );
  namesOfPeople.give(liveNames);
  after('clearAccount', 'live people', forgetPeople);
  drawOnMap();
  void liveRefresh();
  setInterval(() => {
    if (zoomLevel() >= 4 && awake()) void liveRefresh();
  }, EVERY);
}
