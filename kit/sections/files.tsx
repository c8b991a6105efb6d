import { useEffect, useState } from 'react';
import { configureApi } from '#/api/client';
import { finalFailure } from '#/files/failures';
import type { SubmittedFile } from '#/files/student/api';
import type { StudentFileItem } from '#/files/student/rules';
import { StudentFilesField } from '#/files/student/StudentFilesField';
import { SubmissionFiles } from '#/files/student/SubmissionFiles';
import { useStudentFiles } from '#/files/student/use-student-files';
import { newQueuedFile } from '#/files/upload';
import { listSubmissions, submitWork } from '#/learning/homework/api';
import { storage } from '#/platform/storage/storage';
import { apiBaseUrlFor } from '#/session/env';
import { Button, Text } from '#/ui';
import { useSheetWrite } from '#/ui/sheet-write';
import Part from '../Part';

type Task = { token: string; courseId: string; assignmentId: string };

/** A test that serves this page from a demo school leaves on the device who is signed in, and for which task. */
function useTask(): Task | null {
  const [task, setTask] = useState<Task | null>(null);
  useEffect(() => {
    const load = async () => {
      const text = await storage.get('kit-homework');
      const kept = { token: '', courseId: '', assignmentId: '', ...(JSON.parse(text ?? '{}') as Partial<Task>) };
      configureApi({
        token: () => kept.token,
        baseUrl: apiBaseUrlFor,
        tenantSub: () => 'sowa',
        refresh: async () => null,
      });
      setTask(kept);
    };
    void load();
  }, []);
  return task;
}

const item = (name: string, changes: Partial<StudentFileItem>): StudentFileItem => ({
  ...newQueuedFile({ localId: name, uri: '', name, mimeType: '', size: 1_572_864, kind: 'FILE' }),
  kind: 'DOCUMENT',
  ...changes,
});

const STATES = [
  item('zeszyt-strona-14.jpg', { kind: 'IMAGE', status: 'preparing', uri: '/favicon.ico' }),
  item('sprawozdanie_koncowe_z_praktyk_zawodowych.pdf', { status: 'uploading', progress: 0.43 }),
  item('nagranie-20250307-0905.m4a', { kind: 'AUDIO', status: 'done', durationSec: 65 }),
  item('Praca domowa.docx', {
    status: 'error',
    failure: { kind: 'network', message: 'Brak połączenia. Spróbuj ponownie.', retryable: true, includeOnSend: true },
  }),
  item('prezentacja.pptx', {
    status: 'error',
    failure: finalFailure('rejected', 'Termin minął, a nauczyciel nie przyjmuje spóźnionych oddań.'),
  }),
];

function Field({ items, text, action }: { items: StudentFileItem[]; text?: string; action?: 'settings' }) {
  const controller = useStudentFiles({ place: 'kit', assignmentId: '', write: useSheetWrite() });
  return <StudentFilesField controller={{ ...controller, items, notice: text ? { text, action } : null }} />;
}

/** Hands in real files, and shows what the school has then. */
function Homework({ courseId, assignmentId }: Task) {
  const controller = useStudentFiles({ place: `kit/${assignmentId}`, assignmentId, write: useSheetWrite() });
  const [sent, setSent] = useState<{ id: string; files: SubmittedFile[] }>();
  const { ready, attachmentIds } = controller.summary;
  const handIn = async () => {
    const { id } = await submitWork(assignmentId, '', undefined, attachmentIds);
    const submission = (await listSubmissions(courseId)).find((one) => one.id === id);
    setSent({ id, files: submission?.attachments ?? [] });
    controller.reset();
  };
  if (sent) return <SubmissionFiles submissionId={sent.id} files={sent.files} />;
  return (
    <>
      <StudentFilesField controller={controller} />
      <Button variant="primary" label="Oddaj" disabled={!ready} onPress={() => void handIn()} />
    </>
  );
}

export default function Files() {
  const task = useTask();
  if (!task) return null;
  return (
    <>
      <Part name="StudentFilesField, which sends to the school that serves this page" stack>
        <Homework {...task} />
      </Part>
      <Part name="One file" stack>
        <Field items={STATES.slice(2, 3)} />
      </Part>
      <Part name="Five files, in every state" stack>
        <Field items={STATES} text="film.mov: ten typ pliku nie jest obsługiwany. Pominięto jeszcze 2." />
      </Part>
      <Part name="A refused permission" stack>
        <Field items={[]} action="settings" text="Brak dostępu do aparatu. Włącz go w ustawieniach telefonu." />
      </Part>
      <Part name="SubmissionFiles" stack>
        <Text variant="caption" tone="muted">
          Oddane wczoraj
        </Text>
        <SubmissionFiles
          submissionId="s1"
          files={[
            { kind: 'FILE', name: 'ulamki.pdf', note: 'Strona 2 jest do góry nogami.' },
            { kind: 'AUDIO', name: 'nagranie-20250307-0905.m4a' },
            { kind: 'IMAGE', name: 'zeszyt.jpg', gone: true },
          ].map(({ kind, name, note = null, gone = false }) => ({
            id: name,
            fileName: name,
            kind,
            contentType: '',
            sizeBytes: 524_288,
            hasThumb: false,
            note,
            gone,
          }))}
        />
      </Part>
    </>
  );
}
