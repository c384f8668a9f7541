import { wait } from '../../../shell/clock';
import type { Layer } from './layer';

/**
 * A town's server says "nothing" as it likes: with null, with an empty list or not at all. What screens read has one form: in
 * its records nothing is null, and each list, record and text that their types promise is there.
 */

let forms: typeof import('./forms') | undefined;

async function formsCome(): Promise<void> {
  forms ??= await import('./forms');
}

/**
 * Null fields become undefined: that is "nothing" on the phone. Taken over into another record they still empty its field.
 * What compares them with a null of its own, or sends them back, says `?? null`: a request leaves out what is undefined, and
 * what isn't sent stays as it was. Lists keep their places.
 */
export function withoutNulls<T>(value: T): T {
  if (typeof value !== 'object' || value === null) return value;
  const record = value as Record<string, unknown>;
  for (const name in record) {
    if (record[name] !== null) withoutNulls(record[name]);
    else if (!Array.isArray(value)) record[name] = undefined;
  }
  return value;
}

/** For what comes through no request of its own: the phone has kept it, or it came with others. */
export function inForm(path: string, answer: unknown): unknown {
  const plain = withoutNulls(answer);
  return plain === null || !forms ? plain : forms.withForm('GET', path, plain);
}

/** So long the first answers wait for the forms: a file may neither come nor fail, ms. */
const PATIENCE = 4000;
let patience: Promise<void> | undefined;

/** The forms come beside the first answer; without them it stays as it was sent. */
export const bringInForm: Layer = async (next, method, path, body, extras) => {
  const come = formsCome().catch(() => {});
  const answer = await next(method, path, body, extras);
  patience ??= wait(PATIENCE);
  await Promise.race([come, patience]);
  return forms ? forms.withForm(method, path, answer) : answer;
};
