import { AsyncLocalStorage } from 'node:async_hooks';

const doing = new AsyncLocalStorage<number | undefined>();

/** Answers a request for whoever has sent it. */
export const doneBy = <T>(person: number | undefined, answer: () => T): T => doing.run(person, answer);

/** Whose doing it is what happens just now; nobody's where its time has come. They need no word of it. */
export const doer = (): number | undefined => doing.getStore();
