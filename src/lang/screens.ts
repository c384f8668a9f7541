export { qzSetLang } from './choice';
export { langAnswered, langTaken } from './first-use';
export { v37Big } from './large-text';
export { langPick } from './sheet';
