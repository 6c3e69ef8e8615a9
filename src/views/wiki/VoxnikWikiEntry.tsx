import { createTextEdit } from '@/controls/text/createTextEdit';
import { editTextInDialog } from '@/controls/text/editTextInDialog';
import { storedTextOf } from '@/shared/text/TypedText';
import { facesOf } from '@/controls/fieldTypes';
import { getIconClassNamesForListElement } from '@/ui/icons/fieldIcons';
import { inlineTitleEdit } from '@/entries/details/inlineTitleEdit';
import { EntryService } from '@/entries/EntryService';
import { t } from '@/localization/t';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { getNonEmptyElements } from '@/shared/entries/getNonEmptyElements';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import { Link } from '@/shell/components/Link';
import { voxnikIsOnMobile, voxnikIsOnMobilePhone } from '@/shell/device/device';
import { useController, useObservable } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { classNames } from '@/ui/classNames';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { copyWithToast } from '@/ui/fields/copyWithToast';
import { VoxnikInlineEdit } from '@/ui/fields/VoxnikInlineEdit';
import { Icon } from '@/ui/icons/Icon';
import { createPageEdit, type PageEdit } from './createPageEdit';
import type { Wiki } from './createWiki';
import { infoOf } from './infoOf';
import { PageEditor } from './PageEditor';
import { PageText } from './PageText';
import { usePageKeys } from './usePageKeys';
import { WikiPane } from './WikiPane';
import '@/controls/cells/cells.css';

interface PageProps {
  wiki: Wiki;
  listEntry: Entry;
}

const block = 'voxnik-wiki-view__entry';

const openDetails = ({ wiki, listEntry }: PageProps) =>
  void EntryService.openEntryModal({ list: wiki.list$.getValue(), listEntry }).catch(reportDialogFailure);

function PathBar(page: PageProps) {
  const { wiki, listEntry } = page;
  return (
    <nav class={`${block}__path`}>
      <Link class="voxnik-button voxnik-textbutton" href={wiki.homeHref()}>
        {t('NAVIGATION.HOME')}
      </Link>
      {wiki.tree$
        .getValue()
        ?.ancestorsOf(listEntry)
        .map(ancestor => {
          const name = wiki.nameOf(ancestor);
          return [
            <Icon key="" name="vx vx-scroll-right" />,
            <Link key={ancestor.uuid} class="voxnik-button voxnik-textbutton" title={name} href={wiki.hrefOf(ancestor)}>
              <span class="voxnik-one-line-ellipsis">{name}</span>
            </Link>,
          ];
        })}
      {wiki.mayUpdateEntries() && !voxnikIsOnMobile && (
        <Button
          class="voxnik-wiki-view__open-entry-button"
          icon="vx vx-enlarge"
          label={t('BUTTONS.SHOW_DETAILS')}
          onClick={() => openDetails(page)}
        />
      )}
    </nav>
  );
}

function Title({ wiki, listEntry }: PageProps) {
  return (
    <h1 class={`${block}__title`}>
      <VoxnikInlineEdit key={listEntry.uuid} {...inlineTitleEdit(listEntry, wiki.mayUpdateEntries())}>
        {listEntry.displayString || (
          <span class="voxnik-displaystring-default">{t('WIKI_VIEW.ENTRY_VIEW.TITLE_PLACEHOLDER')}</span>
        )}
      </VoxnikInlineEdit>
    </h1>
  );
}

/** These do something of their own when they are clicked. A click beside them opens the details. */
const clickable = '.voxnik-entry-cell-content__checkbox, a';

/** These values are clear without their field's name. All others get the field's icon. */
const speaksForItself = (field: Element) =>
  ['Categories', 'Persons', 'Files'].includes(elementCategoryOf(field)?.name ?? '');

function Fields(page: PageProps) {
  const { wiki, listEntry } = page;
  const [list, listElements] = [wiki.list$.getValue(), wiki.listElements$.getValue()];
  const visible = wiki.visibleElements$.getValue();
  const fields = getNonEmptyElements(
    visible.filter(field => !elementCategoryOf(field)?.isStatic),
    listEntry,
  );
  const lines = infoOf(listEntry, visible);
  const canEdit = wiki.mayUpdateEntries();
  return (
    <>
      {lines.map(line => (
        <p key={line} class={`${block}__info`}>
          {line}
        </p>
      ))}
      {fields.length > 0 && (
        <div
          class={classNames(`${block}__fields`, canEdit && `${block}__fields--editable`)}
          onClick={({ target }) => canEdit && !(target as HTMLElement).closest(clickable) && openDetails(page)}
        >
          {fields.map(listElement => {
            const { Cell } = facesOf(listElement);
            return (
              Cell && (
                <div key={listElement.uuid} class="voxnik-entry-cell-content" title={listElement.name}>
                  {!speaksForItself(listElement) && <Icon name={getIconClassNamesForListElement(listElement)} />}
                  <Cell {...{ list, listElement, listElements, listEntry }} isOutsideGrid />
                </div>
              )
            );
          })}
        </div>
      )}
    </>
  );
}

/** Shown while a page is edited that somebody else has archived or moved meanwhile: its text can still be copied. */
const HasLeft = ({ edit }: { edit: PageEdit }) => (
  <div class="voxnik-wiki-view__notice" role="alert">
    <Icon name="vx vx-warning" />
    <p>{t('WIKI_VIEW.ENTRY_VIEW.HAS_LEFT')}</p>
    <Button kind="quiet" onClick={() => void copyWithToast(edit.copy$.getValue()?.text)}>
      {t('BUTTONS.COPY_TO_CLIPBOARD')}
    </Button>
  </div>
);

interface Props extends PageProps {
  /** The field with the page's text. */
  element: Element;
  hasLeft: boolean;
}

/** The page of one entry. */
export function VoxnikWikiEntry({ wiki, listEntry, element, hasLeft }: Props) {
  const listEntry$ = useObservable(listEntry);
  const edit = useController(scope => {
    const edit = createPageEdit(scope, createTextEdit(scope, { listEntry$, element }, reportDialogFailure));
    const tell = () => wiki.edited$.setValue(edit.isEditing() ? listEntry$.getValue() : null);
    scope.add(() => wiki.edited$.setValue(null));
    scope.add(edit.copy$.onChange((copy, before) => !copy !== !before && tell()));
    scope.add(listEntry$.onChange(() => edit.isEditing() && tell()));
    return edit;
  });
  const canEdit = wiki.mayUpdateEntries();

  function begin() {
    if (!canEdit) return;
    if (!voxnikIsOnMobilePhone) return edit.start();
    const title = listEntry.displayString || element.name;
    editTextInDialog({ listEntry, element, title }).catch(reportDialogFailure);
  }
  const keys = usePageKeys({ identifier: 'voxnik-wiki-entry-view', edit, begin });

  return (
    <WikiPane wiki={wiki} place={listEntry.uuid} isEditing={edit.isEditing()} {...keys}>
      {edit.isEditing() ? (
        <PageEditor
          edit={edit}
          label={element.name}
          insertContext={listEntry}
          notice={hasLeft && <HasLeft edit={edit} />}
        />
      ) : (
        <article class={block}>
          <PathBar {...{ wiki, listEntry }} />
          <Title {...{ wiki, listEntry }} />
          <Fields {...{ wiki, listEntry }} />
          <PageText typed={storedTextOf(listEntry, element)} label={element.name} canEdit={canEdit} onEdit={begin} />
        </article>
      )}
    </WikiPane>
  );
}
