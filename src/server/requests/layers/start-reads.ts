/** What the app's folders ask for while it starts; the server answers all of it at once. */
export const START_READS: readonly string[] =
  `popular cancel-rules reply-times sea events bundles catches places config/env config/public tides stories
  top-picks today reel-week promos posts parcels looks learn/top hire/workers hire/services
  heritage-tours heritage-sites featured donations/total deals categories captain-cards boats/summary
  boats/jetties boats/fleet badges actors tags groups deliveries/rounds shared/open me me/watch me/vendors
  me/stay me/muted me/notes me/lang me/following orders contacts boats/pass item-art item-extras collections marks
  ads/live?placement=top packages tra/numbers tiles community/asks`.split(/\s+/);
