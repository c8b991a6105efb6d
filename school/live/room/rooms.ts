// Who is in which room, and what everyone there is told.

import { ParticipantInfo_State, ParticipantUpdate, Room, RoomUpdate, type ParticipantInfo } from '@livekit/protocol';
import { onReset } from '../../base/index.ts';
import type { Send } from './signal.ts';

export type Track = { sid: string; track: MediaStreamTrack };

export type Person = {
  info: ParticipantInfo;
  send: Send;
  /** What they send to the others. */
  tracks: Track[];
  /** Gets somebody's track passed on; gives what takes it away again. */
  take: (owner: ParticipantInfo, track: Track) => () => void;
  /** What takes their own tracks away from the others. */
  passedOn: (() => void)[];
  /** Loses the connection. */
  cut: () => void;
  /** Is sent away, since the same person has come a second time. */
  replace: () => void;
};

type OpenRoom = { info: Room; people: Set<Person> };

const rooms = new Map<string, OpenRoom>();
onReset(() => {
  cutOff();
  rooms.clear();
});

let count = 0;
/** The call SDK tells people, rooms and tracks apart by the beginning of their ids. */
export const newSid = (kind: 'RM' | 'PA' | 'TR') => `${kind}_${(++count).toString(36)}`;

export function roomOf(name: string): OpenRoom {
  const room = rooms.get(name) ?? { info: new Room({ sid: newSid('RM'), name }), people: new Set() };
  rooms.set(name, room);
  return room;
}

/** Text about the room that everyone in it gets, now and when they come. */
export function setMetadata(name: string, metadata: string) {
  const { info, people } = roomOf(name);
  info.metadata = metadata;
  for (const one of people) one.send('roomUpdate', new RoomUpdate({ room: info }));
}

export function tell(people: Iterable<Person>, about: ParticipantInfo) {
  for (const one of people) one.send('update', new ParticipantUpdate({ participants: [about] }));
}

export const passOn = (owner: Person, track: Track, to: Person) => owner.passedOn.push(to.take(owner.info, track));

export function enter(room: OpenRoom, me: Person) {
  for (const one of room.people) if (one.info.identity === me.info.identity) one.replace();
  const others = [...room.people];
  room.people.add(me);
  tell(others, me.info);
  for (const owner of others) for (const track of owner.tracks) passOn(owner, track, me);
}

export function leave(room: OpenRoom, me: Person) {
  if (!room.people.delete(me)) return;
  me.info.state = ParticipantInfo_State.DISCONNECTED;
  tell(room.people, me.info);
  for (const takeAway of me.passedOn) takeAway();
}

/** Cuts everybody off, as a lost connection does. */
export function cutOff() {
  for (const { people } of rooms.values()) people.forEach((one) => one.cut());
}
