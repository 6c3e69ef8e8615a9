import { range } from 'es-toolkit';
import { t } from '@/localization/t';
import type { FilterControlProps } from '../FieldType';
import { TermChoiceRow } from '../filter/TermChoiceRow';

const LEVELS = 10;

export const BrolixUiHierarchyFilter = ({ values, onChange }: FilterControlProps) => (
  <TermChoiceRow
    title={t('ELEMENTCATEGORIES.HIERARCHY')}
    options={range(LEVELS).map(level => ({
      value: level,
      name: level === 0 ? t('CONTROLS.HIERARCHY.FILTER_ROOT') : t('CONTROLS.HIERARCHY.FILTER_LEVEL', { level }),
    }))}
    value={values.level}
    onChange={level => onChange({ level })}
  />
);
