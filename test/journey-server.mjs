import { parentPort, workerData } from 'node:worker_threads';
import { runnerImport } from 'vite';
import { moveClock, untilTownHour } from './town-hour.mjs';

/** Serves the built app and its towns from a thread of its own, and tells the port. */
moveClock(untilTownHour());
const { module } = await runnerImport('./local-server/serve.ts', { configFile: false, logLevel: 'warn' });
const { port } = await module.serve({ port: 0, dist: workerData.dist, testing: true });
parentPort.postMessage(port);
