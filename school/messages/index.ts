// What people write to each other.

import { channelRoutes } from './channels.ts';
import { conversationRoutes } from './conversations.ts';
import { pinRoutes } from './pins.ts';
import { threadRoutes } from './thread.ts';

export const messages = [conversationRoutes, threadRoutes, pinRoutes, channelRoutes];
