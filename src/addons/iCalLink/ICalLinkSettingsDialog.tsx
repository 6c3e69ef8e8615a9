import { useState } from 'preact/hooks';
import { currentApp } from '@/lists/actions/currentApp';
import { useLiveList } from '@/lists/data/useLiveRecord';
import { followFields } from '@/lists/elements/followFields';
import { t } from '@/localization/t';
import type { Element } from '@/shared/records/element';
import type { Filter } from '@/shared/records/view';
import { newUuid } from '@/shared/uuid';
import { appConfig } from '@/shell/appConfig';
import { VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { ChoiceRow } from '@/ui/menus/ChoiceRow';
import { mayChangeAddons } from '../getListAddon';
import type { ListAddonInput } from '../getSettingsDialogForListAddon';
import { getPossibleDateElements } from '../calendarSync/syncedFields';
import { AddonSettingsFrame, settingsDialogOptions, wantsSaving } from '../settings/AddonSettingsFrame';
import { CopyableText } from '../settings/CopyableText';
import { FieldChoiceRow } from '../settings/FieldChoiceRow';
import { disableListAddon, saveListAddon, storedListAddonSettings } from '../settings/listAddonSettings';
import { feedFieldOf, type FeedField, type FeedFields, feedParts, fieldsForPart } from './feedFields';
import { feedLink } from './feedLink';

interface Loaded {
  fields: Element[];
  filters: Filter[];
}

type Props = ListAddonInput & { dialog: DialogHandle; loaded: Loaded };

function FilteredLink({ link, filters }: { link: string; filters: Filter[] }) {
  const [chosenUuid, setChosenUuid] = useState<string>();
  const title = t('FILTERS.FILTERS_POPUP.TITLE');
  return (
    <VoxnikUiListSection header={t('FILTER')} footer={chosenUuid && t('LIST_ADD_ONS.ICAL_LINK.FILTER_EXPLANATION')}>
      {filters.length > 0 ? (
        <ChoiceRow
          icon="vx vx-filter"
          title={title}
          options={filters.map(({ uuid, name }) => ({ value: uuid, displayString: name }))}
          value={chosenUuid}
          onChange={setChosenUuid}
          onClear={() => setChosenUuid(undefined)}
        />
      ) : (
        <VoxnikUiListRow icon="vx vx-filter" title={title} right={t('NO_SELECTION')} disabled />
      )}
      {chosenUuid && (
        <VoxnikUiListRow
          title={<CopyableText label={title} text={`${link}?filter=${encodeURIComponent(chosenUuid)}`} />}
        />
      )}
    </VoxnikUiListSection>
  );
}

function Settings({ dialog, list: initialList, addon, loaded }: Props) {
  const list = useLiveList(dialog, initialList);
  const fields$ = useController(followFields, { listId: list.id, loaded: loaded.fields });
  const [newHash] = useState(newUuid);
  const [chosen, setChosen] = useState<Partial<Record<keyof FeedFields, FeedField | null>>>({});
  const [isSaving, setSaving] = useState(false);
  const [isResetting, setResetting] = useState(false);

  const stored = storedListAddonSettings<FeedFields & { hash: string }>(list, addon);
  const hash = stored?.hash ?? newHash;
  const link = feedLink(list, hash);
  const [app, fields, unknown] = [currentApp(), fields$.getValue(), t('LIST_ADD_ONS.ICAL_LINK.UNKNOWN_ELEMENT')];
  const mappings = feedParts.map(part => {
    const field =
      chosen[part.key] === undefined ? feedFieldOf(part, { fields, stored, app, unknown }) : chosen[part.key];
    return { part, field };
  });

  const mayChange = mayChangeAddons(list);
  const isPossible = addon.enabled || getPossibleDateElements(fields).length > 0;

  dialog.setCloseHandler(async request => {
    if (!isPossible || !wantsSaving(request, list)) return request.reject();
    // If somebody else has switched the add-on off meanwhile, leaving its page must not switch it on again.
    if (stored || !addon.enabled) {
      setSaving(true);
      const ids = mappings.flatMap(({ part, field }) => (field ? [[part.key, field.id]] : []));
      await saveListAddon(list, addon, { hash, ...Object.fromEntries(ids) }).finally(() => setSaving(false));
    }
    request.resolve();
  });

  async function resetLink() {
    if (isResetting) return;
    await VoxnikConfirmService().confirm({
      title: t('LIST_ADD_ONS.ICAL_LINK.RESET_LINK'),
      text: t('LIST_ADD_ONS.ICAL_LINK.RESET_LINK_CONFIRM_MESSAGE'),
      okButtonText: t('BUTTONS.RESET'),
    });
    setResetting(true);
    await saveListAddon(list, addon, { ...stored, hash: newUuid() }).finally(() => setResetting(false));
  }

  const details = (
    <VoxnikUiListSection>
      <VoxnikUiListRow kind="information" multiline title={t('LIST_ADD_ONS.ICAL_LINK.DETAILS')} />
    </VoxnikUiListSection>
  );
  if (!isPossible)
    return (
      <AddonSettingsFrame addon={addon} list={list} dialog={dialog} cannotSave>
        {details}
        <VoxnikUiListSection>
          <VoxnikUiListRow
            kind="error"
            multiline
            title={t('USER_CALENDAR_VIEW.CHOOSE_DATE_ELEMENT_DIALOG.NO_DATE_ELEMENT')}
          />
        </VoxnikUiListSection>
      </AddonSettingsFrame>
    );
  return (
    <AddonSettingsFrame
      addon={addon}
      list={list}
      dialog={dialog}
      isSaving={isSaving}
      onRemove={() => disableListAddon(list, addon)}
    >
      {details}
      <VoxnikUiListSection
        header={t('LIST_ADD_ONS.ICAL_LINK.ICAL_LINK')}
        footer={
          mayChange &&
          t(addon.enabled ? 'LIST_ADD_ONS.ICAL_LINK.RESET_LINK_INFO' : 'LIST_ADD_ONS.ICAL_LINK.LINK_VALID_AFTER_ENABLE')
        }
      >
        <VoxnikUiListRow title={<CopyableText label={t('LIST_ADD_ONS.ICAL_LINK.ICAL_LINK')} text={link} />} />
        {addon.enabled && mayChange && (
          <VoxnikUiListRow
            kind="action"
            icon={isResetting ? 'vx vx-redo fa-spin' : 'vx vx-redo'}
            title={t('LIST_ADD_ONS.ICAL_LINK.RESET_LINK')}
            disabled={isResetting}
            onClick={() => resetLink().catch(reportDialogFailure)}
          />
        )}
      </VoxnikUiListSection>
      {appConfig.get('supportsListFilters') && <FilteredLink link={link} filters={loaded.filters} />}
      {mayChange && !app.interfaces?.iCal && (
        <VoxnikUiListSection header={t('LIST_ADD_ONS.TASKS.SECTION_HEADER')}>
          {mappings.map(({ part, field }) => (
            <FieldChoiceRow<FeedField>
              key={part.key}
              title={t(part.name)}
              options={fieldsForPart(part, fields)}
              field={field}
              onChange={choice => setChosen({ ...chosen, [part.key]: choice })}
              nullable={!part.required}
              isDisabled={({ id }) => id !== field?.id && mappings.some(other => other.field?.id === id)}
            />
          ))}
        </VoxnikUiListSection>
      )}
    </AddonSettingsFrame>
  );
}

/** The address under which calendar apps subscribe to the list. */
export const ICalLinkSettingsDialog = ({ list, addon }: ListAddonInput) =>
  createDialog({
    ...settingsDialogOptions(addon),
    async load(): Promise<Loaded> {
      const [ofFields, ofFilters] = [
        VoxnikStore().elements({ listId: list.id }),
        VoxnikStore().listFilters({ listId: list.id }),
      ];
      const filters = appConfig.get('supportsListFilters') ? ofFilters.load().catch(() => []) : [];
      return { fields: await ofFields.load(), filters: await filters };
    },
    body: ({ dialog, data }: { dialog: DialogHandle; data: Loaded }) => (
      <Settings dialog={dialog} list={list} addon={addon} loaded={data} />
    ),
  });
