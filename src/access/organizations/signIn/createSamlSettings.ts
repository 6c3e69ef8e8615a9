import { describeError } from '@/localization/describeError';
import { t } from '@/localization/t';
import type { SamlSettings } from '@/shared/records/access';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikConfirmService, VoxnikOrganizationService } from '@/shell/services';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import type { OrganizationTab } from '../OrganizationTab';

type Field = 'samlLoginUrl' | 'samlEntityId' | 'samlCertificate';

function findFaults(typed: Record<Field, string>): Partial<Record<Field, string>> {
  const isMissing = (field: Field) => (typed[field] ? undefined : t('ERROR_MESSAGES.CANNOT_BE_EMPTY'));
  return {
    samlLoginUrl: typed.samlLoginUrl.startsWith('http') ? undefined : t('ERROR_MESSAGES.MUST_BE_A_VALID_URL'),
    samlEntityId: isMissing('samlEntityId'),
    samlCertificate: isMissing('samlCertificate'),
  };
}

const confirmDisabling = () =>
  VoxnikConfirmService().confirm({
    title: t('SAML_DISABLE_CONFIRM_TITLE'),
    text: t('SAML_DISABLE_CONFIRM_MESSAGE'),
    okButtonText: t('BUTTONS.DISABLE'),
  });

/** What is typed about the identity provider is saved by switching single sign-on on, and fixed while it is on. */
export function createSamlSettings(_scope: Scope, { organization$ }: OrganizationTab) {
  const known = organization$.getValue();
  const fields: Record<Field, ObservableValue<string>> = {
    samlLoginUrl: new ObservableValue(known.samlLoginUrl ?? ''),
    samlEntityId: new ObservableValue(known.samlEntityId ?? ''),
    samlCertificate: new ObservableValue(known.samlCertificate ?? ''),
  };
  const faults$ = new ObservableValue<Partial<Record<Field, string>>>({});
  const updateError$ = new ObservableValue<string | null>(null);

  async function send(config: Partial<SamlSettings>) {
    updateError$.setValue(null);
    try {
      requireConnection();
      const saved = await VoxnikOrganizationService().updateSAMLConfig({ organizationId: known.id, config });
      for (const [field, text$] of Object.entries(fields)) text$.setValue(saved[field as Field] ?? '');
    } catch (error) {
      updateError$.setValue(describeError(error));
    }
  }

  async function toggle(willBeOn: boolean): Promise<void> {
    if (!willBeOn) {
      await confirmDisabling();
      return send({ samlIsEnabled: false });
    }
    const typed = {
      samlLoginUrl: fields.samlLoginUrl.getValue(),
      samlEntityId: fields.samlEntityId.getValue(),
      samlCertificate: fields.samlCertificate.getValue(),
    };
    const faults = findFaults(typed);
    faults$.setValue(faults);
    if (!Object.values(faults).some(Boolean)) await send({ samlIsEnabled: true, ...typed });
  }

  return { fields, faults$: faults$.readOnly(), updateError$: updateError$.readOnly(), toggle };
}
