export { items } from './listings';
export { shelaMap } from './shela-map';
