/**
 * What a server is set up for. Anybody may read it, so it holds no secret. What is absent is not offered. But for
 * `maxFileSize`, the page takes only texts and lists of texts.
 */
export interface ServerSetup {
  /** The address that the server's mails and redirects lead to. */
  publicUrl?: string;
  /** The largest upload, in bytes. */
  maxFileSize?: number;
  /** The outside providers through which people can sign in; "saml" stands for the single sign-on of organizations. */
  signInProviders?: string[];
  /** The domain at which lists take in mail. */
  inboundMailDomain?: string;
  /** The outside calendars with which lists can be synchronized, such as "google". */
  calendarProviders?: string[];
  /** Where Microsoft Teams runs. Only its windows get the app's pages for Teams to work, and a person's token. */
  teamsOrigins?: string[];
  /** The services from which lists can be brought over by signing in there: "trello", "asana", "mstodo". */
  importServices?: string[];
  /** With these the page itself asks the services what there is to bring over. `trelloKey` is the app's public key. */
  trelloKey?: string;
  trelloUrl?: string;
  trelloApiUrl?: string;
  asanaUrl?: string;
  /** Where people get the file that the Wunderlist import reads. */
  wunderlistExportUrl?: string;
  /** The product's site, with a closing slash. It stands in for the three pages below. */
  marketingSiteUrl?: string;
  termsOfServiceUrl?: string;
  privacyPolicyUrl?: string;
  supportUrl?: string;
  supportEmailAddress?: string;
  /** A page that plays the tutorial, and may be shown in a frame. */
  onboardingVideoUrl?: string;
  /** Published lists that serve as help. */
  knowledgeBaseListShortId?: string;
  faqListShortId?: string;
  /** An automation service, and the script that lists its integrations where a text embeds one of its app pages. */
  automationHost?: string;
  automationWidgetUrl?: string;
  /** Outside services that count what people do, each with its script. */
  analyticsScriptUrl?: string;
  analyticsToken?: string;
  errorTrackerScriptUrl?: string;
  errorTrackerToken?: string;
  tagManagerScriptUrl?: string;
  advertisingConversionId?: string;
  pageCounterScriptUrl?: string;
  pageCounterProject?: string;
  pageCounterSecurityCode?: string;
  /** An outside chat with the support. */
  supportChatScriptUrl?: string;
  supportChatToken?: string;
  supportChatHost?: string;
}
