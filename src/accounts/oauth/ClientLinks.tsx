import { t } from '@/localization/t';
import type { OAuthClient } from '@/shared/records/access';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';

/** An app's optional addresses, each with the word that its texts' keys have. */
export const clientLinks = [
  ['url', 'URL'],
  ['privacyPolicyUrl', 'PRIVACY'],
  ['termsOfServiceUrl', 'TERMS'],
] as const;

/** A section for each address that the app has. */
export function ClientLinks({ client }: { client: OAuthClient }) {
  return clientLinks.map(([field, word]) => {
    const address = client[field];
    if (!address) return null;
    return (
      <VoxnikUiListSection key={field} header={t(`OAUTH.CLIENT_DETAILS.CLIENT_${word}_TITLE`)}>
        <VoxnikUiListRow kind="action" icon="vx vx-link" title={address} href={address} target="_blank" />
      </VoxnikUiListSection>
    );
  });
}
