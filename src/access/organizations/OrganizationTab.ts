import type { Organization } from '@/shared/records/access';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';

/** What every page of the organization's dialog is opened with. */
export interface OrganizationTab {
  /** With its details, and live: to be read in markup. */
  organization$: ReadOnlyObservableValue<Organization>;
}
