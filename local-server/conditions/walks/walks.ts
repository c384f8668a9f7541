import type { AudioWalk, StopRecording } from '../../../src/conditions/walks/types';
import { APP_LANGS } from '../../../src/shell/text/languages';
import { allowed, may, team } from '../../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { oneOf, typedWhole } from '../../asking/fields';
import { keepSound } from '../../media/uploads';
import { SAMPLE_RECORDINGS } from '../../sample/conditions/walks/recordings';
import { WALKS } from '../../sample/conditions/walks/walks';
import { nextId, type Town } from '../../store/town';
import type { Approval } from '../culture/kept';

declare module '../../store/town' {
  interface Person {
    /** Records the stops of audio walks. */
    guide?: boolean;
  }

  interface Town {
    /** What guides recorded for the audio walks. */
    walk_audio?: KeptRecording[];
  }
}

/** A stop as a guide spoke it. */
export interface KeptRecording extends StopRecording {
  walk: number;
  lang: (typeof APP_LANGS)[number];
  /** Who recorded it; absent for the voices of the sample town. */
  person?: number;
  /** Until the team has said yes only its guide and the team hear it; the sample voices need no yes. */
  status?: Approval;
  /** How often it was heard: guides are paid for that. */
  plays: number;
}

export const walkRoutes: Routes = {
  'GET walks': (ask): AudioWalk[] => WALKS.filter(walk => mayWalk(ask, walk)),
  'GET walks/:id/audio': (ask): StopRecording[] => {
    const walk = walkOf(ask).id;
    return recordingsOf(ask.town)
      .filter(one => one.walk === walk && one.lang === ask.query.lang && mayHear(ask, one))
      .map(({ stop, url, id, guide }) => ({ stop, url, id, guide }));
  },
  'POST walks/:id/audio': async (ask): Promise<{ message: string }> => {
    const speaker = signedIn(ask);
    if (!speaker.guide) allowed(ask, team, 'Register as a guide at Marhalo Zandrel HQ first');
    const { id: walk, stops } = walkOf(ask);
    const stop = typedWhole(ask.body, 'stop', 0, stops.length - 1);
    const lang = oneOf(ask.body, 'lang', APP_LANGS);
    const url = await keepSound(ask, ask.body.audio);
    recordingsOf(ask.town).push({
      id: nextId(ask.town),
      walk,
      stop,
      lang,
      url,
      guide: speaker.name,
      person: speaker.id,
      status: 'waiting',
      plays: 0,
    });
    return { message: 'Asante! The team listens, then walkers hear you.' };
  },
  'POST walk-audio/:id/play': ask => {
    const heard = recordingsOf(ask.town).find(({ id }) => id === Number(ask.params.id));
    if (!heard || !mayHear(ask, heard)) refuse(404, 'This recording is not here any more');
    heard.plays++;
  },
};

const mayWalk = (ask: Ask, { status }: AudioWalk): boolean => status === 'live' || may(ask, team);

const mayHear = (ask: Ask, { status = 'live', person }: KeptRecording): boolean =>
  status === 'live' || may(ask, team) || (person !== undefined && person === ask.person?.id);

const walkOf = (ask: Ask): AudioWalk =>
  WALKS.find(walk => walk.id === Number(ask.params.id) && mayWalk(ask, walk)) ??
  refuse(404, 'This walk is not here any more');

/** What was recorded, the oldest first: of two for one stop the later one is played. */
export function recordingsOf(town: Town): KeptRecording[] {
  town.walk_audio ??= SAMPLE_RECORDINGS.map((recording, at) => ({ id: at + 1, plays: 0, ...recording }));
  return town.walk_audio;
}

/** What a recording is of: the walk, its stop and the language. */
export function spokenOf({ walk, stop, lang }: KeptRecording): string {
  const { title, stops } = WALKS.find(({ id }) => id === walk)!;
  return `${title} · ${stops[stop]!.name} · ${lang}`;
}
