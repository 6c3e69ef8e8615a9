import { useId, useLayoutEffect, useRef } from 'preact/hooks';
import { t } from '@/localization/t';
import { Text } from '@/localization/Text';
import { textLimits } from '@/shared/text/textLimits';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { useDialog } from '@/ui/dialogs/useDialog';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { clientLinks } from '../ClientLinks';
import type { ClientField, ClientForm } from './createClientForm';

export const pkce = { infoLink: 'https://www.rfc-editor.org/rfc/rfc7636' };

const address = { inputMode: 'url', autocapitalize: 'none', spellcheck: false } as const;

interface FieldProps {
  form: ClientForm;
  field: ClientField;
  word: 'NAME' | 'REDIRECT_URI' | (typeof clientLinks)[number][1];
  showsTitle?: boolean;
  showsDescription?: boolean;
}

function FieldRow({ form, field, word, showsTitle, showsDescription }: FieldProps) {
  const id = useId();
  const dialog = useDialog();
  const input = useRef<HTMLInputElement>(null);
  const faulty = form.faulty$.getValue();
  useLayoutEffect(() => void (faulty[0] === field && input.current?.focus()), [faulty]);

  const title = t(`OAUTH.CLIENT_DETAILS.CLIENT_${word}_TITLE`);
  const error = faulty.includes(field) && t(`OAUTH.CLIENT_CREATE.CLIENT_${word}_ERROR_MESSAGE`);
  const note = error || (showsDescription && t(`OAUTH.CLIENT_CREATE.CLIENT_${word}_DESCRIPTION`));
  return (
    <VoxnikUiListRow
      tag="label"
      multiline
      superTitle={showsTitle && title}
      title={
        <VoxnikUiInput
          {...(field === 'name' ? { autofocus: true, maxLength: textLimits.name } : address)}
          ref={input}
          model={form.texts[field]}
          placeholder={title}
          autocomplete="off"
          onEnter={() => void dialog?.submit('submitShortcut')}
          aria-invalid={!!error}
          aria-describedby={note ? id : undefined}
        />
      }
      subTitle={note && <span id={id}>{note}</span>}
      subTitleKind={error ? 'error' : undefined}
    />
  );
}

/** The sections in which an app is described. A new one's empty fields say their names themselves. */
export function ClientFields({ form, isNew }: { form: ClientForm; isNew?: boolean }) {
  return (
    <>
      <VoxnikUiListSection
        header={t('OAUTH.CLIENT_CREATE.CLIENT_GENERAL_TITLE')}
        footer={isNew && <Text id="OAUTH.CLIENT_CREATE.MORE_INFORMATION" />}
      >
        <FieldRow form={form} field="name" word="NAME" showsTitle={!isNew} showsDescription />
        <FieldRow form={form} field="redirectUri" word="REDIRECT_URI" showsTitle={!isNew} showsDescription />
        <VoxnikUiListRow
          tag="label"
          title={t('OAUTH.CLIENT_CREATE.CLIENT_PUBLIC_TITLE')}
          subTitle={<Text id="OAUTH.CLIENT_CREATE.CLIENT_PUBLIC_DESCRIPTION" values={pkce} />}
          right={<VoxnikUiSwitch model={form.isPublic$} />}
        />
      </VoxnikUiListSection>
      {clientLinks.map(([field, word]) => (
        <VoxnikUiListSection
          key={field}
          header={t(`OAUTH.CLIENT_DETAILS.CLIENT_${word}_TITLE`)}
          footer={t(`OAUTH.CLIENT_CREATE.CLIENT_${word}_DESCRIPTION`)}
        >
          <FieldRow form={form} field={field} word={word} />
        </VoxnikUiListSection>
      ))}
    </>
  );
}
