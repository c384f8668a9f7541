import { provider } from '../shell/hooks';
import type { BuildingLook } from './types';

/** What is known about a building or a lane, by its id. */
export const lookFor = provider((_id: string): BuildingLook | undefined => undefined);
