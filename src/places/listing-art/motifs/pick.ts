import { own } from '../../../shell/own';
import { K28_CAT, K28_KIND } from './by-kind';
import { K28_WORDS } from './by-words';
import type { Look } from './motifs';

/** A kind is a section and a type, "store.groceries"; some name the section of services shortly. */
function byKind(kind: string): Look | undefined {
  const dot = kind.indexOf('.');
  const section = kind.slice(0, Math.max(dot, 0));
  const types = own(K28_KIND, section === 'svc' ? 'services' : section);
  return types && own(types, kind.slice(dot + 1));
}

/** What a listing is drawn as: by the words of its name, else by its kind, else by its category. */
export function k28Pick(name = '', kind = '', category = ''): Look {
  const words = name.toLowerCase();
  const row = K28_WORDS.find(([pattern]) => pattern.test(words));
  if (row) return [row[1], row[2]];
  return byKind(kind) ?? own(K28_CAT, category) ?? ['star', 'sand'];
}
