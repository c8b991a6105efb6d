import { useEffect, useState } from 'react';
import { useStore } from '#/api/store';
import { onForeground } from '#/platform/app-state';
import { createStudentFiles, type FormOfFiles } from './controller';
import { summarizeFiles } from './item';
import { DEFAULT_STUDENT_FILE_POLICY } from './policy';
import { uploadSubmissionFile } from './submission';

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
