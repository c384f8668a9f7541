import { plain } from './sentence/letters';

let read = (text: string, typed: string): boolean => plain(text).includes(plain(typed));

/** Whether a text answers what somebody has typed. */
export const fits: typeof read = (text, typed) => read(text, typed);

/** What reads it in any of the languages comes when somebody types; without signal a text has to hold it as it stands. */
export const readWords = (): Promise<void> =>
  import('./sentence/match').then(
    ({ qzMatch }) => {
      read = qzMatch;
    },
    () => {},
  );
