/** What was learnt from the sentences in `tools/topics`: by itself, so that nothing else waits for it. */
export { default as LEARNT } from './topics.json';
