import { BackgroundTile, BackgroundTiles } from '@/lists/backgrounds/pickers/BackgroundTiles';
import { t } from '@/localization/t';
import { useController } from '@/shell/useController';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { Icon } from '@/ui/icons/Icon';
import { Spinner } from '@/ui/icons/Spinner';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { AdminBackgroundEditDialog } from './AdminBackgroundEditDialog';
import { catalogueTypes } from './catalogueTypes';
import { createCatalogue } from './createCatalogue';
import { newBackground, type StartOfEdit } from './createBackgroundEdit';

/** The catalogue by kind. A tile opens its background, and the last of each kind begins a new one. */
export function AdminBackgrounds() {
  const { backgrounds$, error$, load } = useController(createCatalogue);
  const backgrounds = backgrounds$.getValue();
  const error = error$.getValue();
  if (!backgrounds) return error ? <LoadFailure error={error} onRetry={load} /> : <Spinner block />;

  const edit = (background: StartOfEdit) =>
    void AdminBackgroundEditDialog(background).open({ mode: 'modal' }).then(load, reportDialogFailure);
  return (
    <VoxnikUiList look="grouped">
      {catalogueTypes().map(({ id: type, title }) => (
        <BackgroundTiles key={type} header={title}>
          {backgrounds
            .filter(background => background.type === type)
            .map(background => (
              <BackgroundTile key={background.id} background={background} onChoose={() => edit(background)} />
            ))}
          <div class="background-box">
            <button
              type="button"
              class="background-box__body"
              title={t('BUTTONS.ADD')}
              aria-label={t('BUTTONS.ADD')}
              onClick={() => edit(newBackground(type))}
            >
              <Icon name="vx vx-add" />
            </button>
          </div>
        </BackgroundTiles>
      ))}
    </VoxnikUiList>
  );
}
