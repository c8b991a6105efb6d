export { redirectSystemPath } from '#/shell/links/intent';
