import { debounceValueForReloadingViewsAfterFilterChanged } from '@/collection/entries/debounceValueForReloadingViewsAfterFilterChanged';
import { getIconClassNamesForViewType } from '@/ui/icons/getIconClassNamesForViewType';
import { calculateMinimumAndMaximumDate } from '@/localization/calculateMinimumAndMaximumDate';
import { entryNameOf } from '@/localization/entryNameOf';
import { stringifyConnection } from '@/localization/stringifyConnection';
import { getDarkerColor, getLighterColor } from '@/platform/colors';
import { copyToClipboard } from '@/platform/copyToClipboard';
import { getReadableFormulaString } from '@/platform/getReadableFormulaString';
import { listEmailAddress } from '@/platform/listEmailAddress';
import { getTaskData, isTaskList } from '@/shared/entries/getTaskData';
import type { Element } from '@/shared/records/element';
import { getUserSettingsForAppWithDefaults } from '@/shared/settings/settingsWithDefaults';
import { newUuid } from '@/shared/uuid';
import { validateParameters } from '@/shared/validateParameters';
import { scrollIntoView } from '@/shell/dom/scrollIntoView';
import { transferElement } from '@/shell/dom/transferElement';
import { globals } from '@/shell/globals';
import { VoxnikStore } from '@/shell/services';
import { executePromiseFn } from '@/shell/timing/executePromiseFn';
import { openPopupCenter, openPostMessagePopup } from '@/ui/popups/openPostMessagePopup';
import * as elementHelpers from './elementHelpers';
import { renderJson } from './renderJson';
import * as sharedRules from './sharedRules';
import * as valueHelpers from './valueHelpers';

const inThisApp =
  <Params extends { appType?: string }, Result>(rule: (params: Params) => Result) =>
  (params: Params) =>
    rule({ ...params, appType: params?.appType ?? globals.appType });

/** The helpers that outside scripts get as `voxnikApi.utils`. The client itself imports each from where it lives. */
export const utils = {
  ...sharedRules,
  ...valueHelpers,
  ...elementHelpers,
  calculateMinimumAndMaximumDate,
  createUUID: newUuid,
  debounceValueForReloadingViewsAfterFilterChanged,
  getDarkerColor,
  getIconClassNamesForViewType,
  getLighterColor,
  openPopupCenter,
  openPostMessagePopup,
  renderJson,
  scrollIntoView,
  stringifyConnection,
  transferElement,

  buildListEmailAddress: listEmailAddress,
  getListEntryNameForList: entryNameOf,
  getTaskData: inThisApp(getTaskData),
  getUserSettingsForAppWithDefaults: inThisApp(getUserSettingsForAppWithDefaults),
  isTaskList: inThisApp(isTaskList),

  async copyToClipboard(text: unknown) {
    if (typeof text !== 'string') throw new Error('Can only copy a string to the clipboard');
    return copyToClipboard(text);
  },

  executePromiseFn: <T>(params: { fn: () => Promise<T>; retries?: number }) =>
    executePromiseFn(validateParameters(params, { fn: { type: 'function' }, retries: { type: 'number', default: 0 } })),

  getReadableFormulaString: (params: { formulaWithIds: string; listElements: readonly Element[] }) =>
    getReadableFormulaString({
      ...validateParameters(params, { formulaWithIds: { type: 'string' }, listElements: { type: 'array' } }),
      loadElements: listId => VoxnikStore().elements({ listId }).load(),
    }),
};
