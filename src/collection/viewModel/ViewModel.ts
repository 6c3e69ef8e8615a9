import { untracked } from '@preact/signals';
import { isEqual, isNil, mapValues, omitBy, pick } from 'es-toolkit';
import { ChangeCallbackMixin } from '@/shared/ChangeCallbackMixin';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { viewTypes } from '@/shared/constants/viewTypes';
import { mergeMap } from '@/shared/edits/mergeSettings';
import { eventBus } from '@/shared/eventBus';
import type { Element } from '@/shared/records/element';
import type { UserView } from '@/shared/records/view';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { getIconClassNamesForViewType } from '@/ui/icons/getIconClassNamesForViewType';
import type { ElementConfig, ViewSettings } from './viewSettings';

declare module '@/shared/eventBus' {
  interface RootEvents {
    'list-element-width-changed': [change: { listElement: Element }];
  }
}

type StoredView = UserView & { listId?: number | null };
type Edited = Pick<UserView, 'name' | 'isPublic' | 'settings'>;

/** Setting a key to null removes it. */
export type SettingsChanges<Settings> = { [Key in keyof Settings]?: Settings[Key] | null };

const withoutNulls = (settings: object | undefined): Edited['settings'] => omitBy({ ...settings }, isNil);

const editedOf = ({ name, isPublic, settings }: Edited): Edited => ({
  name,
  isPublic,
  settings: withoutNulls(settings),
});

/** Applies the changes between `from` and `to` to a third version. */
const carryOver = (from: Edited, to: Edited, onto: Edited): Edited => ({
  name: (to.name === from.name ? onto : to).name,
  isPublic: (to.isPublic === from.isPublic ? onto : to).isPublic,
  settings: mergeMap(onto.settings, to.settings, from.settings, { levels: 2 }),
});

/**
 * A screen's working copy of a view. A component that reads it in markup follows it. `save` sends only what was changed
 * here. Unsaved changes are kept when a newer version arrives from elsewhere.
 */
export class ViewModel<Settings extends ViewSettings = ViewSettings> {
  readonly uuid: string;
  readonly type: number;
  /** Null for a personal view across lists. */
  readonly listId: number | null | undefined;
  readonly iconClassNames: string;
  /** Every change stores a new object. */
  readonly settings$: ReadOnlyObservableValue<Settings>;

  readonly #record$: ObservableValue<StoredView>;
  readonly #settings$: ObservableValue<Edited['settings']>;
  /**
   * Not part of the settings, so that merely looking at a view never saves defaults over what somebody else has chosen.
   */
  readonly #defaultConfigs = new Map<string, ElementConfig>();
  #lastSaved: Edited;
  #savesUnderWay = 0;
  /**
   * A version that has arrived while a save was running. It may be older than the save, so it is merged only
   * afterwards.
   */
  #waiting: StoredView | undefined;
  #stopFollowing: (() => void) | undefined;
  readonly #listeners = ChangeCallbackMixin({
    onFirstSubscription: () => this.#subscribe(),
    onLastSubscriptionRemoved: () => this.#stopFollowing?.(),
  });

  constructor(view: StoredView) {
    ({ uuid: this.uuid, type: this.type, listId: this.listId } = view);
    this.iconClassNames = getIconClassNamesForViewType(view.type);
    this.#lastSaved = editedOf(view);
    this.#record$ = new ObservableValue(view);
    this.#settings$ = new ObservableValue(this.#lastSaved.settings);
    this.settings$ = this.#settings$.readOnly() as ReadOnlyObservableValue<unknown> as this['settings$'];
  }

  get id() {
    return this.#record$.getValue().id;
  }

  get shortId() {
    return this.#record$.getValue().shortId;
  }

  get userId() {
    return this.#record$.getValue().userId;
  }

  get sortOrder() {
    return this.#record$.getValue().sortOrder;
  }

  get deprecated_at() {
    return this.#record$.getValue().deprecated_at;
  }

  get name() {
    return this.#record$.getValue().name;
  }

  set name(name: string) {
    this.#show({ ...this.#edited(), name });
  }

  get isPublic() {
    return this.#record$.getValue().isPublic;
  }

  set isPublic(isPublic: boolean) {
    this.#show({ ...this.#edited(), isPublic });
  }

  get settings(): Readonly<Settings> {
    return this.settings$.getValue();
  }

  /** The model follows the stored view only while it has at least one listener. */
  onChange(callback: () => void): () => void {
    return this.#listeners.onChange(callback);
  }

  /**
   * To be called by the owner of the model if nothing else listens to `onChange`. Reading `settings$` or markup is not
   * enough.
   */
  follow(): () => void {
    return this.onChange(() => {});
  }

  triggerChange(): void {
    this.#listeners.triggerChange();
  }

  getSettings(): Readonly<Settings> {
    return this.settings;
  }

  setSettings(settings: Settings): void {
    this.#show({ ...this.#edited(), settings: withoutNulls(settings) });
  }

  extendSettings(changes: SettingsChanges<Settings>): void {
    this.#extend(changes);
  }

  /**
   * For an element without a configuration, the default is remembered. That is not reported as a change, since this
   * method is called while drawing.
   */
  getElementConfig(element: Element, defaultConfig: ElementConfig = this.#defaultConfig(element)): ElementConfig {
    if (!this.#configOf(element)) this.#defaultConfigs.set(element.uuid, defaultConfig);
    return this.#configOf(element)!;
  }

  setElementConfig(element: Element, changes: ElementConfig): void {
    this.#extend({ [element.uuid]: { ...this.#configOf(element), ...changes } });
  }

  setDefaultElementConfig(element: Element): void {
    this.#extend({ [element.uuid]: this.#defaultConfig(element) });
  }

  getElementOrder(): string[] | undefined {
    return this.settings.elementOrder;
  }

  setElementOrder(elements: readonly Element[]): void {
    this.#extend({ elementOrder: elements.map(element => element.uuid) });
  }

  /** An element without a configuration counts as hidden. */
  getHiddenElements(elements: readonly Element[]): Element[] {
    return elements.filter(element => !this.#isVisible(element));
  }

  getVisibleElements(elements: readonly Element[]): Element[] {
    return elements.filter(element => this.#isVisible(element));
  }

  getWidthOfElement(element: Element): string | undefined {
    return this.#configOf(element)?.width;
  }

  setWidthOfElement(listElement: Element, width: string, emitEvent = true): void {
    if (this.getElementConfig(listElement).width === width) return;
    this.setElementConfig(listElement, { width });
    if (emitEvent) eventBus.emit('list-element-width-changed', { listElement });
  }

  /**
   * Saves what was changed here. For guests, and if nothing was changed, it does nothing. After a failure, the next
   * save sends the changes again.
   */
  async save(): Promise<this> {
    const [from, to] = [this.#lastSaved, this.#edited()];
    if (AuthenticationService().isGuest() || isEqual(from, to)) return this;
    const voxnik = VoxnikStore();
    const { uuid, listId } = this;
    // Settings are merged by key, so a removed one must be sent as null.
    const values = { ...to, settings: { ...mapValues(from.settings, () => null), ...to.settings } };
    this.#lastSaved = to;
    this.#savesUnderWay++;
    try {
      if (listId == null) await dispatchAndExplain(voxnik.userView({ uuid }).update(values, { from }));
      else await dispatchAndExplain(voxnik.listView({ uuid, listId }).update(values, { from }));
    } catch (error) {
      this.#lastSaved = carryOver(to, from, this.#lastSaved);
      throw error;
    } finally {
      this.#savesUnderWay--;
      if (this.#waiting) this.#take(this.#waiting);
    }
    return this;
  }

  /** Drops what has not been saved. */
  reset(): void {
    this.#show(this.#lastSaved);
  }

  #subscribe() {
    const { listId, uuid } = this;
    const stored = listId == null ? VoxnikStore().userView({ uuid }) : VoxnikStore().listView({ listId, uuid });
    this.#stopFollowing = stored.subscribe((view: StoredView) => this.#take(view));
  }

  #take(view: StoredView) {
    this.#waiting = this.#savesUnderWay > 0 ? view : undefined;
    if (this.#waiting) return;
    const stored = editedOf(view);
    const merged = carryOver(this.#lastSaved, this.#edited(), stored);
    this.#lastSaved = stored;
    this.#show(merged, view);
  }

  #edited(): Edited {
    return untracked(() => ({ name: this.name, isPublic: this.isPublic, settings: this.#settings$.getValue() }));
  }

  #extend(changes: object) {
    const edited = this.#edited();
    this.#show({ ...edited, settings: withoutNulls({ ...edited.settings, ...changes }) });
  }

  #show(edited: Edited, record?: StoredView) {
    const before = this.#edited();
    if (record || edited.name !== before.name || edited.isPublic !== before.isPublic)
      this.#record$.setValue({ ...(record ?? this.#record$.getValue()), ...pick(edited, ['name', 'isPublic']) });
    if (!isEqual(edited.settings, before.settings)) this.#settings$.setValue(edited.settings);
    this.triggerChange();
  }

  #configOf({ uuid }: Element) {
    return (this.#settings$.getValue()[uuid] as ElementConfig | undefined) ?? this.#defaultConfigs.get(uuid);
  }

  #isVisible(element: Element) {
    const config = this.#configOf(element);
    return config != null && config.isHidden !== true;
  }

  /** In a gantt chart, most columns are hidden by default, since there is little room for them. */
  #defaultConfig(element: Element): ElementConfig {
    const isEssential = element.isPrimary || elementCategoryOf(element)?.name === 'Subentries';
    return { isHidden: this.type === viewTypes.GANTT && !isEssential };
  }
}
