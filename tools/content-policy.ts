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
  transformIndexHtml: (html, { bundle }) => {
    // The names of the files stand in the page itself, with what it does by itself, and are let through as they are.
    const names = bundle?.['importmap.json'];
    const own = [
      names?.type === 'asset' ? names.source : '',
      /<script>(.*?)<\/script>/s.exec(html)?.[1] ?? '',
    ];
    const marks = own.map(text => `'sha256-${createHash('sha256').update(text).digest('base64')}'`);
    const policy = { ...POLICY, 'script-src': `'self' ${marks.join(' ')}` };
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
