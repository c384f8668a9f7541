import type { Folder } from '../asking/folder';
import { passkeyRoutes } from './passkeys';
import { loginPages, signInRoutes } from './sign-in';
import { tryTimes } from './tries';

export const accounts: Folder = {
  routes: [passkeyRoutes, signInRoutes],
  pages: [loginPages],
  happenings: [tryTimes],
};
