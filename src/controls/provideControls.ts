import { DateControlService } from '@/shell/services';
import { dateDisplay } from './dates/dateDisplay';

export const provideControls = () => DateControlService.provide(() => dateDisplay);
