import type { Layer } from './layer';

/**
 * A town's server says "nothing" as it likes: with null, with an empty list or not at all. What screens read has one form: in
 * its records nothing is null, and each list, record and text that their types promise is there.
 */

type Forms = typeof import('./forms');
let forms: Forms | undefined;

const formsCome = async (): Promise<Forms> => {
  forms ??= await import('./forms');
  return forms;
};

/** Null fields become undefined: taken over into another record they still empty its field. Lists keep their places. */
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

/** The forms come beside the first answer; without them it stays as it was sent. */
export const bringInForm: Layer = async (next, method, path, body, extras) => {
  const [answer, { withForm }] = await Promise.all([next(method, path, body, extras), formsCome()]);
  return withForm(method, path, answer);
};
