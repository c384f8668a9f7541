import { ready } from '../shell/operations-table';
import { xPlace, xPlaceClose } from './place-sheet';

export const sheet = ready({ xPlace, xPlaceClose });
