import { createContext } from 'preact';
import { useContext } from 'preact/hooks';
import type { DialogHandle } from './DialogHandle';
import type { DialogPage } from './DialogPage';

export const NearestDialogPage = createContext<DialogPage | undefined>(undefined);

/** The dialog that the component stands in, if it stands in one. */
export const useDialog = (): DialogHandle<unknown> | undefined => useContext(NearestDialogPage)?.handle;
