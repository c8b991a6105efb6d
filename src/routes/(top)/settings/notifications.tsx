export { NotificationSettingsScreen as default } from '#/account/preferences/NotificationSettingsScreen';
