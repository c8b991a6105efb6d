export { ConversationScreen as default } from '../../../messaging/screens/ConversationScreen';
