import type { OrderStatus } from '../../market/types';
import type { ClosedDays } from '../../places/types';
import { kept } from '../../server/account/kept';
import { writer } from '../../server/account/person';
import { type HoursRow, hoursOf } from '../../shell/calendar/opening-hours';
import { after } from '../../shell/hooks';
import { $ } from '../../shell/page';
import type { Finishing, OwnItem, Payout, ProviderProfile } from '../types';

/** The studio: the business as the server knows it, and what its owner has changed and not saved yet. */
export const STU = {
  p: null as ProviderProfile | null,
  tab: 'profile',
  items: null as OwnItem[] | null,
  /** Photos in the order in which they are shown. */
  gal: [] as string[],
  /** Closed days, the earliest first. */
  cl: [] as ClosedDays[],
  lang: [] as string[],
  am: [] as string[],
  /** The rows of the opening hours, once one was changed. */
  hrs: null as HoursRow[] | null,
  /** What was typed or chosen in fields, by the names of the fields. */
  typed: {} as Record<string, string>,
  /** What guests may still ask, after the writer has read a note. */
  ask: [] as string[],
  /** The bookings that are shown; empty for all. */
  of: '' as OrderStatus | '',
  /** The closed days are unfolded over the bookings. */
  days: false,
  pm: 'mpesa' as NonNullable<Payout['method']>,
  fin: null as Finishing | null,
};

/** The lists that are changed in a copy, each with its names in the profile and in what is sent. */
const COPIES = [
  ['gal', 'gallery', 'gallery'],
  ['cl', 'closed', 'closures'],
  ['lang', 'languages', 'languages'],
  ['am', 'amenities', 'amenities'],
] as const;

const same = (one: unknown, other: unknown): boolean => JSON.stringify(one) === JSON.stringify(other);

interface Left {
  typed: typeof STU.typed;
  /** The hours, and the lists that were changed. */
  rest: Partial<Pick<typeof STU, 'hrs' | (typeof COPIES)[number][0]>>;
}

/** What is typed or chosen waits on the phone, too, for each business: a call may end the page. */
const phone = kept<Record<string, Left>>('qz-studio', {}, undefined, undefined, writer);

/** Until the end of 2026 only the words of the last one were kept. */
interface OldLeft {
  of?: string;
  typed?: Left['typed'];
}

function leftIn(business: string): Left {
  const all = phone.get();
  const { of, typed = {} } = all as OldLeft;
  return all[business] ?? { typed: of === business ? typed : {}, rest: {} };
}

function keepStudio(business: string, left?: Left): void {
  const { [business]: _, of: __, typed: ___, ...others } = phone.get();
  phone.set(left ? { ...others, [business]: left } : others);
}

/** Words that help to fill other fields are not saved. */
const HELPS = ['note', 'clNote'];

/** The lists that are not as the server knows them. */
const changedLists = () => COPIES.filter(([copy, name]) => STU.p && !same(STU[copy], STU.p[name]));

/** The names in what is sent of all that was changed and not saved, on any tab. */
export function unsentFields(): Set<string> {
  const { typed, hrs } = STU;
  return new Set([
    ...Object.keys(typed).flatMap(name => (HELPS.includes(name) ? [] : name.split('.')[0]!)),
    ...changedLists().map(([, , sent]) => sent),
    ...(hrs ? ['hours'] : []),
  ]);
}

/** The studio says what is not saved yet, and asks before it closes. */
export function markUnsent(): void {
  $('stu')?.toggleAttribute('data-unsent', unsentFields().size > 0);
  const { typed, hrs } = STU;
  const rest = Object.fromEntries(changedLists().map(([copy]) => [copy, STU[copy]]));
  const left = { typed, rest: { ...rest, ...(hrs && { hrs }) } };
  keepStudio(STU.p!.slug, Object.values(left).some(part => Object.keys(part).length) ? left : undefined);
}

/** Begins with what the server knows, and with what was typed and neither saved nor left. */
export function takeProfile(p: ProviderProfile): void {
  const { typed, rest } = leftIn(p.slug);
  after('screenLeft', 'studio', (_, { id }) => {
    if (id === 'stu') keepStudio(STU.p!.slug);
  });
  Object.assign(STU, {
    p,
    items: null,
    hrs: null,
    typed: { ...typed },
    ask: [],
    pm: typed.payout_method ?? p.payout.method ?? 'mpesa',
  });
  for (const [copy, name] of COPIES) Object.assign(STU, { [copy]: structuredClone(p[name]) });
  Object.assign(STU, rest);
}

/** Takes over the answer to a change. What the change did not send, or what was changed since, stays as it is. */
export function takeSaved(p: ProviderProfile, sent: Record<string, unknown>, typed: typeof STU.typed): void {
  for (const [copy, name, field] of COPIES) {
    const known = field in sent ? sent[field] : STU.p?.[name];
    if (same(STU[copy], known)) Object.assign(STU, { [copy]: structuredClone(p[name]) });
  }
  for (const name of Object.keys(typed))
    if (name.split('.')[0]! in sent && STU.typed[name] === typed[name]) delete STU.typed[name];
  if (STU.hrs && sent.hours === hoursOf(STU.hrs)) STU.hrs = null;
  STU.p = p;
  markUnsent();
}
