import { after } from '../../shell/hooks';
import { type Html, html } from '../../shell/markup';
import { $ } from '../../shell/page';
import { keptEach } from './kept';
import { type Beginner, begunBy, writer } from './person';

/** What is made on a screen with more than fields, such as a hunt with its steps: the phone has it until it is saved or left. */
interface KeptDraft<T> {
  /** Begins with something, by its number; gives what an earlier page has left of it. */
  begin(of: number | string): T | undefined;
  /** The line of the screen that says it is not saved yet, and asks before it is left. */
  line(): Html;
  /** It was changed; or what somebody has begun `of` something before, which is gone without a draft. */
  keep(draft?: T, of?: string, by?: Beginner): void;
  /** The screen was drawn anew: it goes on saying so. */
  drawn(draft: T): void;
  /** It is saved, or gone. */
  done(): void;
}

export function keptDraft<T extends object>(key: string): KeptDraft<T> {
  let open = '';
  let opener: Beginner = writer;
  function put(draft?: T, of = open, by = opener): void {
    keptEach(key, by).put(of, draft);
    if (of === open && by() === writer()) $(key)?.toggleAttribute('data-unsent', draft !== undefined);
  }
  return {
    begin: of => {
      after('screenLeft', key, (_, { id }) => {
        if (id === key) put();
      });
      open = String(of);
      opener = begunBy();
      const phone = keptEach<T>(key, opener);
      // Left before each had the name of its business.
      const before = phone.of('');
      phone.put('');
      if (before) phone.put(open, phone.of(open) ?? before);
      return phone.of(open);
    },
    line: () => html`<p id="${key}" class="unsent">Not saved yet</p>`,
    keep: put,
    drawn: draft => {
      if (keptEach(key, opener).of(open)) put(draft);
    },
    done: () => put(),
  };
}
