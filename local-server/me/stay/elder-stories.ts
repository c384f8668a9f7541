/*
 * Takes in a recorded story with its details, keeps the sound, adds the story to the town's list
 * and passes it to the team. Signing in and the speaker's consent come first, so a refusal there
 * leaves no sound behind.
 */
import { joined } from '../../../src/shell/text/text';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { type Fields, oneOf, text } from '../../asking/fields';
import { keepSound } from '../../media/uploads';
import { askTeam } from '../../server/usage/tell-team';
import { nextId } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    /** What elders have told, as it waits for the team. */
    elder_stories?: ElderStory[];
  }
}

interface ElderStory {
  id: number;
  person: number;
  at: number;
  audio: string;
  speaker: string;
  title: string;
  summary: string;
  /** How they want to be named. */
  named: (typeof NAMED)[number];
  lat?: number;
  lng?: number;
}

/**
 * Serves both as the list of accepted answers and as the source of the type; a new entry needs its
 * words in NAMED_AS too.
 */
const NAMED = ['named', 'first', 'anon'] as const;
const NAMED_AS = { named: 'With their name', first: 'First name only', anon: 'Not named' };

export const elderStoryRoutes: Routes = {
  'POST stories/oral': async (ask): Promise<{ message: string }> => {
    const { town, body } = ask;
    const { id: person } = signedIn(ask);
    if (body.consent !== '1') refuse(400, 'The speaker must agree first');
    const told = {
      speaker: text(body, 'speaker'),
      title: text(body, 'title'),
      summary: text(body, 'summary', 'long'),
      named: oneOf(body, 'consent_how', NAMED),
      ...placeIn(body),
    };
    const audio = await keepSound(ask, body.audio);
    // The list is read after the wait for the sound, so a story added meanwhile is not lost.
    town.elder_stories = [
      ...(town.elder_stories ?? []),
      { id: nextId(town), person, at: Date.now(), audio, ...told },
    ];
    const { speaker, title, summary, named, lat, lng } = told;
    askTeam(ask, {
      kind: 'elder',
      facts: [joined(title, speaker), summary, NAMED_AS[named], lat !== undefined && `${lat}, ${lng}`],
      audio,
    });
    return { message: 'Asante! The team listens to the story and keeps it.' };
  },
};

/** Where it was told, when the phone knew. */
function placeIn({ lat, lng }: Fields): Pick<ElderStory, 'lat' | 'lng'> {
  // A missing or unreadable number becomes NaN, which fails both comparisons. The result holds
  // both coordinates or neither: a latitude of 95 drops the longitude as well.
  const [north, east] = [Number.parseFloat(String(lat)), Number.parseFloat(String(lng))];
  return Math.abs(north) <= 90 && Math.abs(east) <= 180 ? { lat: north, lng: east } : {};
}
