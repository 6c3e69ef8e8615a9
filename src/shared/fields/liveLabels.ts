import type { Category, ElementData } from '../records/element';

/** The labels that a field offers. Deleted ones stay in its settings, and are never shown or chosen. */
export const liveLabels = (field: { elementData?: ElementData } | null | undefined): Category[] =>
  field?.elementData?.predefinedCategories?.filter(label => !label.deprecated_at) ?? [];
