import { operations } from '../shell/operations-table';

export const onMap = operations(() => import('./map/live-boats'), ['btJettyTap', 'btBoatTap']);
