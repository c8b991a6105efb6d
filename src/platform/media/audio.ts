// Playing a sound from the device. The package does the same in a browser.
export { useAudioPlayer, useAudioPlayerStatus } from 'expo-audio';
