export { TabStack as default } from '../../../shell/frame/TabStack';

/** Details that a link opens have the list beneath them. */
export const unstable_settings = { anchor: 'index' };
