export { PersonRoute as default } from '#/account/people/PersonScreen';
