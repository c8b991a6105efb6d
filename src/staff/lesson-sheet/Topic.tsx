import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { TopicInfo } from '#/scheduling/topics/rules';
import { Button, Input, Section, Text } from '#/ui';
import { space } from '#/ui/theme';
import { hasNewTopic } from './rules';
import type { LessonSheetState } from './sheet';

type Props = { sheet: LessonSheetState; topicInfo?: TopicInfo };

export function Topic({ sheet, topicInfo }: Props) {
  const { lesson, drafts, edit, write, button } = sheet;
  const own = lesson.topic?.trim();

  if (drafts.topic !== null) {
    // Above the field, where the keyboard never covers them.
    const buttons = (
      <>
        <Button label="Anuluj" variant="ghost" size="sm" onPress={() => edit({ topic: null })} />
        <Button label="Zapisz" variant="primary" size="sm" {...button('saveTopic')} />
      </>
    );
    return (
      <Section title="Temat" bare first action={buttons}>
        <TopicField
          isLocked={write.busy !== null}
          isKept={!hasNewTopic(drafts, lesson)}
          value={drafts.topic}
          onChange={(topic) => edit({ topic })}
        />
      </Section>
    );
  }

  const source = !own && topicInfo && (topicInfo.forecast ? 'prognoza z programu' : 'z pokrycia programu');
  return (
    <Section title="Temat" bare first>
      <View style={styles.row}>
        <View style={styles.text}>
          <Text tone={own || topicInfo ? 'text' : 'muted'}>
            {own || topicInfo?.topic || lesson.topicDescription || 'Nie ustalono'}
          </Text>
          {source && (
            <Text variant="caption" tone="muted">
              {topicInfo.module ? `${source} · ${topicInfo.module}` : source}
            </Text>
          )}
        </View>
        <Button label="Zmień" size="sm" onPress={() => edit({ topic: lesson.topic ?? '' })} />
      </View>
    </Section>
  );
}

type FieldProps = { isLocked: boolean; isKept: boolean; value: string; onChange: (topic: string) => void };

function TopicField({ isLocked, isKept, value, onChange }: FieldProps) {
  // A browser would begin before the old text. From then on the cursor goes where it is put.
  const [cursor, setCursor] = useState<{ start: number } | undefined>({ start: value.length });
  return (
    <Input
      multiline
      autoFocus
      isKept={isKept}
      editable={!isLocked}
      placeholder="Temat lekcji"
      aria-label="Temat lekcji"
      value={value}
      onChangeText={onChange}
      selection={cursor}
      onSelectionChange={() => setCursor(undefined)}
    />
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  text: { flex: 1 },
});
