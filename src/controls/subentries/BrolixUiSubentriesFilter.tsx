import { t } from '@/localization/t';
import { SliderBar } from '@/ui/controls/SliderBar';
import { RemoveValueButton } from '@/ui/lists/RemoveValueButton';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { FilterControlProps } from '../FieldType';
import { filteredListOf } from '../filter/filteredListOf';
import { TermChoiceRow } from '../filter/TermChoiceRow';
import { useEntryPicker } from '../references/useEntryPicker';
import { useEntryTitles } from '../references/useEntryTitles';

const DEEPEST = 9;

const depthOr = (value: unknown, otherwise: number) => (Number.isFinite(value) ? Number(value) : otherwise);

/**
 * Filters by level, and by a parent or by being part of the outline at all. The first level is shown as 1 but stored as
 * 0.
 */
export function BrolixUiSubentriesFilter({ listId, values, onChange }: FilterControlProps) {
  const list = filteredListOf(listId);
  const depths = { lower: depthOr(values.lower, 0), upper: depthOr(values.upper, DEEPEST) };
  const change = (changes: typeof values) => onChange({ ...values, ...depths, ...changes });
  const ancestorUuid = typeof values.ancestorUuid === 'string' ? values.ancestorUuid : null;
  const { titleOf, learn } = useEntryTitles(list, ancestorUuid ? [ancestorUuid] : []);
  const picker = useEntryPicker({
    params: () => ({ childList: list, dialogTitle: t('SELECT_ANCESTOR_ENTRY'), allowCreation: false }),
    onResult(ancestor) {
      learn([ancestor]);
      change({ ancestorUuid: ancestor.uuid, ancestor, connected: null });
    },
    containerKey: undefined,
    disabled: false,
  });
  const knobOf = (name: keyof typeof depths, label: string) => ({
    label,
    value: depths[name] + 1,
    set: (level: number) => void (level - 1 === depths[name] || change({ [name]: level - 1 })),
  });

  return (
    <>
      <VoxnikUiListRow
        multiline
        superTitle={t('CONTROLS.SUBENTRIES.DEPTH_FILTER_EXPLANATION')}
        title={
          <span class="voxnik-filter-levels">
            <span>{depths.lower + 1}</span>
            <SliderBar
              name="voxnik-ui-range"
              knobs={[
                knobOf('lower', t('CONTROLS.DATE.FILTER_DATE_FROM')),
                knobOf('upper', t('CONTROLS.DATE.FILTER_DATE_TO')),
              ]}
              scale={{ minValue: 1, maxValue: DEEPEST + 1, integer: true }}
            />
            <span>{depths.upper + 1}</span>
          </span>
        }
      />
      <VoxnikUiListRow
        {...picker}
        superTitle={ancestorUuid && t('ANCESTOR_ENTRY')}
        title={ancestorUuid ? titleOf(ancestorUuid) : t('SELECT_ANCESTOR_ENTRY')}
        disclosure={!ancestorUuid}
        right={
          ancestorUuid && (
            <RemoveValueButton
              label={t('CONTROLS.REFERENCES.REMOVE_ENTRY', { entry: titleOf(ancestorUuid) })}
              remove={async () => change({ ancestorUuid: null, ancestor: null })}
            />
          )
        }
      />
      {!ancestorUuid && (
        <TermChoiceRow
          title={t('CONNECTED_ENTRIES')}
          options={[
            { value: null, name: t('CONNECTED_AND_UNCONNECTED_ENTRIES') },
            { value: true, name: t('CONNECTED_ENTRIES') },
            { value: false, name: t('UNCONNECTED_ENTRIES') },
          ]}
          value={values.connected}
          onChange={connected => change({ connected })}
        />
      )}
    </>
  );
}
