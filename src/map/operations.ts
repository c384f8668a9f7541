import { ready } from '../shell/operations-table';
import { goHome } from './home';
import { setLevel, zoomStep } from './transitions';

export const views = ready({ zoomStep, setLevel, goHome });
