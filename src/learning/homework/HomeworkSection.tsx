import { useState } from 'react';
import { View } from 'react-native';
import { Card, IconTile, ListRow, SectionTitle } from '#/ui';
import { space } from '#/ui/theme';
import { FoldToggle } from '../ui/FoldToggle';
import { HomeworkRow } from './HomeworkRow';
import { isOpenHomework } from './rules';
import type { HomeworkItem } from './types';

const SHOWN = 3;

type Props = { items: readonly HomeworkItem[]; onOpen: (item: HomeworkItem) => void };

/** The homework of a course: what is open, and all else at a press. No page has room for it yet: a sheet lists it. */
export function HomeworkSection({ items, onOpen }: Props) {
  const [isExpanded, setExpanded] = useState(false);
  if (items.length === 0) return null;
  const open = items.filter(isOpenHomework);
  const done = items.filter((item) => !isOpenHomework(item));
  const shown = isExpanded ? [...open, ...done] : open.slice(0, SHOWN);
  const hidden = items.length - shown.length;
  const folds = hidden > 0 || isExpanded;
  return (
    <View style={{ gap: space.sm }}>
      <SectionTitle title="Zadania domowe" count={open.length} />
      <Card kind="rows">
        {open.length === 0 && (
          <ListRow
            left={<IconTile icon="check" tone="ok" size={32} />}
            title="Wszystko oddane. Czysto!"
            last={done.length === 0}
          />
        )}
        {shown.map((item, index) => (
          <HomeworkRow
            key={item.assignment.id}
            item={item}
            last={index === shown.length - 1 && !folds}
            onOpen={onOpen}
          />
        ))}
        {folds && (
          <FoldToggle
            isExpanded={isExpanded}
            label={
              open.length > SHOWN ? `Pokaż wszystkie zadania (${items.length})` : `Pokaż oddane i zamknięte (${hidden})`
            }
            onToggle={() => setExpanded(!isExpanded)}
          />
        )}
      </Card>
    </View>
  );
}
