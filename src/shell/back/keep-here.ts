import { closeSheet, isOpen, type Layer } from '../sheets/sheets';
import { v34Restore, v34Snap } from '../views/view-stack';
import { shownView } from '../views/views';
import { asReturn } from './returning';

const LAYERS: Layer[] = ['sheet', 'sheet2'];

/** Does what was tapped before the person went on: what it saves is saved, what it opens does not come over them. */
export function keepHere(work: () => void): void {
  const here = v34Snap();
  const closed = LAYERS.filter(layer => !isOpen(layer));
  asReturn(work);
  for (const layer of closed) closeSheet(layer);
  if (here && shownView()?.id !== here.id) v34Restore(here);
}
