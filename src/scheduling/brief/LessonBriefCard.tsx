import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { NameOf } from '#/session/people/directory';
import { Card, Chip, Text, type ChipTone } from '#/ui';
import { space } from '#/ui/theme';
import { useLessonBrief } from './queries';
import { briefParts } from './rules';

type Props = {
  lessonId: string;
  nameOf?: NameOf;
  enabled?: boolean;
  compact?: boolean;
};

/** What a teacher should know before a lesson; nothing while there is nothing to know. */
export function LessonBriefCard({ lessonId, nameOf, enabled = true, compact = false }: Props) {
  const brief = useLessonBrief(lessonId, enabled).data;
  const parts = brief && briefParts(brief, { nameOf, compact });
  if (!parts) return null;
  const { topic, topicChips, last, problems, missed, homework } = parts;
  return (
    <View role="group" aria-label="Przed lekcją">
      <Card kind="panel" style={styles.card}>
        {topic && (
          <View style={styles.topic}>
            <Text weight={600}>{topic}</Text>
            <Chips chips={topicChips} />
          </View>
        )}
        {last && (
          <Part title="Ostatnio">
            <Text numberOfLines={compact ? 3 : undefined}>{last}</Text>
          </Part>
        )}
        {problems.length > 0 && <Lines title="Problemy" lines={problems} />}
        {missed.length > 0 && <Lines title="Opuścili temat" lines={missed} />}
        <Chips chips={homework} />
      </Card>
    </View>
  );
}

const Part = ({ title, children }: { title: string; children: ReactNode }) => (
  <View>
    <Text variant="micro" upper tone="muted2">
      {title}
    </Text>
    {children}
  </View>
);

const Lines = ({ title, lines }: { title: string; lines: string[] }) => (
  <Part title={title}>
    <Text>{lines.join('\n')}</Text>
  </Part>
);

const Chips = ({ chips }: { chips: { label: string; tone: ChipTone }[] }) =>
  chips.length > 0 && (
    <View style={styles.chips}>
      {chips.map((chip) => (
        <Chip key={chip.label} {...chip} />
      ))}
    </View>
  );

const styles = StyleSheet.create({
  card: { gap: space.md },
  topic: { gap: 6 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
});
