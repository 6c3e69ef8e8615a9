import { accessTexts } from './later/accessTexts';
import { accountTexts } from './later/accountTexts';
import { activityTexts } from './later/activityTexts';
import { addonTexts } from './later/addonTexts';
import { collectionTexts } from './later/collectionTexts';
import { entryTexts } from './later/entryTexts';
import { failedActionTexts } from './later/failedActionTexts';
import { fieldTexts } from './later/fieldTexts';
import { generalTexts } from './later/generalTexts';
import { listTexts } from './later/listTexts';
import { notificationTexts } from './later/notificationTexts';
import { todoTexts } from './later/todoTexts';
import { viewTexts } from './later/viewTexts';

/**
 * The page's texts beyond `startTexts`. The page loads this file late and never imports it from code of the start.
 * The tables stay apart: copying them into one would take 5 ms of every start.
 */
export const laterTexts = [
  accessTexts,
  accountTexts,
  activityTexts,
  addonTexts,
  collectionTexts,
  entryTexts,
  failedActionTexts,
  fieldTexts,
  generalTexts,
  listTexts,
  notificationTexts,
  todoTexts,
  viewTexts,
] as const;
