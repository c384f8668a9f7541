/*
 * Joins the passkey and sign-in routes with their login pages.
 */
import type { Folder } from '../asking/folder';
import { passkeyRoutes } from './passkeys';
import { loginPages, signInRoutes } from './sign-in';

export const accounts: Folder = {
  routes: [passkeyRoutes, signInRoutes],
  pages: [loginPages],
};
