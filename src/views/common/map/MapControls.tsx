import { t } from '@/localization/t';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { Button } from '@/ui/buttons/Button';
import { VoxnikUiSlider } from '@/ui/controls/VoxnikUiSlider';
import type { MapCanvasController } from './createMapCanvas';

/** The zoom buttons in the navigation bar. On touch screens, two fingers zoom the map too. */
export const MapControls = ({ map }: { map: MapCanvasController }) => (
  <>
    <Button
      class="voxnik-textbutton"
      icon="vx vx-center"
      title={t('MINDMAP_VIEW.VIEW_HEADER.CENTER')}
      onClick={() => void map.center(300)}
    >
      <span class="voxnik-button__label">{t('MINDMAP_VIEW.VIEW_HEADER.CENTER')}</span>
    </Button>
    {!voxnikIsOnMobile && (
      <div class="voxnik-map__zoom">
        <VoxnikUiSlider
          label={t('MINDMAP_VIEW.VIEW_HEADER.ZOOM')}
          minValue={0.3}
          maxValue={1}
          value={map.zoom$.getValue()}
          onChange={zoom => map.zoom$.setValue(Math.round(zoom * 100) / 100)}
        />
      </div>
    )}
  </>
);
