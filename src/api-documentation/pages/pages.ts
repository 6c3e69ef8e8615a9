import type { ComponentType } from 'preact';
import { IntroductionPage } from './introduction';
import type { OverviewPageId, SubPageId } from './pageIds';

export const overviewPages: Partial<Record<OverviewPageId, ComponentType>> = { introduction: IntroductionPage };

export const subPages: Partial<Record<SubPageId, ComponentType>> = {};
