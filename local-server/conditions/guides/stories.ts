import type { HeritageStory, StoryKind } from '../../../src/conditions/guides/types';
import { may, team } from '../../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { oneOf, position, text } from '../../asking/fields';
import { ownUpload, sentPhoto } from '../../media/uploads';
import { TOWN_STORIES } from '../../sample/conditions/guides/town-stories';
import { keepReport } from '../../server/usage/reports';
import { nextId } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    /** What people told of the town's doors and dhows, the newest first. */
    town_stories?: KeptTownStory[];
  }
}

/** What people of the town tell, and what they have seen and want somebody to look after. */

interface KeptTownStory extends HeritageStory {
  person: number;
  at: number;
}

const KINDS: StoryKind[] = ['door', 'dhow', 'house', 'street', 'family', 'craft'];

export const storyRoutes: Routes = {
  'GET heritage': (ask): HeritageStory[] =>
    storiesFor(ask).filter(({ kind }) => !ask.query.kind || kind === ask.query.kind),
  'POST heritage': (ask): { message: string } => {
    const { body, town } = ask;
    const story: KeptTownStory = {
      id: nextId(town),
      person: signedIn(ask).id,
      at: Date.now(),
      waits: true,
      kind: oneOf(body, 'kind', KINDS),
      title: text(body, 'title', 120) || refuse(400, 'Give it a title'),
      body: text(body, 'body', 6000) || refuse(400, 'Tell the story'),
      maker: text(body, 'maker', 80),
      photo: body.photo ? ownUpload(ask, body.photo, 'photo') : '',
      ...position(body),
    };
    town.town_stories = [story, ...(town.town_stories ?? [])];
    return { message: 'Asante! The team reads it before everybody sees it' };
  },
  'POST reports/field': (ask): { message: string } => {
    const { body } = ask;
    const kind = oneOf(body, 'kind', ['donkey', 'rubbish', 'other']);
    const note = text(body, 'note', 500) || refuse(400, 'Say what and where');
    const photo = body.photo ? sentPhoto(ask, body.photo) : '';
    keepReport(ask, { kind, note, photo, ...position(body) });
    return { message: 'Asante! The team knows' };
  },
};

/** What the team has not read is seen by its author and by the team. */
function storiesFor(ask: Ask): HeritageStory[] {
  const { person, town } = ask;
  const all = may(ask, team);
  const told = (town.town_stories ?? []).filter(one => !one.waits || all || one.person === person?.id);
  return [...told.map(({ person: _, at, ...story }) => story), ...(town.samples_away ? [] : TOWN_STORIES)];
}
