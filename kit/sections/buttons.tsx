import { useState } from 'react';
import { View } from 'react-native';
import { PracticeButton } from '#/learning/ui/PracticeButton';
import { Button, Chip, IconButton, Pressable } from '#/ui';
import { space } from '#/ui/theme';
import Part from '../Part';

const VARIANTS = ['primary', 'secondary', 'soft', 'ghost', 'danger'] as const;

const nothing = () => {};

const PIECES = ['Najpierw', 'potem', 'na końcu'];

export default function Buttons() {
  const [pieces, setPieces] = useState(PIECES);
  return (
    <>
      {(['sm', 'md', 'lg'] as const).map((size) => (
        <Part key={size} name={`Button, ${size}`}>
          {VARIANTS.map((variant) => (
            <Button key={variant} size={size} variant={variant} icon="plus" label="Dodaj termin" />
          ))}
        </Part>
      ))}
      <Part name="Loading, disabled, icon after the label">
        <Button variant="primary" icon="send" label="Wyślij" loading />
        <Button label="Wyślij" disabled />
        <Button label="Dalej" iconRight="arrowRight" />
      </Part>
      <Part name="Whole width, shared row, long label" stack>
        <Button block variant="primary" size="lg" label="Zaloguj się" />
        <View style={{ flexDirection: 'row', gap: space.sm }}>
          <Button style={{ flex: 1 }} label="Anuluj" />
          <Button
            style={{ flex: 1 }}
            variant="primary"
            label="Zapisz i powiadom wszystkich uczniów tej grupy o zmianie"
          />
        </View>
      </Part>
      <Part name="PracticeButton" stack>
        <PracticeButton icon="book" label="Przygotuj się: Potęgi, czyli króliki w marcu" onPress={nothing} />
        <PracticeButton icon="repeat" tone="iris" label="Powtórka dnia · 12 pytań" onPress={nothing} />
        <PracticeButton icon="bolt" label="Ucz się: Pętla powtarza" busy onPress={nothing} />
        <PracticeButton icon="bolt" label="Ucz się: Pętla powtarza" disabled onPress={nothing} />
      </Part>
      <Part name="IconButton">
        <IconButton icon="bell" label="Powiadomienia" />
        <IconButton icon="bell" label="Powiadomienia, nowe" dot />
        <IconButton icon="plus" label="Dodaj" primary />
        <IconButton icon="chevronLeft" label="Wstecz" ghost />
        <IconButton icon="more" label="Więcej" size={36} />
      </Part>
      {/* Without it, only the first of three quick taps would take a piece: the others fall on what has moved up. */}
      <Part name="Pressable, quickTaps">
        {pieces.map((piece) => (
          <Pressable
            key={piece}
            role="button"
            quickTaps="pieces"
            onPress={() => setPieces(pieces.filter((other) => other !== piece))}
          >
            <Chip label={piece} />
          </Pressable>
        ))}
        <Button size="sm" label="Od nowa" onPress={() => setPieces(PIECES)} />
      </Part>
    </>
  );
}
