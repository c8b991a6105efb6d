export { DashboardScreen as default } from '#/shell/home/DashboardScreen';
