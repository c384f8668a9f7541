import { addPerson } from '../../accounts/accounts';
import { nextId, type Town } from '../../store/town';
import { samplePeople } from './people';
import { askForHelp } from './requests';
import { sampleServices } from './services';

/** The office's register: one of its people answers requests with an account of her own. */
export function registerPeople(town: Town): void {
  town.hire_services = sampleServices();
  town.hire_workers = samplePeople(() => nextId(town));
  const [nanny] = town.hire_workers;
  const { name, phone } = nanny!;
  nanny!.account = addPerson(town, 'nanny@zandrel.example', { name, phone }).id;
  askForHelp(town, town.hire_workers);
}
