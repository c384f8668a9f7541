import { whose } from '../../server/account/person';
import { v310Get, v310Put } from '../../server/copies/kept-values';
import { newKey } from '../../server/requests/outbox';
import { html } from '../../shell/markup';
import { storedJson, storedKeys } from '../../shell/storage/stored';
import { toast } from '../../shell/toast';
import { questionOf } from '../circles/question';
import type { Section } from '../kinds';
import { K30 } from '../state';
import type { NewPost, PostMedia, Question } from '../types';
import { takeOut } from './uploads';

/**
 * A post that is being written. The phone keeps it until it is sent: through a closed sheet, a lost signal and a reload.
 * Words and choices lie in its storage, picked files in its database.
 */
export interface Draft {
  /** The key under which it is kept. */
  place: string;
  body: string;
  sec: Section | '';
  area: string;
  tags: number[];
  media: PostMedia[];
  fish: string;
  kg: string;
  /** The id of the circle that it is for; 0 for none. */
  circle: number;
  question?: Question;
  /** What was sent last, and its idempotency key: the same once more makes no second post. */
  sent?: { text: string; key: string };
  /** Nobody knows whether that has arrived. Until then nothing of it can change. */
  unclear?: boolean;
}

const PREFIX = 'qz-post:';
const stored = (place: string) => storedJson<Partial<Draft> | null>(place, null);

/** Those of this run: one may still upload while another one is written. */
const drafts = new Map<string, Draft>();

export const isBlank = ({ body, media, fish, question }: Draft): boolean =>
  !body.trim() && !media.length && !fish.trim() && !questionOf(question);

/** The unfinished post that was begun in this way, or a new one. Each person has their own, and so has each booking. */
export function draftFor(start: NewPost): Draft {
  const { sec, area = '', tags = [], circle = 0 } = start;
  const place = `${PREFIX}${whose() ?? ''}:${start.order_id ?? JSON.stringify(start)}`;
  const fresh: Draft = {
    place,
    body: '',
    sec: '',
    area,
    tags: [...tags],
    media: [],
    fish: '',
    kg: '',
    circle,
  };
  const draft = drafts.get(place) ?? { ...fresh, ...stored(place).get() };
  if (isBlank(draft)) draft.sec = sec || K30.sec || draft.sec || 'moments';
  drafts.set(place, draft);
  return draft;
}

export function keepDrafts(): void {
  for (const draft of drafts.values()) {
    draft.media.forEach(keepFile);
    const media = draft.media.map(({ kind, url, poster, w, h, kept }) => ({ kind, url, poster, w, h, kept }));
    stored(draft.place).set({ ...draft, media });
  }
}

/** A picked file is kept until the server has it. */
function keepFile(one: PostMedia): void {
  if (one.file && !one.kept) {
    one.kept = `post:${newKey()}`;
    void v310Put(one.kept, one.file);
  } else if (one.url && one.kept) {
    void v310Put(one.kept, undefined);
    one.kept = undefined;
  }
}

/** After a reload: fetches the files that were not uploaded yet. */
export async function findFiles({ media }: Draft): Promise<void> {
  for (const one of media.filter(({ url, file }) => !url && !file)) {
    const file = one.kept && (await v310Get<File>(one.kept));
    if (file) Object.assign(one, { file, local: URL.createObjectURL(file) });
    else {
      takeOut(media, one);
      toast(html`Your phone did not keep every picture — please pick the missing ones again`, 5000);
    }
  }
}

export function forgetDraft({ place, media }: Pick<Draft, 'place' | 'media'>): void {
  for (const one of [...media]) takeOut(media, one);
  drafts.delete(place);
  stored(place).remove();
}

/** Their account is gone. */
export function forgetDraftsOf(person: number | undefined): void {
  for (const place of storedKeys(`${PREFIX}${person}:`)) {
    const { media = [] } = drafts.get(place) ?? stored(place).get() ?? {};
    forgetDraft({ place, media });
  }
}
