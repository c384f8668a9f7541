/*
 * Starts the development server: packages come first, since `vite` is imported from them, then
 * defaults for unset variables.
 */
import { installPackages, root } from './install.mjs';

installPackages();
process.env.VITE_DOMAIN ??= 'localhost';
process.env.VITE_DHOW ??= 'Nyota';
process.env.VITE_CALLS ??= '/call/';

const { createServer } = await import('vite');
const server = await createServer({ root, server: { port: Number(process.env.PORT || 5173) } });
await server.listen();
server.printUrls();
