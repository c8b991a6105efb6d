import { ActionLine } from '#/learning/ui/ActionLine';
import { Avatar, Button, Card, Chip, DateBlock, IconTile, ListRow, Logo, LogoMark, SectionTitle } from '#/ui';
import Part from '../Part';

const nothing = () => {};

export default function Rows() {
  return (
    <>
      <Part name="ListRow" stack>
        <Card kind="rows">
          <ListRow title="Wersja aplikacji" right={<Chip label="1.4.0" tone="muted" />} />
          <ListRow
            title="Konstantynopolitańczykowianeczka"
            subtitle="Chip stoi niżej · słowo jest całe"
            right={<Chip label="nowa" tone="info" />}
          />
          <ListRow title="Kredyty AI" subtitle="Zostały 3 z 50" chevron onPress={nothing} />
          <ListRow
            left={<Avatar initials="ZK" />}
            title="Zofia Kowalska"
            subtitle="Czy możemy przełożyć jutrzejszą lekcję na godzinę siedemnastą? Mam wtedy jeszcze trening i nie zdążę wrócić do domu przed szesnastą."
            right={<Chip label="2 nowe" tone="lime" />}
            onPress={nothing}
          />
          <ListRow
            last
            left={<DateBlock iso="2025-03-05T16:30:00+01:00" accent />}
            title="Matematyka, poziom rozszerzony"
            subtitle="16:30–17:30"
            chevron
            onPress={nothing}
          />
        </Card>
      </Part>
      <Part name="SectionTitle, ActionLine" stack>
        <SectionTitle title="Sprawdziany" count={2} right={<Button label="Pokaż" size="sm" variant="ghost" />} />
        <Card kind="rows">
          <ActionLine icon="send" tone="info" title="Prześlij zadanie" subtitle="2 zadania czekają" onPress={nothing} />
          <ActionLine icon="check" title="Prześlij zadanie" subtitle="Wszystko oddane" last />
        </Card>
      </Part>
      <Part name="IconTile">
        <IconTile icon="book" />
        <IconTile icon="bolt" tone="info" />
        <IconTile icon="clipboard" tone="warn" />
        <IconTile icon="check" tone="ok" />
      </Part>
      <Part name="DateBlock">
        <DateBlock iso="2025-03-05T16:30:00+01:00" />
        <DateBlock iso="2025-10-28T16:30:00+01:00" accent />
      </Part>
      <Part name="Logo">
        <LogoMark size={64} />
        <LogoMark />
        <Logo size={22} />
        <Logo />
        <Logo size={44} />
      </Part>
    </>
  );
}
