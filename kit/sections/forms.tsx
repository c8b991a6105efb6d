import { useState } from 'react';
import { Checkbox, ChoiceChip, ErrorText, FormError, Input, Labeled, OptionRow, Segmented, Switch } from '#/ui';
import Part from '../Part';

const MODES = [
  { id: 'system', label: 'System' },
  { id: 'light', label: 'Jasny' },
  { id: 'dark', label: 'Ciemny' },
];

export default function Forms() {
  const [mode, setMode] = useState('system');
  const [way, setWay] = useState('online');
  const [topics, setTopics] = useState(['Funkcje']);
  const [on, setOn] = useState(true);
  const toggle = (topic: string) =>
    setTopics(topics.includes(topic) ? topics.filter((other) => other !== topic) : [...topics, topic]);

  return (
    <>
      <Part name="Labeled, Input, ErrorText" stack>
        <Labeled label="Temat" hint="Widzą go wszyscy uczestnicy.">
          <Input aria-label="Temat" placeholder="Np. funkcja kwadratowa" />
        </Labeled>
        <Labeled label="Wiadomość">
          <Input aria-label="Wiadomość" multiline defaultValue={'Dzień dobry,\nprzesyłam poprawkę.'} />
          <ErrorText>Wiadomość jest za krótka.</ErrorText>
        </Labeled>
      </Part>
      <Part name="FormError" stack>
        <FormError>Nie udało się zapisać. Termin jest już zajęty przez inną lekcję tego nauczyciela.</FormError>
      </Part>
      <Part name="Segmented" stack>
        <Segmented items={MODES} value={mode} onChange={setMode} accessibilityLabel="Wygląd" />
      </Part>
      <Part name="OptionRow" stack>
        <OptionRow
          title="Online"
          meta="Link pojawi się 10 minut przed lekcją"
          selected={way === 'online'}
          onPress={() => setWay('online')}
        />
        <OptionRow title="W szkole" selected={way === 'school'} onPress={() => setWay('school')} />
        <OptionRow title="U ucznia" meta="Niedostępne w tym terminie" selected={false} disabled />
      </Part>
      <Part name="ChoiceChip">
        {['Funkcje', 'Geometria', 'Prawdopodobieństwo'].map((topic) => (
          <ChoiceChip key={topic} label={topic} selected={topics.includes(topic)} onPress={() => toggle(topic)} />
        ))}
        <ChoiceChip label="pon 3 mar" meta="4 terminy" selected />
        <ChoiceChip label="wt 4 mar" meta="brak" />
      </Part>
      <Part name="Checkbox">
        {['Funkcje', 'Geometria'].map((topic) => (
          <Checkbox key={topic} label={topic} checked={topics.includes(topic)} onPress={() => toggle(topic)} />
        ))}
      </Part>
      <Part name="Switch" stack>
        <Switch label="Przypomnienia o lekcjach" value={on} onChange={setOn} />
        <Switch label="Cisza nocna" value={!on} onChange={(value) => setOn(!value)} />
        <Switch label="Wiadomości od szkoły (zawsze włączone)" value onChange={setOn} disabled />
        <Switch label="Tylko przełącznik" value={on} onChange={setOn} hideLabel />
      </Part>
    </>
  );
}
