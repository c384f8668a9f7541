import { k29T, serverText } from '../../shell/text/words';
import type { Draft } from './drafts';
import type { OwnBoat } from './types';

/** One thing that a boat still needs before the team can check it, and where it is given. */
export interface Missing {
  /** As the server names it. */
  key: string;
  text: string;
  tab: number;
  field?: string;
  /** Whose papers they are. */
  person?: number;
}

/** What the phone knows of it: also what was typed and not sent. */
export function missingOf(boat: OwnBoat, draft: Draft, files: Record<string, File>): Missing[] {
  const { lifejackets, photos, docs, crew } = boat;
  const there = (papers: OwnBoat['docs'], kind: string): boolean =>
    papers.some(doc => doc.kind.startsWith(kind) && doc.status !== 'rejected');
  const captains = crew.filter(({ role }) => role === 'captain');
  return [
    lifejackets < 1 && {
      ...{ key: 'How many life-jackets are on board', tab: 1, field: 'fJ' },
      text: k29T('How many life-jackets are on board'),
    },
    !photos.length && { key: 'Photos of the boat', text: k29T('Photos of the boat'), tab: 2 },
    !there(docs, 'boat_reg') && {
      ...{ key: 'The boat registration / KMA licence', tab: 3, field: 'fd_boat_reg_n' },
      text:
        draft.fd_boat_reg_n || draft.fd_boat_reg_e || files.fd_boat_reg_f
          ? k29T('The boat registration / KMA licence (photo, number and expiry) — typed but not sent yet')
          : k29T('The boat registration / KMA licence (photo, number and expiry)'),
    },
    !captains.length && {
      ...{ key: 'A captain', tab: 4, field: 'fpN' },
      text: draft.fpN
        ? k29T('A captain — finish registering {1} (not saved yet)', String(draft.fpN))
        : k29T('A captain'),
    },
    ...captains
      .filter(({ papers }) => papers !== 'ok')
      .flatMap(({ id, name, docs }) => [
        !there(docs, 'licence') && {
          ...{ key: `${name}'s captain licence`, tab: 4, person: id, field: 'fq_licence_n' },
          text: k29T('{1}’s captain licence', name),
        },
        !there(docs, 'id_') && {
          ...{ key: `${name}'s ID`, tab: 4, person: id, field: 'fq_id_front_f' },
          text: k29T('{1}’s ID', name),
        },
      ]),
  ].filter(one => one !== false);
}

/** Where something is given that the phone does not know of, by its words. */
const TABS: [words: RegExp, tab: number][] = [
  [/captain licence|'s ID$/, 4],
  [/licence|registration|insurance/i, 3],
  [/captain|crew/i, 4],
  [/photo/i, 2],
  [/activit/i, 5],
];

/** What the server says is missing, each as the phone knows it. */
export const asKnown = (said: string[], known: Missing[]): Missing[] =>
  said.map(
    key =>
      known.find(one => one.key === key) ?? {
        ...{ key, text: serverText(key), tab: TABS.find(([words]) => words.test(key))?.[1] ?? 1 },
      },
  );
