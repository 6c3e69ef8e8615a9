import type { Context } from '../core/Context';
import { members } from './tables';

/** By their organization. Such a person keeps all roles, but neither they nor anything in their name may use them. */
export const isDeactivated = (c: Context, userId: number): boolean => members(c).find(userId)?.isActive === false;
