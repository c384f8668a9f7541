import { storedText } from '../../shell/storage/stored';

const look = storedText('qz13g');

/** Whether lists of cards stand two in a row; none while nobody has chosen. */
export const gridLook = (): boolean | undefined => (look.get() ? look.get() === '1' : undefined);

export const setGridLook = (on: boolean): void => void look.set(on ? '1' : '0');
