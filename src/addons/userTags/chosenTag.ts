import { VoxnikUserTagsService } from '@/shell/services';
import { voxnikUserTagsFilterByTagId$ } from '../personalViewChoices';

/** The tag by which the tags view is filtered, if it exists. Called in markup, this follows choice and tags. */
export function chosenTag() {
  const id = voxnikUserTagsFilterByTagId$.getValue();
  return VoxnikUserTagsService()
    .getTags()
    .find(tag => tag.id === id);
}
