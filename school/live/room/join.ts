// One person in a room: sound and pictures are passed on as they come. That does for a few people on one machine.

import {
  ConnectionQuality,
  ConnectionQualityUpdate,
  DisconnectReason,
  JoinResponse,
  LeaveRequest,
  LeaveRequest_Action,
  ParticipantInfo,
  ParticipantInfo_State,
  Pong,
  RequestResponse,
  SignalTarget,
  TrackInfo,
  TrackPublishedResponse,
  TrackType,
} from '@livekit/protocol';
import type { WebSocket } from 'ws';
import { now } from '../../base/index.ts';
import { createIncoming, createOutgoing, loadRtc } from './connections.ts';
import { passFor, type Guest } from './pass.ts';
import { enter, leave, newSid, passOn, roomOf, tell, type Person } from './rooms.ts';
import { listen, sender } from './signal.ts';

/**
 * The join answer asks for a ping every 10 seconds and allows twice that, 20 seconds, before the
 * line counts as lost.
 */
const PING_S = 10;

/** How well a line carries a call, by how long a message takes there and back. */
function qualityOf(ms: number): ConnectionQuality {
  // The limits belong to the worse side: 149 ms is EXCELLENT, 150 and 399 are GOOD, and 400 is
  // POOR.
  if (ms < 150) return ConnectionQuality.EXCELLENT;
  return ms < 400 ? ConnectionQuality.GOOD : ConnectionQuality.POOR;
}

/**
 * Sets up one connection from first message to last. The handlers are in place before the join
 * answer goes out, and enter runs after it, so that the tracks already in the room are handed to
 * outgoing only when the client has been told who is there.
 */
export function join(socket: WebSocket, guest: Guest, isReturning: boolean) {
  const send = sender(socket);
  const rtc = loadRtc();
  if (!rtc) return socket.close();
  // Somebody who lost the connection begins anew: the SDK does it by itself when it is told to.
  if (isReturning) {
    return send('leave', new LeaveRequest({ action: LeaveRequest_Action.RECONNECT, canReconnect: true }));
  }

  const room = roomOf(guest.room);
  const info = new ParticipantInfo({
    sid: newSid('PA'),
    identity: guest.identity,
    name: guest.name,
    state: ParticipantInfo_State.ACTIVE,
    joinedAt: BigInt(Math.floor(now() / 1000)),
    joinedAtMs: BigInt(now()),
    permission: { canPublish: true, canSubscribe: true, canPublishData: true, canUpdateMetadata: true },
  });
  // Worked out anew at each call, since people come and go. It compares identities, so an older
  // connection of the same person is left out too.
  const others = () => [...room.people].filter((person) => person.info.identity !== guest.identity);

  const outgoing = createOutgoing(rtc, send);
  // Media arrives without our sid, so it gets the first announced track of its type that is not
  // yet in use: with audio TR_3 and video TR_4 announced, a video track skips TR_3 and takes TR_4.
  // The callback uses me, which is declared below, so it must not run before join gets there.
  const incoming = createIncoming(rtc, send, (track) => {
    const type = track.kind === 'audio' ? TrackType.AUDIO : TrackType.VIDEO;
    const sid = info.tracks.find(
      (one) => one.type === type && !me.tracks.some(({ sid: known }) => known === one.sid),
    )?.sid;
    if (!sid) return;
    // Kept as well as passed on, because enter reads this list for people who come later.
    me.tracks.push({ sid, track });
    for (const person of others()) passOn(me, { sid, track }, person);
  });
  const me: Person = {
    info,
    send,
    tracks: [],
    take: (owner, { sid, track }) => outgoing.add(track, `${owner.sid}|${sid}`),
    passedOn: [],
    cut: () => socket.terminate(),
    replace: () => {
      send('leave', new LeaveRequest({ reason: DisconnectReason.DUPLICATE_IDENTITY }));
      // Leaves at once instead of waiting for the close event, since enter lists the others right
      // after this. When that event comes, leave finds nobody to delete and does nothing more.
      leave(room, me);
      socket.close();
    },
  };

  const tellQuality = (ms: number) =>
    send(
      'connectionQuality',
      new ConnectionQualityUpdate({ updates: [{ participantSid: info.sid, quality: qualityOf(ms) }] }),
    );

  listen(socket, {
    offer: incoming.answer,
    answer: outgoing.accept,
    // PUBLISHER is named from the client's side: what it publishes is what comes in here.
    trickle: ({ candidateInit, target }) =>
      (target === SignalTarget.PUBLISHER ? incoming : outgoing).addCandidate(JSON.parse(candidateInit)),
    // The announcement has to come before the media, which is matched against info.tracks. The
    // client's own cid goes back with the new sid, so that it can pair the two.
    addTrack: ({ cid, type, name, source, muted, width, height }) => {
      const mimeType = type === TrackType.AUDIO ? 'audio/opus' : 'video/vp8';
      const track = new TrackInfo({ sid: newSid('TR'), type, name, source, muted, width, height, mimeType });
      info.tracks.push(track);
      send('trackPublished', new TrackPublishedResponse({ cid, track }));
      tell(others(), info);
    },
    mute: ({ sid, muted }) => {
      const track = info.tracks.find((one) => one.sid === sid);
      if (track) track.muted = muted;
      tell(others(), info);
    },
    // Attributes are merged, so keys that are not sent stay as they were. The sender is told too,
    // unlike with tracks and muting.
    updateMetadata: ({ attributes, requestId }) => {
      Object.assign(info.attributes, attributes);
      tell(room.people, info);
      send('requestResponse', new RequestResponse({ requestId }));
    },
    pingReq: ({ timestamp, rtt }) => {
      tellQuality(Number(rtt));
      send('pongResp', new Pong({ lastPingTimestamp: timestamp, timestamp: BigInt(Date.now()) }));
      // Whoever is cut off later comes back with the newest pass.
      send('refreshToken', passFor(guest).token);
    },
    leave: () => socket.close(),
  });
  // Runs however the connection ends, by leaving, being replaced or being cut off, so the cleaning
  // up stands only here.
  socket.on('close', () => {
    leave(room, me);
    incoming.close();
    outgoing.close();
  });

  send(
    'join',
    new JoinResponse({
      room: room.info,
      participant: info,
      otherParticipants: others().map((person) => person.info),
      subscriberPrimary: true,
      pingInterval: PING_S,
      pingTimeout: 2 * PING_S,
      serverInfo: { version: '1.9.0', protocol: 15 },
    }),
  );
  // Nothing is measured before the first ping, so 0 ms lets the line begin as EXCELLENT.
  tellQuality(0);
  enter(room, me);
}
