// Browsers don't tell, and react-native-web answers "on" for all.
export const watchScreenReader: typeof import('./screen-reader').watchScreenReader = () => () => {};
