import './requests.css';

/** What people ask the town for, and what businesses offer. */
export { openRequests, reqMine } from './board';
export { postReq, reqForm, reqTypes } from './form';
export { reqOffer, reqOfferGo } from './offer';
export { reqAccept, reqClose, reqView } from './request';
