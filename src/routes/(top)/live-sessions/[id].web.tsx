export { LiveSessionRoomWeb as default } from '#/live/LiveSessionRoomWeb';
