import { plainText } from '#/content/inline/simple';
import { Marker } from '../tile/Marker';
import type { AnswerTileState } from '../tile/state';
import { Tile } from '../tile/Tile';
import { TileText } from '../tile/TileText';

type OptionProps = {
  id: string;
  text: string;
  isCode: boolean;
  /** Any number of the options may be right. */
  isMulti: boolean;
  isChosen: boolean;
  state: AnswerTileState;
  /** "Opcja 2 z 4" */
  hint: string;
  disabled: boolean;
  onPick: (id: string) => void;
};

const VERDICTS: Partial<Record<AnswerTileState, string>> = { correct: ', poprawna', wrong: ', błędna' };

export function Option({ id, text, isCode, isMulti, isChosen, state, hint, disabled, onPick }: OptionProps) {
  return (
    <Tile
      state={state}
      role={isMulti ? 'checkbox' : 'radio'}
      checked={isChosen}
      label={plainText(text, isCode) + (VERDICTS[state] ?? '')}
      hint={hint}
      disabled={disabled}
      onPress={() => onPick(id)}
    >
      <Marker kind={isMulti ? 'check' : 'radio'} on={isChosen} state={state} />
      <TileText text={text} state={state} mono={isCode} style={isCode && CODE} />
    </Tile>
  );
}

const CODE = { fontSize: 14, lineHeight: 20 };
