export interface CategoryColor {
  colorHex: string;
  showOnlyInExtendedPicker?: true;
  taskAddonTodoColor?: true;
  taskAddonDoneColor?: true;
}

export const todoColorHex = '#1670e0';
export const doneColorHex = '#2e9e55';

/** The palette of labels, tags and charts. It is handed out in turn, so neighbours differ clearly. */
export const categoryColors: readonly CategoryColor[] = [
  { colorHex: todoColorHex, taskAddonTodoColor: true },
  { colorHex: '#f08c1a' },
  { colorHex: doneColorHex, taskAddonDoneColor: true },
  { colorHex: '#d92c3a' },
  { colorHex: '#8a56d6' },
  { colorHex: '#e8b909' },
  { colorHex: '#12a5a5' },
  { colorHex: '#e0559b' },
  { colorHex: '#96673f' },
  { colorHex: '#71757d' },
  { colorHex: '#4db2f0', showOnlyInExtendedPicker: true },
  { colorHex: '#ff7a66', showOnlyInExtendedPicker: true },
  { colorHex: '#8cbf36', showOnlyInExtendedPicker: true },
  { colorHex: '#4b4fc4', showOnlyInExtendedPicker: true },
  { colorHex: '#8f1f45', showOnlyInExtendedPicker: true },
  { colorHex: '#17664a', showOnlyInExtendedPicker: true },
  { colorHex: '#c7a3f0', showOnlyInExtendedPicker: true },
  { colorHex: '#2c2c2e', showOnlyInExtendedPicker: true },
  { colorHex: '#c6c9ce', showOnlyInExtendedPicker: true },
  { colorHex: '#d9c08f', showOnlyInExtendedPicker: true },
];
