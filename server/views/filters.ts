import type { Filter } from '@/shared/records/view';
import { table } from '../core/table';

export const filters = table<Filter, 'isPublic' | 'filterTree'>('filters');
