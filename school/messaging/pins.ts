/*
 * Keeps the ordered list of pinned message ids in a conversation. Ordering, pinning and unpinning
 * all go through change, which checks the right to pin, gets the next list from a function that
 * the route supplies, stores it and tells the listeners. Every route answers with the pins as
 * pinsReply shows them to the person asking.
 */
import { bodyOf, emit, routes } from '../base/index.ts';
import type { User } from '../people/people.ts';
import { mayPin, refuse } from './rules.ts';
import { toSentMessage, pinsFor } from './shown.ts';
import { conversationOf, listenersOf, shownIn } from './threads.ts';
import type { Conversation } from './types.ts';

const PINS_MAX = 10;

const pinsReply = (me: User, conversation: Conversation) => ({
  items: pinsFor(me, conversation).map((one) => toSentMessage(me, conversation, one)),
});

/** Changes the pins of a conversation, and gives them as they are then. */
function change(me: User, conversationId: string, next: (conversation: Conversation) => string[]) {
  const conversation = conversationOf(me, conversationId);
  if (!mayPin(me, conversation)) refuse(403, 'pin_forbidden');
  // If next refuses, it throws before the assignment, so the old pins stay and nothing is emitted.
  conversation.pins = next(conversation);
  emit(listenersOf(conversation), 'pins.changed', { conversationId });
  return pinsReply(me, conversation);
}

export const pinRoutes = routes()
  .get('/conversations/:conversationId/pins', (c) =>
    c.json(pinsReply(c.var.me, conversationOf(c.var.me, c.req.param('conversationId')))),
  )

  .put('/conversations/:conversationId/pins', async (c) => {
    const { messageIds } = await bodyOf<{ messageIds: string[] }>(c, 'messageIds');
    // A new order may bring in no other id and must be as long as the old one. With pins a and b,
    // the order b, a passes; a, c makes three ids together and is refused, and a alone is too
    // short.
    const reply = change(c.var.me, c.req.param('conversationId'), ({ pins }) =>
      new Set([...pins, ...messageIds]).size === pins.length && messageIds.length === pins.length
        ? messageIds
        : refuse(409, 'pin_order_invalid'),
    );
    return c.json(reply);
  })

  .post('/conversations/:conversationId/messages/:messageId/pin', (c) => {
    const { me } = c.var;
    const messageId = c.req.param('messageId');
    const reply = change(me, c.req.param('conversationId'), (conversation) => {
      const { pins } = conversation;
      if (shownIn(me, conversation, messageId).via) refuse(400, 'message_not_in_conversation');
      // Pinning again changes nothing, and this comes before the limit, so it works with ten pins
      // too. An eleventh message is refused; a new one goes to the end.
      if (pins.includes(messageId)) return pins;
      return pins.length < PINS_MAX ? [...pins, messageId] : refuse(409, 'pin_limit_reached');
    });
    return c.json(reply);
  })

  .delete('/conversations/:conversationId/messages/:messageId/pin', (c) =>
    c.json(
      change(c.var.me, c.req.param('conversationId'), ({ pins }) =>
        pins.filter((id) => id !== c.req.param('messageId')),
      ),
    ),
  );
