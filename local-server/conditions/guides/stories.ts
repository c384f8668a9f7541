import type { HeritageStory, StoryKind } from '../../../src/conditions/guides/types';
import { may, team } from '../../accounts/rights';
import { type Ask, type Routes, refuse, signedIn } from '../../asking/ask';
import { oneOf, position, text } from '../../asking/fields';
import { noteTo } from '../../me/notes/notes';
import { ownUpload, sentPhoto } from '../../media/uploads';
import { TOWN_STORIES } from '../../sample/conditions/guides/town-stories';
import { keepReport } from '../../server/usage/reports';
import { nextId, type Town } from '../../store/town';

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
  /** Nobody of the team has read it; what they have hidden since only `waits`. */
  unread?: true;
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
      unread: true,
      kind: oneOf(body, 'kind', KINDS),
      title: text(body, 'title') || refuse(400, 'Give it a title'),
      body: text(body, 'body', 'story') || refuse(400, 'Tell the story'),
      maker: text(body, 'maker'),
      photo: body.photo ? ownUpload(ask, body.photo, 'photo') : '',
      ...position(body),
    };
    town.town_stories = [story, ...(town.town_stories ?? [])];
    return { message: 'Asante! The team reads it before everybody sees it' };
  },
  'POST reports/field': (ask): { message: string } => {
    const { body } = ask;
    const kind = oneOf(body, 'kind', ['donkey', 'rubbish', 'other']);
    const note = text(body, 'note') || refuse(400, 'Say what and where');
    const photo = body.photo ? sentPhoto(ask, body.photo) : '';
    keepReport(ask, { kind, note, photo, ...position(body) });
    return { message: 'Asante! The team knows' };
  },
};

/** What people told of the town, and nobody of the team has read yet. */
export const unreadStories = ({ town_stories = [] }: Town): KeptTownStory[] =>
  town_stories.filter(({ unread }) => unread);

/** The team puts a story up for everybody, whose author hears of it, or hides it. */
export function putUp(town: Town, story: KeptTownStory, up: boolean): void {
  story.waits = up ? undefined : true;
  delete story.unread;
  const body = 'Everybody can read your story now';
  if (up)
    noteTo(town, { id: story.person }, { grp: 'zandrel', title: story.title, body, link: '?go=stories' });
}

/** What the team has not read is seen by its author and by the team. */
function storiesFor(ask: Ask): HeritageStory[] {
  const { person, town } = ask;
  const all = may(ask, team);
  const told = (town.town_stories ?? []).filter(one => !one.waits || all || one.person === person?.id);
  return [
    ...told.map(({ person: _, at, unread, ...story }) => story),
    ...(town.samples_away ? [] : TOWN_STORIES),
  ];
}
