import { ofBusiness, workedOn } from '../../../server/account/of-business';
import { api } from '../../../server/requests/api';
import { SV } from '../../../server/state';
import { after } from '../../../shell/hooks';
import { storedJson } from '../../../shell/storage/stored';
import { actRefresh } from '../layer/layer';
import { QZV } from '../state';
import type { Actor, ActorFacts } from '../types';

/** Figures that people made: those that are published for everyone, and those that stay on this phone. */

const kept = storedJson<ActorFacts[]>('qz-actors', []);

/** What is known of a figure, without what belongs to this run of the app. */
export const stripA = ({ _r, _held, ...actor }: Actor): Actor => actor;

export const saveLocalActors = (): boolean => kept.set(QZV.local.map(stripA));

/** Puts a figure in the place of the one with its id, or at the end. */
export function put(actors: Actor[], actor: Actor): Actor[] {
  const at = actors.findIndex(({ id }) => id === actor.id);
  return at < 0 ? [...actors, actor] : actors.with(at, actor);
}

export const isPublished = (id: string): boolean => QZV.server.some(actor => actor.id === id);

/** Takes a figure off this phone. */
export function dropLocal(...ids: string[]): void {
  QZV.local = QZV.local.filter(({ id }) => !ids.includes(id));
  saveLocalActors();
}

/** Publishes a figure; the phone's own copy of it is not needed any more. */
export async function serverSave(actor: Actor): Promise<Actor> {
  const { owner, shop, status, ...facts } = stripA(actor);
  const saved = isPublished(actor.id)
    ? await api<Actor>('PATCH', `actors/${actor.id}`, facts)
    : await api<Actor>('POST', ofBusiness(workedOn(), 'actors'), facts);
  QZV.server = put(QZV.server, saved);
  dropLocal(actor.id, saved.id);
  return saved;
}

export async function serverDelete(id: string): Promise<void> {
  await api('DELETE', `actors/${id}`);
  QZV.server = QZV.server.filter(actor => actor.id !== id);
}

/** Reads what others have published. Without an answer the map keeps what it has. */
export async function actorsLoadServer(): Promise<void> {
  if (!SV.on) return;
  const actors = await api<Actor[]>('GET', 'actors').catch(() => undefined);
  if (!actors) return;
  QZV.server = actors;
  actRefresh();
}

export function startSources(): void {
  QZV.local = kept.get().filter(({ id, path }) => id && Array.isArray(path));
  after('svInit', 'published figures', () => void actorsLoadServer());
  void actorsLoadServer();
}
