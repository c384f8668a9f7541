import './poses.css';
import './scenes.css';
import type { Html } from '../../../../shell/markup';
import type { Drawn } from '../pieces';
import { football, jumping, yoga } from './beach';
import { carver, dhowyard, fishmarket } from './craft';
import { basket, henna, kahawa, tailor } from './lanes';

/** A scene moves by itself wherever it is seen. */
const scene = (draw: () => Html): Drawn => ({ still: draw });

/** Small scenes of several people at work or at play. */
export const SCENES: Record<string, Drawn> = {
  football: scene(football),
  v8football: scene(football),
  v8yoga: scene(yoga),
  v8kahawa: scene(kahawa),
  v8henna: scene(henna),
  v8dhowyard: scene(dhowyard),
  v8carver: scene(carver),
  v8fishmarket: scene(fishmarket),
  v8jump: scene(jumping),
  v8basket: scene(basket),
  v8tailor: scene(tailor),
};
