import { t } from '@/localization/t';
import { VoxnikLanguageService } from '@/localization/VoxnikLanguageService';
import type { Voxnik } from '@/sdk/core/facade/createVoxnik';
import type { Category, Element } from '@/shared/records/element';
import type { TextKey } from '@/shared/texts/TextKey';
import { belongsToTodos } from '@/shared/todoTags';

/**
 * What the fields and labels of a new to-do list are called, in each language that somebody may have made it in. When a
 * text changes, its earlier words stay here, since lists keep them.
 */
const namesOfNewFields = {
  'NEW_LIST_TEMPLATE.ELEMENTS.TITLE': 'Title, Titel, Título, Titre, Titolo, 제목, Название, 標題',
  'NEW_LIST_TEMPLATE.ELEMENTS.STAGE': 'Stage, Status, Estado, Étape, Stato, 단계, Etapa, Этап, 階段',
  'DEPENDENCIES.NOTES': 'Notes, Notizen, Notas, Note, 메모, Observações, Заметки, 備註',
  'NEW_LIST_TEMPLATE.ELEMENTS.DUE_DATE':
    'Due Date, Fällig am, Vencimiento, Échéance, Scadenza, 마감일, Prazo, Срок, 到期日',
  'NEW_LIST_TEMPLATE.ELEMENTS.ASSIGNED_TO':
    'Assigned To, Zugewiesen an, Asignado a, Assigné à, Assegnato a, 담당자, Responsável, Исполнитель, 負責人',
  'LIST_ADD_ONS.EMAIL_TO_LIST.EMAIL_FIELDS.ATTACHMENTS':
    'Attachments, Anhänge, Archivos adjuntos, Pièces jointes, Allegati, 첨부 파일, Anexos, Вложения, 附件',
};

const namesOfNewLabels = {
  'NEW_LIST_TEMPLATE.STAGE_CATEGORIES.TODO':
    'To-Do, Zu erledigen, Pendiente, À faire, Da fare, 할 일, A fazer, К выполнению, 待辦',
  'NEW_LIST_TEMPLATE.STAGE_CATEGORIES.DONE':
    'Done, Erledigt, Hecho, Terminé, Completato, 완료, Concluído, Готово, 已完成',
};

function translatorOf(namesByKey: Partial<Record<TextKey, string>>) {
  const keys = new Map(
    Object.entries(namesByKey).flatMap(([key, names]) =>
      names.split(', ').map(name => [name, key as TextKey] as const),
    ),
  );
  return ({ name }: { name: string }) => (keys.has(name) ? t(keys.get(name)!) : name);
}

/** In the reader's language, unless somebody has chosen the name. */
export const fieldName = translatorOf(namesOfNewFields);
const labelName = translatorOf(namesOfNewLabels);

const translateLabel = (label: Category) => (belongsToTodos(label) ? { ...label, name: labelName(label) } : label);

function translate(field: Element): Element {
  if (!belongsToTodos(field)) return field;
  const { elementData } = field;
  const predefinedCategories = elementData.predefinedCategories?.map(translateLabel);
  return {
    ...field,
    name: fieldName(field),
    elementData: predefinedCategories ? { ...elementData, predefinedCategories } : elementData,
  };
}

/** The store for the app's screens: fields that nobody has renamed speak the reader's language. */
export function withTranslatedFields(voxnik: Voxnik): Voxnik {
  // Screens compare the lists that they are given, so the same fields always give the same list.
  let translated = new WeakMap<Element[], Element[]>();
  VoxnikLanguageService.onChange(() => (translated = new WeakMap()));

  function asShown(fields: Element[]) {
    const shown = translated.get(fields) ?? fields.map(translate);
    translated.set(fields, shown);
    return shown;
  }

  const elementsAsShown: Voxnik['elements'] = identifiers => {
    const elements = voxnik.elements(identifiers);
    return {
      ...elements,
      load: async params => asShown(await elements.load(params)),
      subscribe: callback =>
        elements.subscribe(change => {
          const fields = asShown(change.elements);
          const elementsMap = Object.fromEntries(fields.map(field => [field.uuid, field]));
          callback({ ...change, elements: fields, elementsMap });
        }),
    };
  };

  // An heir, not a copy: what a script replaces in the window's `voxnik` counts for the screens too.
  return Object.assign(Object.create(voxnik) as Voxnik, { elements: elementsAsShown });
}
