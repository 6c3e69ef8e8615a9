import { t } from '@/localization/t';
import { backgroundTypes } from '@/shared/constants/backgrounds';
import type { FileRecord } from '@/shared/records/entry';
import type { Background, List } from '@/shared/records/list';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import {
  AuthenticationService,
  BackgroundsService,
  ToastService,
  VoxnikConfirmService,
  VoxnikStore,
} from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { getBackgroundSettingsForUser } from '../themes';

export type PickerList = Pick<List, 'id' | 'backgroundId'>;

export type BackgroundPicker = ReturnType<typeof createBackgroundPicker>;

/** The backgrounds that a list, or else the person on this device, can choose from. Every choice is saved at once. */
export function createBackgroundPicker(scope: Scope, { list }: { list?: PickerList }) {
  const voxnik = VoxnikStore();
  const service = BackgroundsService();
  /** Null while they load. */
  const backgrounds$ = new ObservableValue<Background[] | null>(null);
  const failure$ = new ObservableValue<{ error: unknown } | null>(null);
  const chosenId$ = new ObservableValue(list?.backgroundId ?? null);
  const ownType = list ? backgroundTypes.LIST_IMAGE : backgroundTypes.USER_IMAGE;

  scope.add(
    list
      ? voxnik.list(list).subscribe(changed => changed && chosenId$.setValue(changed.backgroundId))
      : AuthenticationService().currentUser$.stream(user =>
          chosenId$.setValue(getBackgroundSettingsForUser(user).backgroundId),
        ),
  );

  function load() {
    failure$.setValue(null);
    (list ? voxnik.list(list) : voxnik.currentUser()).loadBackgrounds().then(
      backgrounds => backgrounds$.setValue(backgrounds),
      (error: unknown) => failure$.setValue({ error }),
    );
  }
  load();

  const change = (recipe: (backgrounds: Background[]) => Background[]) =>
    backgrounds$.setValue(recipe(backgrounds$.getValue() ?? []));

  async function save(backgroundId: number | null) {
    if (backgroundId === chosenId$.getValue()) return;
    if (list) await voxnik.dispatch(voxnik.list(list).updateBackground({ backgroundId }));
    else await service.updateUserBackgroundSettings({ backgroundId });
  }

  return {
    backgrounds$: backgrounds$.readOnly(),
    failure$: failure$.readOnly(),
    /** Null for the default. */
    chosenId$: chosenId$.readOnly(),
    ownBackgrounds$: scope.ComputedObservableValue([backgrounds$], all => all?.filter(({ type }) => type === ownType)),
    load,
    choose: (backgroundId: number | null) => void save(backgroundId).catch(reportDialogFailure),

    async addUpload([file]: FileRecord[]) {
      if (!file?.shortId) return;
      const background = { fileId: file.shortId };
      try {
        const created = await (list
          ? service.createListBackground({ listId: list.id, background })
          : service.createUserBackground({ background }));
        change(all => [...all, created]);
        await save(created.id);
      } catch {
        ToastService().create({ type: 'error', message: t('BACKGROUNDS.ERRORS.UPLOAD_FAILED'), showOkayButton: true });
      }
    },

    async edit(background: Background, changes: Partial<Pick<Background, 'style' | 'theme'>>) {
      const { id, style, theme } = { ...background, ...changes };
      if (style === background.style && theme === background.theme) return;
      const updated = await service.updateBackground({ id, ...changes });
      change(all => all.map(each => (each.id === id ? updated : each)));
    },

    async remove(background: Background) {
      await VoxnikConfirmService().confirmDelete({
        title: t('BACKGROUNDS.CONFIRM_DELETE.TITLE'),
        text: t('BACKGROUNDS.CONFIRM_DELETE.TEXT'),
      });
      await service.deleteBackground(background);
      change(all => all.filter(({ id }) => id !== background.id));
    },
  };
}
