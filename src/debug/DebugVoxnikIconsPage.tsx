import { useState } from 'preact/hooks';
import { copyToClipboard } from '@/platform/copyToClipboard';
import { ToastService } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { InlineDialogContainer } from '@/ui/dialogs/InlineDialogContainer';
import { VoxnikUiSearch } from '@/ui/fields/VoxnikUiSearch';
import vxIcons from '@/ui/icons/vxIcons.json';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow as Row } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection as Section } from '@/ui/lists/VoxnikUiListSection';
import { GalleryBar } from './GalleryPage';

function copyIcon(name: string) {
  const toasts = ToastService();
  copyToClipboard(`vx vx-${name}`).then(
    () => toasts.create({ type: 'success', message: `Copied icon "${name}" to clipboard`, timeout: 25_000 }),
    () => toasts.create({ type: 'error', message: `Copying icon "${name}" failed.`, showOkayButton: true }),
  );
}

function IconCatalogue() {
  const [query, setQuery] = useState('');
  const names = Object.keys(vxIcons).filter(name => name.includes(query.trim().toLowerCase()));
  return (
    <>
      <VoxnikUiSearch placeholder="Search icons..." value={query} onChange={setQuery} />
      <DialogContent>
        {names.length === 0 && <ContentPlaceholder icon="vx vx-search" title="Could not find any icon" />}
        <VoxnikUiList arrowNavigation>
          <Section>
            {names.map(name => (
              <Row key={name} icon={`vx vx-${name}`} title={name} onClick={() => copyIcon(name)} />
            ))}
          </Section>
        </VoxnikUiList>
      </DialogContent>
    </>
  );
}

const DebugVoxnikIconsDialog = () => createDialog({ title: 'Voxnik Icons', isForm: false, body: IconCatalogue });

export function DebugVoxnikIconsPage() {
  return (
    <>
      <GalleryBar />
      <div class="voxnik-gallery__icons">
        <InlineDialogContainer dialog={DebugVoxnikIconsDialog} />
      </div>
    </>
  );
}
