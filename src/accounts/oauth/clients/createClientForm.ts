import { mapValues } from 'es-toolkit';
import { isValidUrl } from '@/platform/url/isValidUrl';
import type { OAuthClient } from '@/shared/records/access';
import { ObservableValue } from '@/shell/ObservableValue';

/**
 * Accepts http too, so that people can try an app on their own machine. An address like "com.example.app:" has an app's
 * own scheme, whose dots must not pass for a host.
 */
function isWebAddress(typed: string) {
  const address = typed.replace(/^https?:\/\//, '');
  return isValidUrl(address) && !/^[\w.+-]+:(?!\d)/.test(address);
}

const isEmptyOrWebAddress = (typed: string) => !typed || isWebAddress(typed);

const checks = {
  name: (typed: string) => !!typed,
  redirectUri: isWebAddress,
  url: isEmptyOrWebAddress,
  privacyPolicyUrl: isEmptyOrWebAddress,
  termsOfServiceUrl: isEmptyOrWebAddress,
};

export type ClientField = keyof typeof checks;

/** What is typed about an app, for its registration or for a change. */
export function createClientForm(client?: OAuthClient) {
  const texts = mapValues(checks, (_, field) => new ObservableValue(client?.[field] ?? ''));
  const isPublic$ = new ObservableValue(client?.isPublic ?? false);
  const faulty$ = new ObservableValue<ClientField[]>([]);

  return {
    texts,
    isPublic$,
    faulty$: faulty$.readOnly(),

    /** Marks the faulty fields, and gives the values when there are none. */
    read() {
      const typed = mapValues(texts, text$ => text$.getValue().trim());
      const faulty = (Object.keys(checks) as ClientField[]).filter(field => !checks[field](typed[field]));
      faulty$.setValue(faulty);
      return faulty.length > 0 ? undefined : { ...typed, isPublic: isPublic$.getValue() };
    },
  };
}

export type ClientForm = ReturnType<typeof createClientForm>;
