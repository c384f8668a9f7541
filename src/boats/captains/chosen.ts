/** The captain whom the guest asks for; without one the operator picks. It lasts for the page's life. */
export const CHOICE = { captain: { id: 0, name: '', pick: true } };

/** How the request for a ride says so. */
export const captainWish = (): { captain: number } | { pick: 'marhalo' } =>
  CHOICE.captain.id ? { captain: CHOICE.captain.id } : { pick: 'marhalo' };

/** Every request for a ride says it. One that is sent again speaks as it did the first time. */
export const withWish = (body: object): object =>
  'captain' in body || 'pick' in body ? body : { ...body, ...captainWish() };
