export * from './answers';
export { v342Book, v342Free, v342Set, v342Swap } from './swap';
export { v30Plan, v342Again, v342Draw, v342Go, v342Plan } from './wizard';
