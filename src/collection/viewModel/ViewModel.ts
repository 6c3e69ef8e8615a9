import { isEqual, toMerged } from 'es-toolkit';
import { ChangeCallbackMixin } from '@/shared/ChangeCallbackMixin';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { viewTypes } from '@/shared/constants/viewTypes';
import { eventBus } from '@/shared/eventBus';
import type { Element } from '@/shared/records/element';
import type { UserView } from '@/shared/records/view';
import { getIconClassNamesForViewType } from './getIconClassNamesForViewType';
import { AuthenticationService, VoxnikStore } from '@/shell/services';

declare module '@/shared/eventBus' {
  interface RootEvents {
    'list-element-width-changed': [change: { listElement: Element }];
  }
}

export interface ElementConfig {
  isHidden?: boolean;
  /** Such as "120px". */
  width?: string;
  aggregationId?: string;
  [key: string]: unknown;
}

/** An element's configuration stands under its uuid; each type of view adds keys of its own. */
export interface ViewSettings {
  elementOrder?: string[];
  filterId?: number | null;
  [key: string]: unknown;
}

type StoredView = UserView & { listId?: number | null };

/** A screen's working copy of a view. While it has listeners it follows the stored one, if that belongs to a list. */
export class ViewModel {
  id!: number;
  uuid!: string;
  shortId!: string;
  listId?: number | null;
  userId!: number | null;
  type!: number;
  name!: string;
  isPublic!: boolean;
  sortOrder!: number;
  deprecated_at!: UserView['deprecated_at'];
  settings!: ViewSettings;
  iconClassNames!: string;

  #lastSaved!: Pick<UserView, 'settings' | 'name' | 'isPublic'>;
  #stopFollowing: (() => void) | undefined;
  readonly #listeners = ChangeCallbackMixin({
    onFirstSubscription: () => this.#follow(),
    onLastSubscriptionRemoved: () => this.#stopFollowing?.(),
  });

  constructor(view: StoredView) {
    this.#take(view);
  }

  onChange(callback: () => void): () => void {
    return this.#listeners.onChange(callback);
  }

  triggerChange(): void {
    this.#listeners.triggerChange();
  }

  getSettings(): ViewSettings {
    return this.settings;
  }

  setSettings(settings: ViewSettings): void {
    this.settings = settings;
    this.triggerChange();
  }

  extendSettings(changes: ViewSettings): void {
    this.setSettings({ ...this.settings, ...changes });
  }

  /** Keeps the default of an element that has no configuration yet, and tells nobody: it is read while drawing. */
  getElementConfig(element: Element, defaultConfig: ElementConfig = this.#defaultConfig(element)): ElementConfig {
    if (!this.#configOf(element)) this.settings = { ...this.settings, [element.uuid]: defaultConfig };
    return this.#configOf(element)!;
  }

  setElementConfig(element: Element, changes: ElementConfig): void {
    this.extendSettings({ [element.uuid]: toMerged(this.#configOf(element) ?? {}, changes) });
  }

  setDefaultElementConfig(element: Element): void {
    this.extendSettings({ [element.uuid]: this.#defaultConfig(element) });
  }

  getElementOrder(): string[] | undefined {
    return this.settings.elementOrder;
  }

  setElementOrder(elements: readonly Element[]): void {
    this.extendSettings({ elementOrder: elements.map(element => element.uuid) });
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

  /** Sends nothing for a guest, or when nothing has changed. After a failure the next save sends again. */
  async save(): Promise<this> {
    const [before, values] = [this.#lastSaved, this.#savedValues()];
    if (AuthenticationService().isGuest() || isEqual(values, before)) return this;
    const voxnik = VoxnikStore();
    const { uuid, listId } = this;
    this.#lastSaved = values;
    try {
      if (listId == null) await voxnik.dispatch(voxnik.userView({ uuid }).update(values));
      else await voxnik.dispatch(voxnik.listView({ uuid, listId }).update(values));
    } catch (error) {
      if (this.#lastSaved === values) this.#lastSaved = before;
      throw error;
    }
    return this;
  }

  reset(): void {
    Object.assign(this, structuredClone(this.#lastSaved));
    this.triggerChange();
  }

  #take(view: StoredView) {
    Object.assign(this, view);
    this.settings = structuredClone(view.settings ?? {});
    this.iconClassNames = getIconClassNamesForViewType(view.type);
    this.#lastSaved = this.#savedValues();
  }

  #follow() {
    const { listId, uuid } = this;
    if (listId == null) return;
    this.#stopFollowing = VoxnikStore()
      .listView({ listId, uuid })
      .subscribe(view => {
        this.#take(view);
        this.triggerChange();
      });
  }

  #savedValues() {
    return structuredClone({ settings: this.settings, name: this.name, isPublic: this.isPublic });
  }

  #configOf(element: Element) {
    return this.settings[element.uuid] as ElementConfig | undefined;
  }

  #isVisible(element: Element) {
    const config = this.#configOf(element);
    return config != null && config.isHidden !== true;
  }

  /** A gantt chart has little room for columns. */
  #defaultConfig(element: Element): ElementConfig {
    const isEssential = element.isPrimary || elementCategoryOf(element)?.name === 'Subentries';
    return { isHidden: this.type === viewTypes.GANTT && !isEssential };
  }
}
