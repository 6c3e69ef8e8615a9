/*
 * Gathers the fourteen Korean tables of the `later` folder into a single exported list, so that a
 * consumer needs just one import.
 */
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
import { refusalTexts } from './later/refusalTexts';
import { todoTexts } from './later/todoTexts';
import { viewTexts } from './later/viewTexts';

/**
 * The tables stay separate objects and are not merged here, so a key present in two of them raises
 * no error at this point. A new table needs both an import and an entry in this array; an import
 * alone does not add its texts.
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
  refusalTexts,
  todoTexts,
  viewTexts,
];
