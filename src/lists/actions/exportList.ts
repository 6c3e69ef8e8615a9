import { t } from '@/localization/t';
import { copyToClipboard } from '@/platform/copyToClipboard';
import { createMailLink, openMail } from '@/platform/url/mailLinks';
import { filterTermModi } from '@/shared/constants/filters';
import { taskDataOf } from '@/shell/taskDataOf';
import { makeFilterTreeBuilder } from '@/shared/filters/makeFilterTreeBuilder';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import { appConfig } from '@/shell/appConfig';
import { ToastService, VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import { copyWithToast } from '@/ui/fields/copyWithToast';
import { printBlob } from '@/ui/files/printBlob';
import { ListModelService } from '../data/ListModelService';
import { currentApp, nameOfApp } from './currentApp';

/** Beyond this many characters, the system cuts a link short or never hands it to the mail program. */
const longestMailLink = () => (navigator.userAgent.includes('Windows') ? 2000 : 30_000);

function openTasksOnly(list: List, listElements: Element[]) {
  const taskData = taskDataOf({ list, listElements });
  if (!taskData?.done) return undefined;
  const { term, filterTree } = makeFilterTreeBuilder({ listElements });
  const { listElement, done } = taskData;
  return filterTree({
    terms: [term({ elementId: listElement.id, modus: filterTermModi.EQUALS, negated: true, value: [done.id] })],
  });
}

async function requestExport(list: List, exportFormat: 'plain' | 'pdf') {
  const listElements = await VoxnikStore().elements({ listId: list.id }).load();
  const included = appConfig.getInContext('transformListElementsForSimpleListExport', { listElements });
  return ListModelService.exportListSimple({
    listAllId: list.id,
    filter: openTasksOnly(list, listElements),
    includedElementIds: included.map(({ id }) => id),
    orderBy: [{ column: 'sortOrder', direction: 'ASC' }],
    exportFormat,
    includeChecklists: true,
  });
}

const withSpinner = <T>(title: string, promise: Promise<T>) =>
  VoxnikConfirmService().cancelableSpinner({ title, promise, minTime: 100 });

/** Firefox and WebKit let a page copy only within a click. */
const offerCopy = (text: string) =>
  ToastService().create({
    message: t('EMAIL_LIST_TO_COPY'),
    showLinkButton: true,
    linkText: t('BUTTONS.COPY_TO_CLIPBOARD'),
    onLinkButtonClicked: () => void copyWithToast(text),
  });

export async function sendAsEmail({ list }: { list: List }): Promise<void> {
  const text = (await withSpinner(t('EMAIL_LIST'), requestExport(list, 'plain'))) as string;
  const subject = `Voxnik ${nameOfApp(currentApp())} - ${list.name}`;
  const body = `${list.name}\n\n${text}`;
  if (createMailLink({ subject, body }).length <= longestMailLink()) return openMail({ subject, body });

  const wasCopied = await copyToClipboard(body).then(
    () => true,
    () => false,
  );
  if (wasCopied) ToastService().create({ message: t('EMAIL_LIST_TOO_LONG'), showOkayButton: true });
  else offerCopy(body);
  openMail({ subject });
}

export async function print({ list }: { list: List }): Promise<void> {
  const blob = (await withSpinner(t('PRINT_LIST'), requestExport(list, 'pdf'))) as Blob;
  await printBlob({ blob, filename: `${list.name}.pdf` });
}
