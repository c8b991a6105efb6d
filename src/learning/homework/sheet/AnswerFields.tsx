import { useState } from 'react';
import { StudentFilesField } from '#/files/field/StudentFilesField';
import { ErrorText, Input, Labeled } from '#/ui';
import { groupDigits } from '#/ui/numbers';
import type { HandIn } from './handing-in';

const COUNTED_FROM = 50_000;

const countHint = ({ length }: string) =>
  length > COUNTED_FROM ? `${groupDigits(String(length))} / 60 000 znaków` : undefined;

/** Where the answer is written and its files are added. */
export function AnswerFields({ answer }: { answer: HandIn }) {
  const { form, text, setText, check, files, isCorrection, isBusy, handIn } = answer;
  const [isLinkLeft, setLinkLeft] = useState(false);
  const label = form === 'FILE' ? 'Komentarz (opcjonalnie)' : isCorrection ? 'Poprawione oddanie' : 'Twoje oddanie';
  const error = check.ok || (form === 'LINK' && !isLinkLeft) ? null : check.error;

  if (form === 'LINK') {
    return (
      <Labeled label={label} hint="Link do repozytorium, dokumentu albo nagrania.">
        <Input
          value={text}
          onChangeText={setText}
          onBlur={() => setLinkLeft(true)}
          onSubmitEditing={handIn}
          returnKeyType="send"
          inputMode="url"
          autoCapitalize="none"
          autoCorrect={false}
          placeholder="https://…"
          aria-label="Link do rozwiązania"
        />
        <ErrorText live>{error}</ErrorText>
      </Labeled>
    );
  }
  const isFile = form === 'FILE';
  return (
    <>
      <Labeled label={label} hint={countHint(text)}>
        <Input
          multiline
          value={text}
          onChangeText={setText}
          placeholder={isFile ? 'Dopisz komentarz do plików' : 'Napisz albo wklej rozwiązanie'}
          aria-label={isFile ? 'Komentarz do plików' : 'Rozwiązanie'}
          style={{ minHeight: isFile ? 80 : 150, maxHeight: 280 }}
        />
        <ErrorText live>{error}</ErrorText>
      </Labeled>
      <Labeled label={isFile ? 'Pliki' : 'Pliki (opcjonalnie)'}>
        <StudentFilesField controller={files} disabled={isBusy} />
      </Labeled>
    </>
  );
}
