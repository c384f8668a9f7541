/** What a business asks a guest to pay in their chat. */
export interface PayRequest {
  /** "PR" and upper-case letters or digits. */
  id: string;
  title: string;
  amount: number;
  status: 'open' | 'paid' | 'cancelled';
  /** The viewer is the one who is asked. */
  mine: boolean;
}
