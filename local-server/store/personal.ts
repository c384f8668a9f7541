import type { Business, Town } from './town';

/** Records about people, beside their accounts. */
export interface Personal {
  /** What somebody gets who asks what the town holds about them. */
  tells?(town: Town, person: number): Record<string, unknown>;
  /** What others still count on, or what they have paid for: it has to be ended before the account; else empty. */
  holds?(town: Town, person: number): string;
  /** What they have paid for and would lose: it ends with the account once they have given it up. */
  loses?(town: Town, person: number): string[];
  /** What happens when their account ends. */
  forgets?(town: Town, person: number): void;
}

/** The businesses that nobody runs any more when this person leaves. */
export const runAlone = ({ businesses }: Town, person: number): Business[] =>
  businesses.filter(({ owners }) => owners.length > 0 && owners.every(owner => owner === person));

/** Records name their person in one of two ways. */
type Named = { person: number } | { from: number | null };
type NamedList = {
  [list in keyof Town]-?: NonNullable<Town[list]> extends Named[] ? list : never;
}[keyof Town];

const isOf =
  (person: number) =>
  (record: Named): boolean =>
    ('person' in record ? record.person : record.from) === person;

const recordsOf = (town: Town, list: NamedList, person: number): Named[] | undefined =>
  (town[list] as Named[] | undefined)?.filter(isOf(person));

/** A list of what people wrote or asked for: it ends with their account. */
export const goes = (list: NamedList): Personal => ({
  tells: (town, person) => ({ [list]: recordsOf(town, list, person) }),
  forgets(town, person) {
    const all = town[list] as Named[] | undefined;
    Object.assign(town, { [list]: all?.filter(record => !isOf(person)(record)) });
  },
});

/** A list that the town's accounts keep: the number of the person stays in it, without what is emptied. */
export const stays = (list: NamedList, emptied: object = {}): Personal => ({
  tells: (town, person) => ({ [list]: recordsOf(town, list, person) }),
  forgets(town, person) {
    for (const record of recordsOf(town, list, person) ?? []) Object.assign(record, emptied);
  },
});
