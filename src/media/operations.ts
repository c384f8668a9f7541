/*
 * Ties the names of operations to the modules that carry them out, each import wrapped in a
 * function so that naming it here loads nothing.
 */
import { operations } from '../shell/operations-table';

export const editor = operations(() => import('./editor/editor'), ['medClose']);
export const editing = operations(() => import('./editor/panel'), ['medTab', 'medSet', 'medSlide']);
export const edited = operations(() => import('./editor/done'), ['medDone', 'medAll']);
export const socialCopies = operations(() => import('./editor/social'), ['medSocial', 'medShare']);
export const photoSlot = operations(() => import('./photo-slot'), ['funSlot']);
