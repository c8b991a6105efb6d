export { ConversationScreen as default } from '#/messaging/thread/ConversationScreen';
