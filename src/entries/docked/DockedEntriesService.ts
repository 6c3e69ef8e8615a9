import { service } from '@/shell/service';
import { createDockedEntries, type DockedEntries } from './createDockedEntries';

export const DockedEntriesService = service<DockedEntries>('DockedEntriesService');
DockedEntriesService.provide(createDockedEntries);
