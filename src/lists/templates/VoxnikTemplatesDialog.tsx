import { useEffect, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { RouterService } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { VoxnikUiSearch } from '@/ui/fields/VoxnikUiSearch';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { TemplateData } from './TemplateData';
import { useGalleryClosing } from './useGalleryClosing';

function Gallery({ dialog, templates, categories }: TemplateData & { dialog: DialogHandle }) {
  useGalleryClosing(dialog);
  const [text, setText] = useState('');
  const [query, setQuery] = useState('');
  useEffect(() => {
    const timer = setTimeout(() => setQuery(text.trim().toLowerCase()), 100);
    return () => clearTimeout(timer);
  }, [text]);

  const router = RouterService();
  const { categoryId, templateId } = router.params();
  const rows = text
    ? templates
        .filter(({ name, description }) => [name, description].some(words => words.toLowerCase().includes(query)))
        .map(({ id, name }) => ({
          title: name,
          href: router.href('templates.details', { templateId: id }),
          current: Number(templateId) === id,
        }))
    : categories.map(({ id, title }) => ({
        title,
        href: router.href('templates.categories', { categoryId: id }),
        current: Number(categoryId) === id,
      }));

  return (
    <>
      <DialogHeader cancelButton={null} />
      <VoxnikUiSearch
        placeholder={t('TEMPLATES.SEARCH_PLACEHOLDER')}
        value={text}
        onChange={setText}
        onEsc={() => setText('')}
      />
      <DialogContent>
        {rows.length === 0 ? (
          <ContentPlaceholder icon="vx vx-copy" title={t('GLOBAL_SEARCH.NO_RESULTS')} />
        ) : (
          <VoxnikUiList>
            <VoxnikUiListSection>
              {rows.map(row => (
                <VoxnikUiListRow key={row.href} {...row} disclosure />
              ))}
            </VoxnikUiListSection>
          </VoxnikUiList>
        )}
      </DialogContent>
    </>
  );
}

export const VoxnikTemplatesDialog = (data: TemplateData) =>
  createDialog({
    title: t('TEMPLATES.TITLE'),
    useAsMaster: true,
    onlyAcceptSubmitMultilineShortcut: true,
    body: ({ dialog }) => <Gallery dialog={dialog} {...data} />,
  });
