// The data of conversations against the demo school, without a screen.

import { onlineManager } from '@tanstack/react-query';
import { act, waitFor } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { idOf } from '../../school/base/index.ts';
import { user } from '../../school/people/people.ts';
import { be, client, onScreen, school } from '../../test/school';
import { useMessagingActions } from './actions';
import { attachmentUrl, useTenantUsage } from './attachments/queries';
import { listCandidates, listMembers } from './channels/queries';
import {
  getConversation,
  listConversations,
  listCounterparts,
  openConversation,
  useConversations,
} from './conversations/queries';
import type { Conversation } from './conversations/types';
import { detailKey, listKey, messagesKey, pinsKey } from './keys';
import { withHistory } from './messages/history';
import {
  appendMessage,
  getMessageReads,
  listMessagePage,
  sendMessageWithAttachments,
  useMessages,
  useOlderMessages,
} from './messages/queries';
import type { Message } from './messages/types';
import { listPins } from './pins/queries';
import { ownPins } from './pins/rules';
import { useThreadPins } from './pins/use-thread-pins';
import { useThread } from './thread/use-thread';

/**
 * Vitest lifts `vi.mock` above the imports. What its factory uses is lifted along with it by
 * `vi.hoisted`.
 */
const heard = vi.hoisted(() => [] as string[]);
vi.mock('#/platform/reading/announce', () => ({ announce: (text: string) => text && heard.push(text) }));

const { control } = school;
beforeEach(() => {
  control.reset();
  // Emptied in place, because the mocked `announce` keeps pushing to this very array.
  heard.length = 0;
});

const named = (name: string) => idOf(`conversation/${name}`);
const zofia = named('kacper-zofia');
const course = named('matematyka');
const text = (body: string) => ({ body, attachmentIds: [] });

test('a thread is read back to its first message while others write, each message once', async () => {
  await be('zofia');
  // The two hooks meet only in the query cache: fetching the newest page also writes the older
  // pages and their cursor, which the second hook reads.
  const thread = onScreen(() => ({ newest: useMessages(zofia), older: useOlderMessages(zofia) }));
  // A function, because `thread.current` is replaced at each render and must be read anew.
  const shown = () => withHistory(thread.current.older.items, thread.current.newest.data ?? []);
  // The cursor is null until the first fetch of the newest page has written one, so this also
  // waits for that fetch. Before it `loadOlder` would return at once.
  await waitFor(() => expect(thread.current.older.hasMore).toBe(true));

  // A failed load leaves the cursor as it was, so the next one asks for the same page again.
  control.fail({ path: `/conversations/${zofia}/messages`, status: 500 });
  await thread.current.older.loadOlder();
  await waitFor(() => expect(thread.current.older.failed).toBe(true));
  for (const body of ['Jestem na stronie 2', 'Jestem na początku']) {
    control.write('kacper', 'zofia', body);
    // Called twice at once on purpose: the second call finds the first still running and sends
    // nothing.
    await Promise.all([thread.current.older.loadOlder(), thread.current.older.loadOlder()]);
    await thread.current.newest.refetch();
    await waitFor(() => expect(thread.current.older.loading).toBe(false));
  }
  await waitFor(() => expect(thread.current.older.hasMore).toBe(false));
  // The two messages written above come on top of 120 that were there. With pages of 50 that takes
  // the newest page and two older ones.
  expect(shown()).toHaveLength(122);
  expect(new Set(shown().map(({ id }) => id)).size).toBe(122);
  const times = shown().map(({ sentAt }) => sentAt);
  expect(times).toEqual([...times].sort());
  // Requests for the newest page carry no cursor and are filtered out. Three remain: the failed
  // one, its repetition with the same cursor, and the last page.
  const cursors = (await control.requests(`/conversations/${zofia}/messages`))
    .map(({ query }) => query.cursor)
    .filter(Boolean);
  expect(cursors[0]).toBe(cursors[1]);
  expect(cursors).toHaveLength(3);
});

test('what others wrote before one’s own message is there, though that was sent first and seen first', async () => {
  await be('zofia');
  const thread = onScreen(() => ({ newest: useMessages(zofia), older: useOlderMessages(zofia) }));
  await waitFor(() => expect(thread.current.older.hasMore).toBe(true));
  // More than the 50 of a page. The newest page will hold the person's own message and the last 49
  // of these, so the first 11 must come from an older page.
  const missed = Array.from({ length: 60 }, (_, index) => `Wiadomość ${index}`);
  control.write('kacper', 'zofia', ...missed);
  // The message enters the cache marked as ahead of what was fetched. If it counted as a link
  // between the old page and the new one, those 11 would be taken for present and never be read.
  appendMessage(client, await sendMessageWithAttachments(zofia, text('Już jestem')));
  await thread.current.newest.refetch();
  // Each attempt asks for one more older page, until the 60 missed messages and the person's own
  // stand in order at the end. Attempts made while a page is loading send nothing.
  await waitFor(() => {
    void thread.current.older.loadOlder();
    const shown = withHistory(thread.current.older.items, thread.current.newest.data ?? []);
    expect(shown.slice(-61).map(({ body }) => body)).toEqual([...missed, 'Już jestem']);
  });
});

test('a post in a course’s channel stands in each student’s own conversation', async () => {
  await be('kacper');
  const { id } = await sendMessageWithAttachments(course, text('Jutro cyrkle!'));
  expect(await getMessageReads(course, id)).toMatchObject({ read: 0, readers: [] });
  await be('zofia');
  // The student doesn't see the channel as a conversation of its own. The post is in the one with
  // the teacher, under the same id and with the channel named in `viaConversationId`.
  expect((await listConversations()).map(({ title }) => title)).not.toContain('Matematyka – klasa 8');
  expect((await listMessagePage(zofia)).items.at(-1)).toMatchObject({ id, viaConversationId: course });
  const actions = onScreen(useMessagingActions);
  // The student marks the own conversation as read, and the channel's count rises from 0 to 1 for
  // its author.
  await actions.current.markRead.mutateAsync(zofia);
  await be('kacper');
  const { read, readers } = await getMessageReads(course, id);
  expect([read, readers[0]]).toMatchObject([1, { displayName: 'Zofia Lipka' }]);
});

test('what was read without a connection counts as read once that is back', async () => {
  await be('zofia');
  // Put into the cache while there is still a connection, so that the thread has messages to show
  // once it is gone.
  client.setQueryData(messagesKey(zofia), (await listMessagePage(zofia)).items);
  const told = () => control.requests(`/conversations/${zofia}/read`);
  // The manager is shared by the whole file. Setting it online again below is part of the test and
  // also restores it for the tests that follow.
  onlineManager.setOnline(false);
  onScreen(() => useThread(zofia, undefined, true));
  expect(await told()).toHaveLength(0);
  act(() => onlineManager.setOnline(true));
  // Exactly one request: what was held back is sent once, not once for each message.
  await vi.waitFor(async () => expect(await told()).toHaveLength(1));
});

test('what others write while one looks is read out, and nothing else of the thread', async () => {
  await be('zofia');
  // The hook's callback reads this variable at each render, so a change counts from the next
  // render on, which the next message brings about.
  let isOpen = true;
  const thread = onScreen(() => useThread(zofia, undefined, isOpen));
  await waitFor(() => expect(thread.current.older.hasMore).toBe(true));
  // Somebody else's message arrives: it is written at the school, fetched with the newest page and
  // waited for until it has a row.
  const come = async (body: string) => {
    control.write('kacper', 'zofia', body);
    await thread.current.newest.refetch();
    await waitFor(() => expect(thread.current.rows.map(({ message }) => message.body)).toContain(body));
  };
  // The person's own message must not be read out, nor must the older page that is loaded further
  // down.
  appendMessage(client, await sendMessageWithAttachments(zofia, text('Dzień dobry')));
  await come('Proszę otworzyć zeszyt.');
  await act(() => thread.current.older.loadOlder());
  await waitFor(() => expect(thread.current.rows.length).toBeGreaterThan(60));
  isOpen = false;
  await come('Halo?');
  // One entry out of all that came: 'Halo?' is missing because the thread was no longer open when
  // it arrived.
  expect(heard).toEqual([expect.stringMatching(/^Kacper Wilczek: Proszę otworzyć zeszyt/)]);
});

// The numbers include the first load of the list. An invalidation makes that 2, with nothing
// fetched after it. A plain refetch may have started before the reading, so another must follow,
// which makes 3.
test.each([
  ['a live event has sent for it', 'invalidateQueries', 2],
  ['it was on its way before', 'refetchQueries', 3],
] as const)('after a conversation was read the list comes anew, but not twice: %s', async (_, fetch, requests) => {
  await be('zofia');
  const { current: actions } = onScreen(useMessagingActions);
  const list = onScreen(() => useConversations());
  await waitFor(() => expect(list.current.data).toBeDefined());
  // The slow reply keeps the fetch below under way while the conversation is marked as read.
  control.fail({ path: '/conversations', waitMs: 500 });
  void client[fetch]({ queryKey: listKey });
  await actions.markRead.mutateAsync(zofia);
  await waitFor(() => expect(client.isFetching()).toBe(0));
  expect(await control.requests('/conversations')).toHaveLength(requests);
});

/** The pins of a conversation as its screen has them, with all that can be done there. */
async function pinsOnScreen() {
  // Details and messages are put into the cache by hand, because the tests look there later for
  // the effects of an unpin. The screen's hook takes the details from the same place.
  client.setQueryData(detailKey(zofia), await getConversation(zofia));
  client.setQueryData(messagesKey(zofia), (await listMessagePage(zofia)).items);
  const screen = onScreen(() => useThreadPins(client.getQueryData(detailKey(zofia)), zofia, undefined));
  act(() => screen.current.setListOpen(true));
  await waitFor(() => expect(screen.current.list).toHaveLength(11));
  // `ids` reads the order at the moment of the call, while `before` keeps the one from the start.
  const ids = () => ownPins(screen.current.list!).map(({ id }) => id);
  return { screen, ids, before: ids() };
}

test('a moved pin shows at once, whatever is read before the reply, and goes back when the school refuses', async () => {
  await be('kacper');
  const { screen, ids, before } = await pinsOnScreen();
  const [first, second, ...rest] = before as [string, string, ...string[]];
  // The refusal comes after 200 ms, which leaves time for a read in between.
  control.fail({ path: `/conversations/${zofia}/pins`, method: 'PUT', status: 500, waitMs: 200 });
  act(() => screen.current.move(second, -1));
  // The school still has the old order and this read brings it back. The move must stay visible
  // all the same, until the refusal undoes it.
  await client.refetchQueries({ queryKey: pinsKey(zofia) });
  expect(ids()).toEqual([second, first, ...rest]);
  await waitFor(() => expect(screen.current.error).toBe('Nie udało się zapisać zmian.'));
  expect(ids()).toEqual(before);
});

test('each press on the pins counts, though the one before is still being sent', async () => {
  await be('kacper');
  const { screen, ids, before } = await pinsOnScreen();
  const [first, second, third, ...others] = before as [string, string, string, ...string[]];
  // Reversed, so that the last pin can be taken off the front. With d, e and f this gives f as
  // `last` and e, d as `rest`, which is reversed again for the expected order.
  const [last, ...rest] = others.toReversed();
  // Both unpins are held up, so the later presses come while earlier ones are still being sent.
  control.fail({ path: `/conversations/${zofia}/messages/*/pin`, waitMs: 100, times: 2 });
  act(() => {
    screen.current.unpin(third);
    screen.current.unpin(last!);
    screen.current.move(first, 1);
    screen.current.move(first, 1);
  });
  const after = [second, first, ...rest.toReversed()];
  // Compared together, so that the order is only accepted once nothing is being sent any more.
  await waitFor(() => expect([screen.current.busyId, ids()]).toEqual([null, after]));
  expect(screen.current.error).toBeNull();
  // Asks the school itself, since the screen alone could show an order that was never stored.
  expect(ownPins(await listPins(zofia)).map(({ id }) => id)).toEqual(after);
  const unpinned = client.getQueryData<Message[]>(messagesKey(zofia))!.find(({ id }) => id === last);
  // An undefined value would fail here, so the message must be in the cache and have its pin
  // cleared there.
  expect(unpinned?.pinnedAt).toBeNull();
  // Two of the 11 pins are gone.
  expect(client.getQueryData<Conversation>(detailKey(zofia))!.pinnedCount).toBe(9);
});

test('what was read since the press is newer than its reply', async () => {
  await be('kacper');
  const { current: actions } = onScreen(useMessagingActions);
  const [first, ...others] = await listPins(zofia);
  client.setQueryData(pinsKey(zofia), [first, ...others]);
  client.setQueryData(detailKey(course), await getConversation(course));
  // Both replies are delayed, so that the cache can be changed before they arrive.
  control.fail({ path: `/conversations/${zofia}/messages/*/pin`, waitMs: 200 });
  control.fail({ path: `/conversations/${course}`, method: 'PATCH', waitMs: 200 });
  const writes = [
    actions.unpin.mutateAsync({ conversationId: zofia, messageId: others[0]!.id }),
    actions.rename.mutateAsync({ conversationId: course, title: 'Ułamki' }),
  ];
  // One turn of the event loop lets both writes begin. What is put into the cache after it counts
  // as read later than the press.
  await new Promise(setImmediate);
  client.setQueryData(pinsKey(zofia), [first]);
  client.setQueryData(detailKey(course), { title: 'Równania' });
  await Promise.all(writes);
  // Neither reply may replace what was read in the meantime, though each belongs to a write that
  // succeeded.
  expect(client.getQueryData(pinsKey(zofia))).toEqual([first]);
  expect(client.getQueryData(detailKey(course))).toEqual({ title: 'Równania' });
});

test('a channel whose reply was lost exists once; its members come and go', async () => {
  await be('jadwiga');
  const { current: actions } = onScreen(useMessagingActions);
  const [kacper, oliwia] = [user('kacper').id, user('oliwia').id];
  const input = {
    title: 'Kadra od ciasta',
    audience: 'STAFF',
    broadcast: false,
    membershipRule: 'MANUAL',
    memberIds: [kacper],
  } as const;
  // The channel is created but its reply is lost. The first `create` uses up both cuts and fails,
  // and the next one gets through.
  control.fail({ path: '/conversations/groups', cut: 'after', times: 2 });
  // Each call passes a new object with equal contents, so a repetition can't be recognised by the
  // object's identity.
  const create = () => actions.createChannel.mutateAsync({ ...input, memberIds: [kacper] });
  await expect(create()).rejects.toMatchObject({ status: 0 });
  const { id: conversationId } = await create();
  // The second `create` has returned the channel made by the first, not another with the same
  // title.
  expect((await listConversations()).filter(({ title }) => title === input.title)).toHaveLength(1);
  control.fail({ path: '/conversations/groups', cut: 'before', times: 2 });
  await expect(create()).rejects.toMatchObject({ status: 0 });

  // Three members: the person who created the channel, the one chosen at the start and the one
  // added now.
  expect(await actions.addMembers.mutateAsync({ conversationId, userIds: [oliwia] })).toHaveLength(3);
  await actions.removeMember.mutateAsync({ conversationId, userId: kacper });
  const members = (await listMembers(conversationId)).map(({ userId }) => userId);
  // Compared as sets, because the order of members doesn't matter here.
  expect(new Set(members)).toEqual(new Set([user('jadwiga').id, oliwia]));
  await actions.archive.mutateAsync({ conversationId, archived: true });
  await expect(sendMessageWithAttachments(conversationId, text('Halo?'))).rejects.toMatchObject({
    code: 'conversation_archived',
  });
});

test('a student writes to own teachers only', async () => {
  await be('zofia');
  const teachers = (await listCounterparts()).map(({ userId }) => userId);
  expect(new Set(teachers)).toEqual(new Set([user('kacper').id, user('oliwia').id]));
  // Opening a conversation that exists already gives that one back.
  expect((await openConversation(user('kacper').id)).id).toBe(zofia);
  await be('antek');
  await expect(openConversation(user('oliwia').id)).rejects.toMatchObject({ code: 'no_tutor_assignment' });
  await be('oliwia');
  const students = (await listCandidates('STUDENTS')).people.map(({ displayName }) => displayName);
  // Adam is in none of her courses, but has lessons with her.
  expect(students).toEqual(expect.arrayContaining(['Adam Bąk', 'Hanna Kruk', 'Marta Dwojak', 'Zofia Lipka']));
  expect(students).not.toContain('Antoni Mazurek');
});

test('what starts a conversation stays the same for a screen, so that an effect may call it', async () => {
  await be('kacper');
  const actions = onScreen(useMessagingActions);
  // Taken before anything is sent and compared after the result has caused new renders. An effect
  // that lists it as a dependency would run again if it changed.
  const { mutate } = actions.current.open;
  mutate(user('zofia').id);
  await waitFor(() => expect(actions.current.open.data?.id).toBe(zofia));
  expect(actions.current.open.mutate).toBe(mutate);
});

test('an address takes no way out of its path, and storage that nobody tells of is null', async () => {
  await be('kacper');
  // The slashes are encoded, so the whole id stays one segment and its dots lead nowhere.
  expect(attachmentUrl('c', 'a/../b')).toBe(`${school.origin}/api/v1/conversations/c/attachments/a%2F..%2Fb`);
  expect(attachmentUrl('c', 'a', 'thumb')).toMatch(/\/a\?variant=thumb$/);
  // Encoding leaves dots as they are, so an id of just '..' would still step out of the path and
  // has to be refused.
  expect(() => attachmentUrl('..', 'a')).toThrow();
  control.fail({ path: '/tenant/storage', status: 500 });
  const usage = onScreen(() => useTenantUsage(true));
  // Null and not undefined, which a query has as long as nothing was loaded: the failure itself is
  // turned into a value that the screen can tell apart.
  await waitFor(() => expect(usage.current.data).toBeNull());
});
