import { useKeepAwake } from 'expo-keep-awake';

/** The screen stays on for as long as the view is there. */
export const useScreenOn = () => useKeepAwake(undefined, { suppressDeactivateWarnings: true });
