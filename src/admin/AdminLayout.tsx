import type { ComponentChildren } from 'preact';
import { RouterService } from '@/shell/services';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUiScrollpane } from '@/ui/scroll/VoxnikUiScrollpane';
import { type AdminStateName, adminPages } from './adminPages';
import './admin.css';

export function AdminLayout({ children }: { children: ComponentChildren }) {
  const { route$, href } = RouterService();
  const { name: current } = route$.getValue();
  return (
    <VoxnikUiScrollpane class="voxnik-admin voxnik-panel" resetOnStateChange>
      <nav aria-label="Admin">
        <VoxnikUiList look="grouped">
          <VoxnikUiListSection>
            {Object.entries(adminPages).map(
              ([name, { link }]) =>
                link && (
                  <VoxnikUiListRow
                    key={name}
                    title={link}
                    href={href(name as AdminStateName)}
                    current={name === current}
                  />
                ),
            )}
          </VoxnikUiListSection>
        </VoxnikUiList>
      </nav>
      {children}
    </VoxnikUiScrollpane>
  );
}
