// The files of one form. Each is sent as soon as it was added, so that the form itself hands in nothing but their ids.

import { useEffect, useState } from 'react';
import { useStore, createStore } from '#/api/store';
import { onForeground } from '#/platform/app-state';
import { deleteLocalFile, sizeOf } from '#/platform/files/local-files';
import { uuid } from '#/platform/uuid';
import { takeRecoveredPhotos, pickFailure, pickFrom, type FileNotice, type PickSource } from '../pick';
import { voiceFileName, type PickedFile } from '../picked-file';
import { createUploadQueue } from '../queue';
import type { VoiceRecording } from '../record/voice';
import { newQueuedFile } from '../upload';
import { classifySubmissionUpload, uploadSubmissionFile } from './api';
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
  /** Empty where the files belong to none, as those of some reports. */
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
  /** Counts how often the form was emptied: what was begun before comes too late. */
  let round = 0;
  let isOpen = true;
  const items = createStore<readonly StudentFileItem[]>([]);
  const notice = createStore<FileNotice | null>(null);

  const queue = createUploadQueue<StudentFileItem, { id: string }, FileRejection>({
    files: items,
    check: ({ name, size }, others) => {
      const reason = checkStudentFile({ name, size }, totalsOf(others), form.policy);
      return reason && { name, reason };
    },
    send: ({ uri, name, mimeType }, options) =>
      form.upload(form.assignmentId, { ...options, file: { uri, name, mimeType } }),
    sent: ({ id }, file) => {
      deleteRecording(file);
      return { attachmentId: id };
    },
    failed: (failure, { kind }) => classifySubmissionUpload(failure, kind),
  });

  /** One after the other: a phone has room for one large picture at a time. */
  async function addPicked(picked: readonly PickedFile[]): Promise<void> {
    if (!isOpen) return;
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
      const picked = await pickFrom(source, room, cameraScope(form.assignmentId));
      if (mine === round) await addPicked(picked);
    } catch (failure) {
      if (mine === round) notice.set(pickFailure(failure));
    }
  }

  /** Takes back the photo of a camera behind which the system had ended the app. */
  const recover = async (assignmentId: string) => addPicked(await takeRecoveredPhotos(cameraScope(assignmentId)));

  /** False where there is no room: the recording stays with whoever made it. */
  async function addVoice({ uri, durationSec }: VoiceRecording): Promise<boolean> {
    const mine = round;
    const name = voiceFileName();
    const size = await sizeOf(uri);
    const others = items.get();
    const reason = checkStudentFile({ name, size }, totalsOf(others), form.policy);
    if (mine === round) notice.set(reason && { text: rejectionMessage(reason, name, form.policy) });
    if (mine === round && (reason === 'count' || reason === 'total')) return false;
    if (mine !== round || reason) {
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
    notice.set(null);
  };

  /** What the form says of itself counts from the next step on. */
  const follow = (next: FormOfFiles) => {
    form = next;
    isOpen = true;
  };

  const close = () => {
    isOpen = false;
    reset();
  };

  return { items, notice, pick, addPicked, addVoice, recover, retry: queue.retry, remove, reset, follow, close };
}

export type StudentFiles = ReturnType<typeof useStudentFiles>;

/** The files of one form, for as long as it is open. */
export function useStudentFiles({
  assignmentId,
  policy = DEFAULT_STUDENT_FILE_POLICY,
  upload = uploadSubmissionFile,
  open = true,
}: Pick<FormOfFiles, 'assignmentId'> & Partial<FormOfFiles> & { open?: boolean }) {
  const [files] = useState(() => createStudentFiles({ assignmentId, policy, upload }));
  const items = useStore(files.items);
  const notice = useStore(files.notice);
  // Sent now, the form would go without what was just recorded.
  const [isHeld, holdForVoice] = useState(false);

  useEffect(() => files.follow({ assignmentId, policy, upload }), [files, assignmentId, policy, upload]);
  // A photo waits for the form that asked for it. Which one this is may be known only once its data is there.
  useEffect(() => {
    const recover = () => void files.recover(assignmentId);
    recover();
    return onForeground(recover);
  }, [files, assignmentId]);
  useEffect(() => {
    if (!open) files.reset();
  }, [files, open]);
  useEffect(() => files.close, [files]);

  const { addPicked, addVoice, pick, remove, reset, retry } = files;
  return {
    items,
    notice,
    policy,
    summary: summarizeFiles(items, isHeld),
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
