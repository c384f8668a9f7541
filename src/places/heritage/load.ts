import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { storedJson } from '../../shell/storage/stored';
import { k29T } from '../../shell/text/words';
import { dropFeed } from '../feed/feed-state';
import { type AreaProfile, V9_P } from '../pop/areas';
import { slidesOf, v334Pic } from './pictures';
import { V334, V336 } from './state';
import type { CultureTopic, HeritageSite, HeritageTours } from './types';

/** The heritage sites and the topics of the town's culture become places that can be looked through. */

const keptSites = storedJson<HeritageSite[]>('qz334', []);
const keptTours = storedJson<Partial<HeritageTours>>('qz336t', {});

/** They are read again after so long, ms. */
const FRESH = 600_000;
const isFresh = (at: number): boolean => at > 0 && now() - at < FRESH;

/** Nothing when the server cannot be asked. */
const read = <T>(path: string): Promise<T | undefined> =>
  SV.on ? api<T>('GET', path).catch(() => undefined) : Promise.resolve(undefined);

/** The heritage sites; those that the phone kept when the server does not tell them. */
export async function v334Load(): Promise<HeritageSite[]> {
  const sites = isFresh(V334.at)
    ? undefined
    : (await read<{ sites?: HeritageSite[] }>('heritage-sites'))?.sites;
  if (sites) {
    Object.assign(V334, { sites, at: now() });
    keptSites.set(sites);
  }
  return V334.sites ?? keptSites.get();
}

/** Reads sites, walks and topics; what the phone kept shows until they are there. */
export async function v336Load(): Promise<typeof V336> {
  if (isFresh(V336.at)) return V336;
  takeKept();
  const [answer] = await Promise.all([read<Partial<HeritageTours>>('heritage-tours'), v334Load()]);
  if (answer) {
    const { tours = {}, topics = [] } = answer;
    Object.assign(V336, { tours, topics, at: now() });
    keptTours.set({ tours, topics });
  }
  v336Reg();
  return V336;
}

function takeKept(): void {
  const sites = keptSites.get();
  const { tours, topics = [] } = keptTours.get();
  if (!V334.sites && sites.length) V334.sites = sites;
  if (!V336.tours && tours) Object.assign(V336, { tours, topics });
  v336Reg();
}

const profile = (
  { name, summary, slides }: Pick<CultureTopic, 'name' | 'summary' | 'slides'>,
  more: Pick<AreaProfile, 'kind' | 'at' | 'area' | 'her' | 'topic'>,
  photo = '',
): AreaProfile => {
  const pics = slidesOf(slides).flatMap(({ u }) => u || []);
  return {
    n: name,
    ...more,
    r: 0,
    ph: [],
    pics: pics.length || !photo ? pics : [photo],
    about: summary,
    q: k29T('Tell me about {1}', name),
  };
};

/** Culture has no house number: its topics stand in the middle of the old town. */
const MIDDLE: AreaProfile['at'] = [-2.2696, 40.902];

/** What the places were made of when they were made last. */
let made = '';

/** Puts the sites and the topics among the areas of the map. */
function v336Reg(): void {
  const { sites = [] } = V334;
  const { tours = {}, topics } = V336;
  const from = JSON.stringify([sites, tours, topics]);
  if (from === made || !(sites.length || topics.length)) return;
  made = from;
  for (const { slug, name, summary, kind, lat, lng, area, photo } of sites)
    V9_P[`h-${slug}`] = profile(
      { name, summary, slides: tours[slug] ?? [] },
      { kind, at: [lat, lng], area, her: slug },
      v334Pic(photo),
    );
  for (const topic of topics)
    V9_P[`c-${topic.slug}`] = profile(topic, {
      kind: 'Culture',
      at: MIDDLE,
      area: 'Zandrel',
      topic: topic.slug,
    });
  dropFeed();
}
