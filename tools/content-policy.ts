import { createHash } from 'node:crypto';
import type { Plugin } from 'vite';

const HERE = 'http://localhost:* http://127.0.0.1:*';

const POLICY = {
  'default-src': "'none'",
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
  transformIndexHtml: (_html, { bundle }) => {
    // The names of the files stand in the page itself, and are let through as they are.
    const names = bundle?.['importmap.json'];
    const mark = createHash('sha256')
      .update(names?.type === 'asset' ? names.source : '')
      .digest('base64');
    const policy = { ...POLICY, 'script-src': `'self' 'sha256-${mark}'` };
    return [
      {
        tag: 'meta',
        injectTo: 'head-prepend',
        attrs: {
          'http-equiv': 'Content-Security-Policy',
          content: Object.entries(policy)
            .map(([name, value]) => `${name} ${value}`)
            .join('; '),
        },
      },
    ];
  },
});
