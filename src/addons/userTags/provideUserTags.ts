import type { Scope } from '@/shell/Scope';
import { VoxnikUserTagsService } from '@/shell/services';
import { createUserTags } from './createUserTags';

export const provideUserTags = (scope: Scope) => VoxnikUserTagsService.provide(() => createUserTags(scope));
