// Where the sound of a call comes out.

import { note } from './diary.ts';

type Output = 'bluetooth' | 'headset' | 'speaker' | 'earpiece';

const outputs = new Set<Output>(['speaker', 'earpiece']);
/** Connects headphones. */
export const plugIn = (headphones: 'bluetooth' | 'headset') => void outputs.add(headphones);

const USUAL: Output[] = ['bluetooth', 'headset', 'speaker', 'earpiece'];
let order = new Set(USUAL);
let isOn = false;
const available = () => [...order].filter((one) => outputs.has(one));

export const sound = {
  configureAudio: ({ android }: any) => void (order = new Set([...android.preferredOutputList, ...USUAL])),
  startAudioSession: () => {
    if (!isOn) note(`sound on: ${available()[0]}`);
    isOn = true;
  },
  stopAudioSession: () => {
    if (isOn) note('sound off');
    isOn = false;
  },
  getAudioOutputs: async () => (isOn ? available() : []),
  selectAudioOutput: async (output: Output) => note(`sound: ${output}`),
};
