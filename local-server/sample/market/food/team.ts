import type { KeptPhone, KeptStaff } from '../../../market/food/staff';
import { nextId, type Town } from '../../../store/town';

type Member = [name: string, role: KeptStaff['role'], age: KeptStaff['age_band'], more?: Partial<KeptStaff>];

/** The food and runner team of the sample town: every role and every age. */
const MEMBERS: Member[] = [
  ['Bakari Shali', 'runner', '18+'],
  ['Mwanajuma Ali', 'runner', '18+'],
  ['Yusuf Kombo', 'runner', '16-17', { parent_signed: true }],
  ['Asma Faraj', 'runner', '16-17'],
  ['Idi Mzee', 'runner', 'u16', { parent_signed: true }],
  ['Rukia Athman', 'kitchen', '18+'],
  ['Omar Sheikh', 'night', '18+'],
  ['Saida Bwana', 'lead', '18+'],
  ['Feisal Nur', 'agent', '18+', { policy_signed: false }],
  ['Kassim Lali', 'runner', '18+', { status: 'left' }],
];

/** Phones in every state, with the member who has them. */
const PHONES: [
  serial: string,
  model: string,
  status: KeptPhone['status'],
  holder?: string,
  more?: Partial<KeptPhone>,
][] = [
  ['MZ-0001', 'Small and blue', 'issued', 'Bakari Shali'],
  ['MZ-0002', 'Small and blue', 'issued', 'Omar Sheikh'],
  ['MZ-0003', 'Small and blue', 'store'],
  ['MZ-0004', 'Large, with a crack', 'returned'],
  ['MZ-0005', 'Large', 'locked', 'Mwanajuma Ali', { lock_asked: true }],
  ['MZ-0006', 'Small and red', 'lost', 'Saida Bwana', { lock_asked: true, abstract_ref: 'OB 14/12' }],
];

/** `runner` is the account with which a runner's screen can be tried; the night unit works at every hour. */
export function hireTeam(town: Town, runner: { id: number; name: string }): void {
  const members: Member[] = [...MEMBERS, [runner.name, 'night', '18+', { user_id: runner.id }]];
  town.food_staff = members.map(([name, role, age_band, more]) => ({
    id: nextId(town),
    name,
    role,
    age_band,
    status: 'active',
    user_id: null,
    policy_signed: true,
    parent_signed: false,
    ...more,
  }));
  town.work_phones = PHONES.map(([serial, model, status, holder, more]) => ({
    id: nextId(town),
    serial,
    model,
    status,
    ...more,
    holder: town.food_staff!.find(({ name }) => name === holder)?.id,
  }));
}
