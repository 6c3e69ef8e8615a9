import { Fragment, type ComponentChildren } from 'preact';
import type { OrganizationVolume } from '@/shared/records/access';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { Spinner } from '@/ui/icons/Spinner';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { VolumeDetails } from './createVolumeDetails';
import './volume.css';

interface Props {
  details: VolumeDetails;
  children(volume: OrganizationVolume): ComponentChildren;
}

/** The rows of one dialog about what an organization holds. */
export function VolumePage({ details: { volume$, error$, load }, children }: Props) {
  const volume = volume$.getValue();
  const error = error$.getValue();
  return (
    <DialogContent>
      {volume ? (
        <VoxnikUiList>
          <OfflineNotice />
          <VoxnikUiListSection>{children(volume)}</VoxnikUiListSection>
        </VoxnikUiList>
      ) : error ? (
        <LoadFailure error={error} onRetry={load} />
      ) : (
        <Spinner block />
      )}
    </DialogContent>
  );
}

/** A headed enumeration below a row's title. */
export function Facts({ header, children }: { header: string; children: ComponentChildren[] }) {
  return (
    <span class="voxnik-organization-facts">
      <span class="voxnik-organization-facts__header">{header}</span>{' '}
      {children.map((fact, index) => (
        <Fragment key={index}>
          {index > 0 && ', '}
          {fact}
        </Fragment>
      ))}
    </span>
  );
}
