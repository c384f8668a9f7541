import { SV } from '../../state';
import { type Layer, ownCopy, plainRead } from './layer';

const underWay = new Map<string, Promise<unknown>>();
const forget = (): void => underWay.clear();

/** Screens ask for the same thing at nearly the same moment: one request answers them all. */
export const shareReads: Layer = (next, method, path, body, extras) => {
  if (!plainRead(method, body, extras)) {
    forget();
    return next(method, path, body, extras).finally(forget);
  }
  const key = [SV.token, SV.as, path].join(' ');
  const same = underWay.get(key);
  if (same) return same.then(ownCopy);
  const request = next(method, path);
  const settled = (): void => {
    if (underWay.get(key) === request) underWay.delete(key);
  };
  underWay.set(key, request);
  request.then(settled, settled);
  return request;
};
