import type { Personal } from '../../store/personal';
import type { Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    /** Doors, sounds, recipes and donkeys. */
    culture?: Culture;
  }
}

/** Something that a person of the town has posted. */
export interface KeptFind {
  id: number;
  /** None for those of the sample town. */
  person?: number;
  who: string;
  at: number;
  lat: number;
  lng: number;
}

export interface KeptDoor extends KeptFind {
  photo: string;
  style: string;
  note: string;
}

/** The team listens and looks before everybody does. */
export type Approval = 'waiting' | 'live' | 'hidden';

export const isWaiting = ({ status }: { status?: Approval }): boolean => status === 'waiting';

export interface KeptSound extends KeptFind {
  title: string;
  url: string;
  status: Approval;
}

export interface KeptCleanUp extends KeptFind {
  photo: string;
  village: string;
  bags: number;
  people: number;
  note: string;
  status: Approval;
}

export interface KeptRecipe {
  id: number;
  business: number;
  title: string;
  photo?: string;
  item_id?: number;
  serves?: number;
  ingredients: string;
  steps: string;
}

interface KeptStory {
  id: number;
  business: number;
  photo: string;
  caption: string;
  at: number;
  /** Those of the sample town are always so many hours old. */
  hours?: number;
}

export interface KeptDonkey {
  name: string;
  photo: string;
  story: string;
  sponsor?: string;
}

/** What the town knows of its doors, sounds, dishes and donkeys. */
export interface Culture {
  doors: KeptDoor[];
  sounds: KeptSound[];
  cleanups: KeptCleanUp[];
  recipes: KeptRecipe[];
  stories: KeptStory[];
  donkeys: KeptDonkey[];
  /** Greeting codes by person, and who has greeted which business. */
  codes: Record<number, string>;
  greetings: { person: number; business: number }[];
}

/** What somebody found for the town stays there without their name. */
export const findRecords: Personal = {
  tells: (town, person) => ({ finds: findsOf(town, person) }),
  forgets(town, person) {
    for (const find of findsOf(town, person)) Object.assign(find, { who: 'A guest', person: undefined });
  },
};

const findsOf = ({ culture }: Town, person: number): KeptFind[] =>
  [culture?.doors, culture?.sounds, culture?.cleanups]
    .flatMap((finds): KeptFind[] => finds ?? [])
    .filter(find => find.person === person);

/** The boards of a town, which is made with them. */
export const cultureOf = ({ culture }: Town): Culture => culture!;
