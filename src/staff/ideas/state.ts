import { storedText } from '../../shell/storage/stored';

/** Whether this phone's person wants ideas from the town: "yes" or "no", empty until they have answered. */
export const wantsIdeas = storedText('qz29-ideas');
