import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import { appConfig } from '@/shell/appConfig';
import { loader } from '@/shell/loader';
import { VoxnikConfirmService } from '@/shell/services';
import { choseSecondButton } from '@/ui/dialogs/DialogClosed';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import type { Entries, EntryDetailsRequest } from './EntryInterfaces';

const question = 'LIST_ENTRIES.REMOVE_REFERENCES_CONFIRMATION';

const GeneralDetailsDialog = lazyDialog(
  loader(() => import('./details/EntryDetailsDialog')),
  module => module.EntryDetailsDialog,
);

const EntryDetailsDialog = (request: EntryDetailsRequest) =>
  (appConfig.getInContext('EntryDetailsDialog', request) ?? GeneralDetailsDialog)(request);

export const EntryService: Entries = {
  EntryDetailsDialog,

  openEntryModal: async ({ list, listEntry, reloadListEntry = true, ...parentData }) =>
    EntryDetailsDialog({ list, listEntry, reloadListEntry, parentData }).open(),

  openDeprecationConfirmationForEntriesContainingReferences({ list, listEntriesTotal = 1, referencesTotal: count }) {
    const entries = listEntriesTotal === 1 ? 'SINGLE_ENTRY' : 'PLURAL_ENTRIES';
    const known = count === 1 ? 'SINGLE_REFERENCE' : 'MULTIPLE_REFERENCES';
    const references = count === undefined ? 'UNKNOWN_REFERENCES' : known;
    const name = entryNameOf({ list, plural: listEntriesTotal !== 1 });
    return VoxnikConfirmService()
      .confirm({
        title: t('LIST_ENTRIES.REMOVE_REFERENCES_CONFIRMATION.TITLE'),
        text: t(`${question}.${entries}_${references}`, { entryName: name, entryNamePlural: name, count }),
        okButtonText: t(`${question}.REMOVE_REFERENCES`),
        okButtonClass: 'voxnik-button-primary',
        cancelButtonText: t(`${question}.KEEP_REFERENCES`),
      })
      .catch((error: unknown) => {
        if (choseSecondButton(error)) return false;
        throw error;
      });
  },
};
