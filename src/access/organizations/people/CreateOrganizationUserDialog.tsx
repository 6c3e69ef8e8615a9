/*
 * Offers a footer row that opens a form for a new user and passes the created user on to the
 * caller. The form checks the address itself before it sends anything, and keeps two kinds of
 * refusal apart: a malformed address is marked at the field, a failed request is shown as an alert
 * above the fields. Both live in local state, and useCreation drives the submit that the header
 * and the Enter keys share.
 */
import { useState } from 'preact/hooks';
import { describeError } from '@/localization/describeError';
import { t } from '@/localization/t';
import type { OrganizationUser } from '@/shared/records/access';
import { isOneAddress } from '@/shared/text/isOneAddress';
import { VoxnikStore } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { OrganizationTab } from '../OrganizationTab';
import { mayProvision } from './changeRights';
import { FooterRows } from './FooterRows';
import { NameSection } from './NameSection';
import { useCreation } from './useCreation';

function NewUser({ dialog, organization$ }: OrganizationTab & { dialog: DialogHandle<OrganizationUser> }) {
  const [typedEmail, setEmail] = useState('');
  const [name, setName] = useState('');
  const [isEmailRefused, setEmailRefused] = useState(false);
  // The described error of the last failed request. An empty string means that there is none, and
  // hides the alert section.
  const [refusal, setRefusal] = useState('');
  // Only the trimmed form is tested and sent, while the input keeps the text as typed, so that
  // spaces do not vanish under the cursor.
  const email = typedEmail.trim();

  // Resolves with the new user, or with undefined when the address is malformed or the request
  // fails. In those two cases the reason is already on screen, so neither is passed on as a
  // rejection.
  async function create() {
    // Clears the message of an earlier attempt first, so that an old failure does not stay visible
    // beside a new attempt or an address error.
    setRefusal('');
    setEmailRefused(!isOneAddress(email));
    // Tests the address again instead of reading isEmailRefused, because a state setter does not
    // change the value that this call already holds.
    if (!isOneAddress(email)) return undefined;
    const organizationId = organization$.getValue().id;
    // The catch stores the described error and yields undefined, since void discards the setter's
    // result.
    return VoxnikStore()
      .createOrganizationUser({ organizationId, name, email })
      .catch((error: unknown) => void setRefusal(describeError(error)));
  }
  // Complete means filled in, not valid: two typed spaces trim to an empty address and count as
  // incomplete, while a malformed address passes here and is refused in create.
  const { header, submit } = useCreation(dialog, { isComplete: email !== '' && name !== '', create });

  return (
    <DialogContent>
      {header}
      <VoxnikUiList>
        <OfflineNotice />
        {refusal && (
          <VoxnikUiListSection key="refusal" role="alert">
            <VoxnikUiListRow kind="error" icon="vx vx-warning" multiline title={refusal} />
          </VoxnikUiListSection>
        )}
        <VoxnikUiListSection header={t('EMAIL')}>
          <VoxnikUiListRow
            tag="label"
            title={
              <VoxnikUiInput
                inputMode="email"
                autocapitalize="none"
                autocomplete="off"
                spellcheck={false}
                placeholder={t('EMAIL')}
                aria-invalid={isEmailRefused}
                autofocus={{ onMobile: true }}
                value={typedEmail}
                onChange={text => {
                  setEmail(text);
                  // Typing takes the address error away at once; it is judged again only at the
                  // next submit.
                  setEmailRefused(false);
                }}
                onEnter={submit}
              />
            }
            subTitle={isEmailRefused && <span role="alert">{t('PASSWORD_RESET_INIT.FORM.VALID_EMAIL')}</span>}
            subTitleKind="error"
          />
        </VoxnikUiListSection>
        <NameSection value={name} onChange={setName} onEnter={submit} />
      </VoxnikUiList>
    </DialogContent>
  );
}

/** A colleague who gets an account, and a mail that lets them set its password. Resolves with the new user. */
const CreateOrganizationUserDialog = (tab: OrganizationTab) =>
  createDialog<OrganizationUser>({
    title: t('CREATE_USER'),
    isForm: true,
    body: ({ dialog }) => <NewUser dialog={dialog} {...tab} />,
  });

interface Props extends OrganizationTab {
  /**
   * Receives the user as the dialog resolved it, for instance to add that user to a group straight
   * away.
   */
  onCreated?(user: OrganizationUser): unknown;
}

export function CreateUserFooter({ organization$, onCreated }: Props) {
  // Gives no footer at all to somebody who may not create users in this organization.
  if (!mayProvision(organization$.getValue(), 'createOrganizationUsers')) return null;
  return (
    <FooterRows>
      <DialogToggle
        mode="dropdown"
        open={() => CreateOrganizationUserDialog({ organization$ })}
        onResult={user => onCreated?.(user)}
      >
        {toggle => <VoxnikUiListRow {...toggle} kind="action" icon="vx vx-add" title={t('CREATE_USER')} />}
      </DialogToggle>
    </FooterRows>
  );
}
