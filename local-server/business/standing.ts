import type { Business } from '../store/town';

declare module '../store/town' {
  interface Business {
    /** The town's team has closed it. What its own people close still has those who have paid. */
    stopped?: true;
  }
}

/** The town's team says how a business stands. */
export function teamSays(business: Business, status: Business['status']): void {
  Object.assign(business, { status, stopped: status === 'suspended' || undefined });
}
