import { useEffect } from 'react';
import { unsent } from '#/api/unsent';
import { Labeled, Text } from '#/ui';
import { Panel } from './Panel';

type Props = {
  /** Where the form keeps it. */
  place: string;
  /** What stands in the fields. */
  typed: readonly (string | undefined)[];
  /** What the school has. */
  stored: readonly (string | null | undefined)[];
};

/**
 * What was typed when the form went away, since the time was up or the teacher faster: it can still be copied, but nobody
 * is asked about it any more.
 */
export function UnsentText({ place, typed, stored }: Props) {
  useEffect(() => unsent.close((id) => id === place), [place]);
  const known = stored.map((text) => text?.trim());
  const texts = typed.flatMap((text) => text?.trim() || []).filter((text) => !known.includes(text));
  if (texts.length === 0) return null;
  return (
    <Labeled label="Niewysłany tekst">
      <Panel>
        {texts.map((text) => (
          <Text key={text} selectable>
            {text}
          </Text>
        ))}
      </Panel>
    </Labeled>
  );
}
