import { useState } from 'react';
import { Button, IconButton, Input, Labeled, Sheet, Text } from '#/ui';
import Part from '../Part';

const LINES = Array.from({ length: 40 }, (_, line) => `Wiersz ${line + 1}`);

export default function Sheets() {
  const [open, setOpen] = useState('');
  const [text, setText] = useState('');
  const close = () => {
    setOpen('');
    setText('');
  };
  return (
    <Part name="Sheet">
      <Button label="Formularz" onPress={() => setOpen('form')} />
      <Button label="Dialog" onPress={() => setOpen('dialog')} />
      <Button label="Długa treść" onPress={() => setOpen('long')} />
      <Button label="Bez tytułu" onPress={() => setOpen('bare')} />

      <Sheet
        open={open === 'form'}
        onClose={close}
        dirty={text !== ''}
        title="Nowa prośba"
        subtitle="Matematyka, Anna Nowak"
        headerRight={<IconButton ghost icon="bulb" label="O prośbach" />}
        notice={<Text variant="caption">Nauczyciel odpowie w ciągu dnia.</Text>}
        footer={
          <>
            <Button label="Anuluj" onPress={close} />
            <Button variant="primary" label="Dalej" onPress={() => setOpen('long')} />
          </>
        }
      >
        <Labeled label="Temat">
          <Input aria-label="Temat prośby" value={text} onChangeText={setText} />
        </Labeled>
      </Sheet>
      <Sheet
        open={open === 'dialog'}
        onClose={close}
        wide="dialog"
        title="Zakończyć sesję?"
        footer={<Button variant="primary" label="Zakończ" onPress={close} />}
      >
        <Text>Odpowiedzi są zapisane.</Text>
      </Sheet>
      <Sheet
        open={open === 'long'}
        onClose={close}
        title="Regulamin"
        footer={<Button label="Gotowe" onPress={close} />}
      >
        <Input aria-label="Szukaj w regulaminie" autoFocus />
        {LINES.map((line) => (
          <Text key={line}>{line}</Text>
        ))}
      </Sheet>
      <Sheet open={open === 'bare'} onClose={close}>
        <Text>Arkusz bez nagłówka zamyka przeciągnięcie, tło albo Wstecz.</Text>
      </Sheet>
    </Part>
  );
}
