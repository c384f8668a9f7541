import { after } from '../../shell/hooks';
import { type Html, html } from '../../shell/markup';
import { $ } from '../../shell/page';
import { kept } from './kept';
import { writer } from './person';

/** What is made on a screen with more than fields, such as a hunt with its steps: the phone has it until it is saved or left. */
interface KeptDraft<T> {
  /** Begins with something, by its number; gives what an earlier page has left of it. */
  begin(of: number | string): T | undefined;
  /** The line of the screen that says it is not saved yet, and asks before it is left. */
  line(): Html;
  /** It was changed, or what was begun `of` something before. */
  keep(draft: T, of?: string): void;
  /** The screen was drawn anew: it goes on saying so. */
  drawn(draft: T): void;
  /** It is saved, or gone. */
  done(of?: string): void;
}

export function keptDraft<T extends object>(key: string): KeptDraft<T> {
  const all = kept<Record<string, T>>(key, {}, undefined, undefined, writer);
  let open = '';
  function put(draft?: T, of = open): void {
    const { [of]: _, ...others } = all.get();
    all.set(draft ? { ...others, [of]: draft } : others);
    if (of === open) $(key)?.toggleAttribute('data-unsent', draft !== undefined);
  }
  return {
    begin: of => {
      after('screenLeft', key, (_, { id }) => {
        if (id === key) put();
      });
      open = String(of);
      // Left before each had the name of its business.
      const { '': before, ...others } = all.get();
      if (before) all.set({ [open]: before, ...others });
      return all.get()[open];
    },
    line: () => html`<p id="${key}" class="unsent">Not saved yet</p>`,
    keep: put,
    drawn: draft => {
      if (open in all.get()) put(draft);
    },
    done: of => put(undefined, of),
  };
}
