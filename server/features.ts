import { deviceRoutes } from './accounts/devices';
import { emailRoutes } from './accounts/emailRoutes';
import { handOverRoutes } from './accounts/handOverRoutes';
import { installationRoutes } from './accounts/installationRoutes';
import { passwordRoutes } from './accounts/passwordRoutes';
import { profileRoutes } from './accounts/profileRoutes';
import { signInRoutes } from './accounts/signInRoutes';
import { twoFactorRoutes } from './accounts/twoFactor';
import { accountRoutes } from './admin/accountRoutes';
import { catalogueRoutes } from './admin/catalogueRoutes';
import { organizationRoutes } from './admin/organizationRoutes';
import { retentionRoute } from './admin/retentionRoute';
import { statisticsRoutes } from './admin/statisticsRoutes';
import { activityAuthors } from './activities/activityAuthors';
import { entryActivities } from './activities/entryActivities';
import { listActivities } from './activities/listActivities';
import type { Part } from './core/Context';
import { recordStart } from './core/serverStarts';
import { oembedRoute } from './embeds/oembedRoute';
import { entryParts } from './entries/entryParts';
import { acrossListsRoutes } from './questions/acrossListsRoutes';
import { viewDataRoutes } from './questions/viewDataRoutes';
import { fieldParts } from './fields/fieldParts';
import { goOnWithChanges } from './http/longChanges';
import { setupRoute } from './http/setupRoute';
import { listRoutes } from './lists/listRoutes';
import { resourceTagRoutes } from './lists/resourceTagRoutes';
import { workspaceRoutes } from './lists/workspaceRoutes';
import { liveParts } from './live/liveParts';
import { inboundMail } from './inboundMail/inboundMail';
import { mailDelivery } from './mail/waitingMails';
import { dropOldNotifications } from './notifications/dropOldNotifications';
import { clientRoutes } from './oauth/clientRoutes';
import { consentRoutes } from './oauth/consentRoutes';
import { tokenRoute } from './oauth/tokenRoute';
import { organizationParts } from './organizations/organizationParts';
import { outsideSignInRoutes } from './outsideSignIn/outsideSignInRoutes';
import { unlinking } from './outsideSignIn/unlinking';
import { repetitionParts } from './repetition/repetitionParts';
import { accessRoutes } from './sharing/accessRoutes';
import { ownershipRoutes } from './sharing/ownershipRoutes';
import { peopleRoutes } from './sharing/peopleRoutes';
import { backgroundRoutes } from './backgrounds/backgroundRoutes';
import { uploadRoutes } from './files/uploadRoutes';
import { downloadRoutes } from './files/downloadRoutes';
import { viewRoutes } from './views/viewRoutes';
import { filterRoutes } from './views/filterRoutes';
import { attachmentRoutes } from './files/attachmentRoutes';
import { tagRoutes } from './tags/tagRoutes';
import { reminderRoutes } from './reminders/reminderRoutes';
import { commentRoutes } from './comments/commentRoutes';
import { feedRoutes } from './comments/feedRoutes';
import { notificationRoutes } from './notifications/notificationRoutes';
import { subscriptionRoutes } from './notifications/subscriptionRoutes';
import { migrateMindmap } from './views/migrateMindmap';
import { removeUnfinishedImports } from './import/buildImportedList';
import { csvRoutes } from './import/csvRoutes';
import { serviceRoutes } from './import/serviceRoutes';
import { wunderlistRoutes } from './import/wunderlistRoutes';
import { calendarRoutes } from './calendarSync/calendarRoutes';
import { calendarSync } from './calendarSync/calendarSync';
import { endWithPerson } from './calendarSync/connections';
import { connectionsCallback } from './connections/oauthPopup';
import { cloneRoutes } from './clones/cloneRoutes';
import { exportRoutes } from './export/exportRoutes';
import { webhookDelivery } from './webhooks/webhookCalls';
import { webhookRoutes } from './webhooks/webhookRoutes';
import { webhookTriggers } from './webhooks/webhookTriggers';
import { calendarFeed } from './export/calendarFeed';

/** Everything that the server does. Reactions to an event run in this order. */
export const features: Part[] = [
  liveParts,
  mailDelivery,
  fieldParts,
  entryParts,
  viewDataRoutes,
  acrossListsRoutes,
  entryActivities,
  listActivities,
  activityAuthors,
  repetitionParts,
  setupRoute,
  signInRoutes,
  handOverRoutes,
  outsideSignInRoutes,
  unlinking,
  passwordRoutes,
  emailRoutes,
  profileRoutes,
  installationRoutes,
  recordStart,
  twoFactorRoutes,
  deviceRoutes,
  clientRoutes,
  consentRoutes,
  tokenRoute,
  workspaceRoutes,
  listRoutes,
  resourceTagRoutes,
  accessRoutes,
  ownershipRoutes,
  peopleRoutes,
  organizationParts,
  backgroundRoutes,
  uploadRoutes,
  downloadRoutes,
  viewRoutes,
  filterRoutes,
  attachmentRoutes,
  tagRoutes,
  reminderRoutes,
  commentRoutes,
  feedRoutes,
  notificationRoutes,
  dropOldNotifications,
  subscriptionRoutes,
  migrateMindmap,
  cloneRoutes,
  removeUnfinishedImports,
  csvRoutes,
  wunderlistRoutes,
  serviceRoutes,
  connectionsCallback,
  calendarRoutes,
  calendarSync,
  endWithPerson,
  exportRoutes,
  calendarFeed,
  inboundMail,
  oembedRoute,
  webhookRoutes,
  webhookTriggers,
  webhookDelivery,
  accountRoutes,
  catalogueRoutes,
  organizationRoutes,
  statisticsRoutes,
  retentionRoute,
  goOnWithChanges,
].flat();
