import type { Plugin } from 'vite';

const HERE = 'http://localhost:* http://127.0.0.1:*';

const POLICY = {
  'default-src': "'none'",
  'script-src': "'self'",
  'worker-src': "'self'",
  'style-src': "'self'",
  'style-src-attr': "'unsafe-inline'",
  'connect-src': `'self' https: ${HERE}`,
  'img-src': `'self' https: data: blob: ${HERE}`,
  'media-src': `'self' https: data: blob: ${HERE}`,
  'manifest-src': "'self'",
  'base-uri': "'none'",
  'form-action': "'none'",
  'require-trusted-types-for': "'script'",
  'trusted-types': 'qz',
};

/** The built page runs scripts from its own files only, and takes markup from one function only. */
export const contentPolicy = (): Plugin => ({
  name: 'content-policy',
  apply: 'build',
  transformIndexHtml: () => [
    {
      tag: 'meta',
      injectTo: 'head-prepend',
      attrs: {
        'http-equiv': 'Content-Security-Policy',
        content: Object.entries(POLICY)
          .map(([name, value]) => `${name} ${value}`)
          .join('; '),
      },
    },
  ],
});
