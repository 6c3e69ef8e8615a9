/*
 * Shows both halves of a SAML connection: the addresses to copy into the identity provider's
 * settings, and the fields for what the provider gives in return. A controller from
 * createSamlSettings holds the typed values, the faults per field and the error of the last
 * update, and its toggle is what the switch calls to save. Whether the connection is on comes from
 * the organization record and locks the page, so changing a field means switching off first.
 */
import { useEffect } from 'preact/hooks';
import { isTextKey, t } from '@/localization/t';
import { appByType } from '@/shared/constants/apps';
import { samlAddresses } from '@/shared/samlAddresses';
import { AuthenticationService } from '@/shell/services';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import { stayOpen } from '@/ui/dialogs/DialogHandle';
import { useDialog } from '@/ui/dialogs/useDialog';
import { VoxnikUiDynamicInput } from '@/ui/fields/VoxnikUiDynamicInput';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { OrganizationTab } from '../OrganizationTab';
import { SwitchRow } from '../SwitchRow';
import { CopyRow } from './CopyRow';
import { createSamlSettings } from './createSamlSettings';
import { serverAddress } from './serverAddress';
import { TabPage } from '../TabPage';

function SamlSettings(tab: OrganizationTab) {
  // The fields are models that the inputs write to directly, so typing changes the controller's
  // values and not the organization.
  const { fields, faults$, updateError$, toggle } = useController(createSamlSettings, tab);
  // While this is true, the copy rows are disabled, both inputs are read-only and the certificate
  // is plain text instead of an input.
  const { id, samlIsEnabled: isOn } = tab.organization$.getValue();
  const addresses = samlAddresses(serverAddress(), id);
  // Expects a signed-in user, as the assertion has no fallback. An app type that appByType doesn't
  // know becomes an empty array and vanishes in flatMap: three instances with one unknown give two
  // apps, and so two ACS URL rows.
  const apps = AuthenticationService()
    .currentUser$.getValue()!
    .appInstances.flatMap(({ appType }) => appByType(appType) ?? []);
  // Only the switch saves what is typed, so Ctrl+Enter in a field must not close the page.
  useDialog()!.onSubmit(reason => (reason === 'submitShortcut' ? stayOpen : undefined));
  // The effect below depends on this value, so the focus moves when the controller sets another
  // faults object and not on other renders. Otherwise it could jump while somebody types. The
  // selector skips fields inside inert parts of the document.
  const faults = faults$.getValue();
  // Belongs to the saving as a whole, so it is shown at the switch, while each fault is shown at
  // its field.
  const updateError = updateError$.getValue();

  // Focusing the first faulty field also scrolls to it: it may be far below the switch.
  useEffect(() => document.querySelector<HTMLElement>('[aria-invalid=true]:not([inert] *)')?.focus(), [faults]);

  // Gives the properties to spread into a row. Without a fault the subtitle is empty and no alert
  // is rendered; with one, the alert role lets screen readers announce it. The const assertion
  // keeps the kind as the literal 'error' rather than any string.
  const errorRow = (fault: string | null | undefined) =>
    ({ subTitle: fault && <span role="alert">{fault}</span>, subTitleKind: 'error' }) as const;

  // Serves the two fields of one line; the name picks the model, the fault and the input type
  // together. The certificate has its own markup below because it needs an input of several lines.
  // As a label, the row focuses its input when clicked anywhere.
  const field = (name: 'samlLoginUrl' | 'samlEntityId', label: string, footer: string) => (
    <VoxnikUiListSection header={label} footer={footer}>
      <VoxnikUiListRow
        tag="label"
        disabled={isOn}
        title={
          <VoxnikUiInput
            type={name === 'samlLoginUrl' ? 'url' : 'text'}
            aria-label={label}
            aria-invalid={!!faults[name]}
            placeholder={label}
            autocapitalize="none"
            spellcheck={false}
            readOnly={isOn}
            model={fields[name]}
          />
        }
        {...errorRow(faults[name])}
      />
    </VoxnikUiListSection>
  );

  return (
    <TabPage lead={t('ORGANIZATION_SAML_EXPLANATION_TEXT')}>
      <VoxnikUiListSection footer={t(isOn ? 'SAML_ENABLED_INFROMATION' : 'SAML_DISABLED_INFROMATION')}>
        <SwitchRow isOn={isOn} save={toggle} title={t('ENABLED')} {...errorRow(updateError)} />
      </VoxnikUiListSection>
      <VoxnikUiListSection header="Entity ID" footer={t('SAML_SP_ENTITY_ID_DESCRIPTION')}>
        <CopyRow disabled={isOn} text={addresses.entityId} />
      </VoxnikUiListSection>
      <VoxnikUiListSection header="ACS URL" footer={t('SAML_ACS_DESCRIPTION')}>
        {apps.map(app => (
          <CopyRow
            key={app.type}
            disabled={isOn}
            superTitle={isTextKey(app.translateId) ? t(app.translateId) : app.translateId}
            text={addresses.acsUrlOf(app)}
          />
        ))}
      </VoxnikUiListSection>
      <VoxnikUiListSection header={t('SAML_SP_LOGIN_URL')} footer={t('SAML_SP_LOGIN_URL_DESCRIPTION')}>
        <CopyRow disabled={isOn} text={addresses.loginUrl} />
      </VoxnikUiListSection>
      {field('samlLoginUrl', t('SAML_IDP_LOGIN_URL'), t('SAML_IDP_LOGIN_URL_DESCRIPTION'))}
      {field('samlEntityId', t('SAML_IDP_ENTITY_ID'), t('SAML_IDP_ENTITY_ID_DESCRIPTION'))}
      <VoxnikUiListSection header={t('SAML_IDP_CERTIFICATE')} footer={t('SAML_IDP_CERTIFICATE_DESCRIPTION')}>
        <VoxnikUiListRow
          disabled={isOn}
          multiline
          title={
            isOn ? (
              <span class="voxnik-organization-code">{fields.samlCertificate.getValue()}</span>
            ) : (
              <VoxnikUiDynamicInput
                class="voxnik-organization-code"
                placeholder={t('SAML_IDP_CERTIFICATE')}
                aria-invalid={!!faults.samlCertificate}
                spellcheck={false}
                resetOnEsc={false}
                model={fields.samlCertificate}
              />
            )
          }
          {...errorRow(faults.samlCertificate)}
        />
      </VoxnikUiListSection>
    </TabPage>
  );
}

/** Connects the organization to its identity provider. */
export const OrganizationSAMLDialog = (tab: OrganizationTab) =>
  createDialog({ title: t('SSO_AUTH_TITLE'), body: () => <SamlSettings {...tab} /> });
