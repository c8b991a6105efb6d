export { TabStack as default } from '#/shell/frame/TabStack';
