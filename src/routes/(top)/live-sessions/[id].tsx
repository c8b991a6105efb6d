export { LiveSessionRoute as default } from '#/live/LiveSessionRoute';
