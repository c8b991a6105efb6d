export { CalendarSettingsScreen as default } from '#/account/calendar/CalendarSettingsScreen';
