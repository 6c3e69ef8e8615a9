import { loader } from '@/shell/loader';
import { DateControlService, FilterControls } from '@/shell/services';
import { dateDisplay } from './dates/dateDisplay';

export const loadFilterControls = loader(() => import('./filter/VoxnikFilterTerms'));

export function provideControls(): void {
  DateControlService.provide(() => dateDisplay);
  FilterControls.provide(() => ({ load: loadFilterControls }));
}
