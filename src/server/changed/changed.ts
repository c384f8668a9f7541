import './changed.css';
import { dotted, type Html, html, label, type Part } from '../../shell/markup';
import { answered } from '../../shell/parts/dialog';
import type { Word } from '../../words';
import { img } from '../requests/api';
import { RequestFailure } from '../requests/failure';
import { tell, wentBack } from '../requests/send-form';

/**
 * Saves what an editor changed in a record that others change, too. `from` is the record as it was read, with its mark
 * and in the form in which it is sent:
 *
 *   const saved = await saveShared(place, { name, hours }, { name: 'Name', hours: 'Hours' }, body =>
 *     api<PublicPlace>('PATCH', `team/places/${id}`, body));
 *   if (!saved) return; // Its person went back to the editor, where everything stands as they typed it.
 *
 * Whoever changed other fields meanwhile keeps them. For a field that both have changed the person sees what is there
 * now beside their own, and chooses.
 */
export const saveShared = <B extends object, T>(
  from: { mark?: string },
  body: B,
  names: Names<B>,
  save: (body: B & { mark?: string }) => Promise<T>,
  read?: Read,
): Promise<T | undefined> =>
  saving(from, body, save, (known, mine, now, why) => settle(known, mine, now, names, undefined, why), read);

/** Reads a record anew (with `{}` as extras), for servers that keep no marks: what has changed by then is looked at before saving. */
type Read<A = object> = () => Promise<A>;

/** Sends a change until nobody has come before it; `settle` gives it anew over what is there by then. */
async function saving<B extends object, T>(
  from: { mark?: string },
  body: B,
  save: (body: B & { mark?: string }) => Promise<T>,
  settle: (known: object, mine: B, now: object, why?: string) => Promise<B | undefined>,
  read?: Read,
): Promise<T | undefined> {
  const there: { mark?: string } = read && !from.mark ? await read() : from;
  const first = there === from ? body : await settle(from, body, there);
  if (!first) return wentBack();
  for (let [known, mine] = [there, first]; ; )
    try {
      if (known.mark) lastSent.set(known.mark, mine);
      // An empty mark: nothing was there yet, and nobody else may have been first.
      return await save({ ...mine, mark: known.mark ?? (read && '') });
    } catch (error) {
      const now = changedTo(error);
      const chosen = now && (await settle(known, mine, now, (error as Error).message));
      if (!now) throw error;
      if (!chosen) return wentBack();
      [known, mine] = [now, chosen];
    }
}

/** The rows of a list by what tells them apart. */
export type Rows<R> = Record<string, R>;

/**
 * The same for an editor that sends a whole list: what colleagues have added, changed or taken out since it was read
 * stays so, and only for a row that both have changed the person chooses. `rowsOf` reads the rows of an answer.
 */
export function saveRows<A extends { mark?: string }, R, T>(
  from: A,
  rows: Rows<R>,
  rowsOf: (answer: A) => Rows<R>,
  nameOf: (key: string) => Name<R | undefined>,
  save: (rows: Rows<R>, mark?: string) => Promise<T>,
  read?: Read<A>,
): Promise<T | undefined> {
  type Some = { rows: Rows<R | undefined> };
  return saving<Some, T>(
    from,
    { rows },
    body => {
      const left = Object.entries(body.rows).filter(([, row]) => row !== undefined);
      return save(Object.fromEntries(left) as Rows<R>, body.mark);
    },
    async (known, mine, now, why) => {
      const [old, there] = [rowsOf(known as A), rowsOf(now as A)];
      const all = Object.keys({ ...old, ...there, ...mine.rows });
      const whole = (some: Rows<R | undefined>) => Object.fromEntries(all.map(key => [key, some[key]]));
      const names = Object.fromEntries(all.map(key => [key, nameOf(key)]));
      const chosen = await settle(whole(old), whole(mine.rows), whole(there), names, undefined, why);
      return chosen && { rows: chosen };
    },
    read,
  );
}

/** What a change is about: the rest of the record need not be sent, and so undoes nothing where no marks are kept. */
export const changesIn = (from: object, { mark, ...body }: Fields): Fields => ({
  ...Object.fromEntries(Object.entries(body).filter(([name, value]) => !same((from as Fields)[name], value))),
  mark,
});

/**
 * For a decision: when what it is about has changed since its person saw it, `show` draws it as it is now, and the
 * person decides anew. `api(…).catch(changedMeanwhile(show))`
 */
export const changedMeanwhile =
  <N extends object>(show: (now: N) => unknown) =>
  (error: unknown): never => {
    const now = changedTo(error);
    if (now) void show(now as N);
    throw error;
  };

/**
 * For an answer to what stands in a list: a colleague may have answered first, or taken it away. Its person hears so, and
 * the list is read anew as after their own. `api(…).catch(answeredFirst)`
 */
export function answeredFirst(error: unknown): void {
  if (!(error instanceof RequestFailure && (error.reason === 'changed' || error.status === 404))) throw error;
  tell(error);
}

/**
 * What people call the fields of a change, and how the value of one is shown when it is not simply a text, a number or
 * a list of texts. One that says `false` goes with the field before it: the longitude with the latitude.
 */
export type Names<B> = { [Field in keyof B]-?: Name<B[Field]> };
export type Name<V> = Word | Html | false | readonly [name: Word | Html, show: Shown<V>['as']];
/** As a method it also fits where a table holds fields of many kinds. */
interface Shown<V> {
  as(value: V): Part;
}

/** How the one photo of a record is shown there, and how a number of them. */
export const onePhoto = (path?: string | null): Part =>
  path && html`<img src="${img(path)}" alt="" width="96">`;
export const photosText = (all: readonly unknown[] = []): Html => html`${all.length} [photo|photos]`;

/** The record as it is now, when that is why a change was refused. */
export const changedTo = (error: unknown): { mark?: string } | undefined =>
  error instanceof RequestFailure && error.reason === 'changed' && error.answer.now instanceof Object
    ? error.answer.now
    : undefined;

type Fields = Record<string, unknown>;

/** What was sent last with a mark. It may have arrived, also without an answer: then it is no colleague's. */
const lastSent = new Map<unknown, object>();

/** A change over the record as it is now; its person is asked about what both have changed. Nothing when they leave it. */
export async function settle<B extends object>(
  from: object,
  mine: B,
  now: object,
  names: Names<B>,
  sent = lastSent.get((from as Fields).mark) ?? {},
  why?: string,
  ask: Choose = choose,
): Promise<B | undefined> {
  const [own, there] = [mine, now] as [Fields, Fields];
  const arrived = Object.entries(sent).filter(([field, value]) => same(value, there[field]));
  const known: Fields = { ...from, ...Object.fromEntries(arrived) };
  const groups: string[][] = [];
  for (const field of Object.keys(names).filter(name => name in mine))
    if (names[field as keyof B] === false && groups.length) groups.at(-1)!.push(field);
    else groups.push([field]);

  const differs = (a: Fields, b: Fields, fields: string[]): boolean =>
    fields.some(field => field in there && !same(a[field], b[field]));
  const theirs = groups.filter(fields => differs(own, there, fields));
  const left = theirs.filter(fields => !differs(own, known, fields));
  const both = theirs.filter(fields => !left.includes(fields) && differs(known, there, fields));
  const taken = both.length
    ? await ask(
        both.map(([field]) => field!),
        own,
        there,
        names as Given,
        why,
      )
    : [];
  if (!taken) return undefined;
  const fields = [...left, ...both.filter(([field]) => taken.includes(field!))].flat();
  return {
    ...mine,
    ...Object.fromEntries(fields.filter(name => name in there).map(name => [name, there[name]])),
  };
}

/** Nothing and an empty text say the same; the order in which a record names its fields says nothing. */
const plain = (value: unknown): string =>
  typeof value === 'object' && value
    ? JSON.stringify(value, (_, part) =>
        part instanceof Object && !Array.isArray(part)
          ? Object.fromEntries(Object.entries(part).sort())
          : part,
      )
    : String(value ?? '');
const same = (one: unknown, other: unknown): boolean => plain(one) === plain(other);

// ---- the answer on the screen ----

type Given = Record<string, Name<unknown>>;

function shown(name: Name<unknown> | undefined, value: unknown): Part {
  if (Array.isArray(name)) return name[1](value);
  if (value === true) return html`Yes`;
  if (value === false) return html`No`;
  return plain(value) === '' || plain(value) === '[]'
    ? html`Nothing`
    : html`${Array.isArray(value) ? value.join(', ') : String(value)}`;
}

/** What a change is about, in few words: "Price KES 7,500 · Name". */
export const changesText = (mine: object, names: object): Html =>
  dotted(
    ...Object.entries(names as Given)
      .filter(([field, name]) => field in mine && name !== false)
      .map(([field, name]) =>
        Array.isArray(name)
          ? html`${label(name[0])} ${name[1]((mine as Fields)[field])}`
          : label(name as Word | Html),
      ),
  );

function row(field: string, mine: Fields, now: Fields, names: Given): Html {
  const name = names[field];
  const way = (whose: Html, value: unknown, own: boolean): Html =>
    html`<label><input type="radio" name="${field}" value="${own ? 'own' : 'there'}" required><span><small>${whose}</small>${shown(
      name,
      value,
    )}</span></label>`;
  return html`<fieldset><legend>${name && label(Array.isArray(name) ? name[0] : (name as Word | Html))}</legend>${way(
    html`There now`,
    now[field],
    false,
  )}${way(html`Your version`, mine[field], true)}</fieldset>`;
}

export type Choose = typeof choose;

/** The fields in which what is there stays; nothing when the person goes back without saving. */
function choose(
  fields: string[],
  mine: Fields,
  now: Fields,
  names: Given,
  why?: string,
): Promise<string[] | undefined> {
  return answered<string[]>(
    'qzchg',
    html`${why || html`This has been changed meanwhile`}`,
    html`<form method="dialog"><p class="mut">Choose what it should say.</p>${fields.map(field =>
      row(field, mine, now, names),
    )}<button class="btn gold wide" disabled>Save</button><button type="button" class="btn wide">Back, save nothing</button></form>`,
    (dialog, done) => {
      const form = dialog.querySelector('form')!;
      // Neither is chosen beforehand: what stands there may be the finished one.
      form.onchange = () => {
        form.querySelector('button')!.disabled = !form.checkValidity();
      };
      form.onsubmit = event => {
        event.preventDefault();
        const chosen = new FormData(form);
        done(fields.filter(field => chosen.get(field) === 'there'));
      };
      form.querySelector<HTMLButtonElement>('[type="button"]')!.onclick = () => done();
    },
  );
}
