// The files of one form. Each is uploaded as soon as it is added, so the form itself only hands in their ids.

import { useEffect, useEffectEvent, useState } from 'react';
import { useStore, createStore } from '#/api/store';
import { onForeground } from '#/platform/app-state';
import { deleteLocalFile, sizeOf } from '#/platform/files/local-files';
import { uuid } from '#/platform/uuid';
import type { FormWrite } from '#/ui/draft';
import { FILES_LOST, onFilesLost } from '../lost';
import {
  takeRecoveredPhotos,
  pickFailure,
  pickFrom,
  type FileNotice,
  type PendingPick,
  type PickSource,
} from '../pick';
import { voiceFileName, type PickedFile } from '../picked-file';
import { createUploadQueue } from '../queue';
import type { VoiceRecording } from '../record/voice';
import { newQueuedFile } from '../upload';
import { classifySubmissionUpload, uploadSubmissionFile } from './api';
import { filesAt } from './forms';
import {
  DEFAULT_STUDENT_FILE_POLICY,
  checkStudentFile,
  studentFileKind,
  totalsOf,
  selectStudentFiles,
  summarizeFiles,
  type FileRejection,
  type StudentFileItem,
  type StudentFilePolicy,
} from './rules';
import { rejectionMessage, rejectionsNotice } from './texts';

const VOICE_MIME_TYPE = 'audio/mp4';

export type FormOfFiles = {
  /** Empty if there is none, as for some reports. */
  assignmentId: string;
  policy: StudentFilePolicy;
  upload: typeof uploadSubmissionFile;
};

const cameraScope = (assignmentId: string) => `practice-files:${assignmentId}`;

const deleteRecording = ({ kind, uri }: StudentFileItem) => {
  if (kind === 'AUDIO') deleteLocalFile(uri);
};

export function createStudentFiles(first: FormOfFiles) {
  let form = first;
  /** Counts how often the form was emptied, to ignore whatever was started before that. */
  let round = 0;
  const items = createStore<readonly StudentFileItem[]>([]);
  const notice = createStore<FileNotice | null>(null);
  const picks = createStore<readonly PendingPick[]>([]);

  const queue = createUploadQueue<StudentFileItem, { id: string }, FileRejection>({
    files: items,
    check: ({ name, size }, others) => {
      const reason = checkStudentFile({ name, size }, totalsOf(others), form.policy);
      return reason && { name, reason };
    },
    send: ({ uri, name, mimeType }, { onProgress, signal, idempotencyKey }) =>
      form.upload(form.assignmentId, { uri, name, mimeType }, onProgress, signal, idempotencyKey),
    sent: ({ id }, file) => {
      deleteRecording(file);
      return { attachmentId: id };
    },
    failed: (failure, { kind }) => classifySubmissionUpload(failure, kind),
  });

  /** One after the other: a phone's memory has room for only one large picture at a time. */
  async function addPicked(picked: readonly PickedFile[]): Promise<void> {
    const mine = round;
    const rejections: FileRejection[] = [];
    for (const file of picked) {
      const { accepted, rejected } = selectStudentFiles(items.get(), [file], form.policy, { skipImageSize: true });
      rejections.push(...rejected);
      if (accepted.length === 0) continue;
      items.set((others) => [...others, { ...newQueuedFile(file), kind: studentFileKind(file.name, form.policy) }]);
      const rejection = await queue.take(file);
      if (mine !== round) return;
      if (rejection) rejections.push(rejection);
    }
    const text = rejectionsNotice(rejections, form.policy);
    if (text) notice.set({ text });
  }

  async function pick(source: PickSource): Promise<void> {
    const { maxFiles } = form.policy;
    const room = maxFiles - items.get().length;
    if (room < 1) {
      notice.set({ text: `Możesz dodać najwyżej ${maxFiles} plików.` });
      return;
    }
    notice.set(null);
    const mine = round;
    try {
      const picked = await pickFrom(source, room, cameraScope(form.assignmentId), picks);
      if (mine === round) await addPicked(picked);
    } catch (failure) {
      if (mine === round) notice.set(pickFailure(failure));
    }
  }

  /** Adds the photo that was being taken when the system ended the app. */
  async function recover(assignmentId: string): Promise<void> {
    const mine = round;
    const photos = await takeRecoveredPhotos(cameraScope(assignmentId));
    if (mine === round) await addPicked(photos);
  }

  /** False if there is no room: the recorder then keeps the recording. */
  async function addVoice({ uri, durationSec }: VoiceRecording): Promise<boolean> {
    const mine = round;
    const name = voiceFileName();
    const size = await sizeOf(uri);
    if (mine !== round) {
      deleteLocalFile(uri);
      return true;
    }
    const others = items.get();
    const reason = checkStudentFile({ name, size }, totalsOf(others), form.policy);
    notice.set(reason && { text: rejectionMessage(reason, name, form.policy) });
    if (reason === 'count' || reason === 'total') return false;
    if (reason) {
      deleteLocalFile(uri);
      return true;
    }
    const file = newQueuedFile({ localId: uuid(), uri, name, mimeType: VOICE_MIME_TYPE, size, kind: 'FILE' });
    items.set([...others, { ...file, kind: 'AUDIO', durationSec }]);
    void queue.upload(file.localId);
    return true;
  }

  const remove = (localId: string) => {
    const item = items.get().find((one) => one.localId === localId);
    if (item) deleteRecording(item);
    queue.remove(localId);
  };

  /** After the form was sent or discarded. */
  const reset = () => {
    round++;
    queue.cancelAll();
    items.get().forEach(deleteRecording);
    items.set([]);
    picks.set([]);
    notice.set(null);
  };

  /** Later steps use the form's new values. */
  const follow = (next: FormOfFiles) => void (form = next);

  return { items, notice, picks, pick, addPicked, addVoice, recover, retry: queue.retry, remove, reset, follow };
}

export type StudentFiles = ReturnType<typeof useStudentFiles>;

type Wanted = Pick<FormOfFiles, 'assignmentId'> &
  Partial<FormOfFiles> & {
    /** What the form is about, as for its `useDraft`. */
    place: string;
    /** What sends the form. */
    write: FormWrite;
  };

/** The files of one form, for as long as it is open. Closed while it is sent, it has them again if that fails. */
export function useStudentFiles({
  place,
  assignmentId,
  policy = DEFAULT_STUDENT_FILE_POLICY,
  upload = uploadSubmissionFile,
  write: { isOpen, busy, outcome },
}: Wanted) {
  const [files] = useState(() => filesAt(place, () => createStudentFiles({ assignmentId, policy, upload })));
  const items = useStore(files.items);
  const notice = useStore(files.notice);
  const picks = useStore(files.picks);
  const [hasVoice, holdForVoice] = useState(false);
  // While this is true the form can't be sent: it would go without the new recording, or the photos that were just picked.
  const isHeld = hasVoice || picks.length > 0;

  useEffect(() => files.follow({ assignmentId, policy, upload }), [files, assignmentId, policy, upload]);
  // A photo waits for the form that asked for it. The assignment may only be known once its data has loaded.
  useEffect(() => {
    if (!isOpen) return;
    const recover = () => void files.recover(assignmentId);
    recover();
    return onForeground(recover);
  }, [files, assignmentId, isOpen]);

  const close = useEffectEvent(() => {
    if (busy === null) return files.reset();
    const sent = files.items.get();
    void outcome().then((isStored) => isStored && sent.forEach(({ localId }) => files.remove(localId)));
  });
  useEffect(() => {
    if (!isOpen) return;
    const areHere = () => files.items.get().length > 0;
    onFilesLost(place, areHere, () => files.notice.set({ text: FILES_LOST }));
    return () => close();
  }, [files, place, isOpen]);

  const { addPicked, addVoice, pick, remove, reset, retry } = files;
  return {
    items,
    notice,
    /** Where files are coming from that aren't there yet. */
    picking: picks.map(({ source }) => source),
    policy,
    summary: summarizeFiles(items, isHeld),
    /** Unlike typed text, files and recordings don't outlive their form: it asks before it closes. */
    isAny: items.length > 0 || isHeld,
    remaining: Math.max(0, policy.maxFiles - items.length),
    setNotice: files.notice.set,
    holdForVoice,
    addPicked,
    addVoice,
    pick,
    remove,
    reset,
    retry,
  };
}
