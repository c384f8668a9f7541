export { items } from './listings';
export { shela } from './shela';
export { shelaMap } from './shela-map';
