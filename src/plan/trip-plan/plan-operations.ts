export { v30PlanFromCart, v30PlanToCart } from './book';
export { v30PlanOpen, v30PlanShare, v30PlanStore } from './stored';
